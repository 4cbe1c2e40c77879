#include "engine/render/wake.h"

#include <algorithm>

#include "engine/objects/scene_object.h"
#include "engine/render/viewing.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class AWake : public testing::Test {
protected:
    AWake() { wake = SceneObject::Make("Hull")->Add<Wake>(); }

    void Sail(float metresPerSecond, int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            wake->transform->SetPosition(wake->Position() + forward * (metresPerSecond / 60));
            game.RunFrames(1);
        }
    }
    // Of what can be seen of it.
    Bounds Reach() {
        Bounds reach{wake->Position(), {}};
        const Mesh* mesh = wake->Shape(View(glm::mat4(1), glm::mat4(1)));
        if (!mesh) return reach;
        Vector3 low = wake->Position(), high = low;
        for (const MeshVertex& vertex : mesh->vertices) {
            if (vertex.uv.x < 0.05f) continue; // hardly any foam
            low = glm::min(low, vertex.position);
            high = glm::max(high, vertex.position);
        }
        return Bounds::Between(low, high);
    }

    TestEngine game;
    Ref<Wake> wake;
};

} // namespace

TEST_F(AWake, SpreadsBehindAHullAndFadesWhenItStands) {
    Sail(6, 120);
    const Vector3 extents = Reach().extents;
    EXPECT_GT(extents.x, 2);
    EXPECT_GT(extents.z, 5);
    Sail(0, 300);
    EXPECT_EQ(Reach().extents, Vector3(0));
}

TEST_F(AWake, IsNotDrawnAcrossAJump) {
    Sail(6, 120);
    wake->transform->SetPosition({500, 0, 0});
    Sail(6, 10);
    EXPECT_LT(Reach().extents.x, 10);
}
