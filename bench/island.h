/*
 * Builds a scene to be drawn in measurements: land in a sea, with trees, rocks, houses and a boat,
 * under one sun and before one camera. The constructor does it all, and its order counts, since
 * the sea's chart, the trees and the houses ask the land for its height. The scene's objects refer
 * to meshes, materials and a texture that the Island itself owns, so it must live for as long as
 * they are drawn.
 */
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/cameras/camera.h"
#include "engine/math/noise.h"
#include "engine/objects/scene.h"
#include "engine/render/land.h"
#include "engine/render/light.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/sea.h"
#include "engine/render/shapes.h"

// An island with trees, rocks and houses in the sea, and a boat before it: 200 objects.
class Island {
public:
    engine::Ref<engine::Camera> camera;
    engine::Ref<engine::Transform> boat;
    engine::Ref<engine::Light> sun;

    Island() {
        using namespace engine;
        Scenes::Make("island");
        camera = SceneObject::Make("Camera")->Add<Camera>();
        camera->object->tag = "MainCamera";
        sun = SceneObject::Make("Sun")->Add<Light>();
        sun->kind = LightKind::SUN;
        sun->colour = {1, 0.94f, 0.82f, 1};
        sun->intensity = 1.1f;
        sun->transform->SetEulerAngles({38, 50, 0});

        Asset<Material> water = Keep(std::make_unique<Material>());
        water->shader = "sea";
        water->queue = 2450;
        auto sea = SceneObject::Make("Sea")->Add<Sea>();
        sea->materials = {water};
        sea->castsShadow = false;

        // The seed is set before OnRead, and OnRead runs before anything asks for a height.
        land.seed = 4;
        land.OnRead();
        Place(engine::Asset<engine::Mesh>(&land), {0, 0, 0});
        PaintChart();
        water->SetTexture("_WaveMask", engine::Asset<engine::Texture>(&mask));
        // The chart's width in metres: 256 texels of 2 metres each. It must change together with
        // the numbers in PaintChart.
        water->SetFloat("_WorldSize", 512);
        AddTrees();
        AddHouses();
        boat = Place(MakeBoat(), {-18, 0.1f, -78});
        boat->SetEulerAngles({0, 25, 0});
        LookFrom({-30, 9, -98}, {0, 3, -40});
    }

    void LookFrom(const engine::Vector3& place, const engine::Vector3& at) {
        camera->transform->SetPosition(place);
        camera->transform->LookAt(at);
    }

private:
    template <class T>
    engine::Asset<T> Keep(std::unique_ptr<T> asset) {
        // The vector holds pointers, so when it grows the assets themselves stay where they are
        // and handles given out earlier remain good. The handle is made from the vector's last
        // entry because the argument is empty after the move.
        kept.push_back(std::move(asset));
        return engine::Asset<T>(static_cast<T*>(kept.back().get()));
    }
    engine::Asset<engine::Mesh> Form(const std::vector<engine::Shape>& shapes) {
        return Keep(std::make_unique<engine::ShapeMesh>(shapes));
    }
    // Makes a new object for each call, while the mesh may be shared: the trees, rocks and houses
    // use a handful of meshes between them.
    engine::Ref<engine::Transform> Place(engine::Asset<engine::Mesh> mesh, const engine::Vector3& place) {
        auto renderer = engine::SceneObject::Make("Thing")->Add<engine::MeshRenderer>();
        renderer->SetMesh(mesh);
        renderer->transform->SetPosition(place);
        return renderer->transform;
    }

    // Green is how deep the water is, from 0 to 1 at 100 metres, and opacity how strong the waves are.
    void PaintChart() {
        mask.SetSize(256, 256);
        for (int y = 0; y < mask.height; ++y) {
            for (int x = 0; x < mask.width; ++x) {
                // The middle of a texel in metres. Columns run from -255 to 255, but rows run the
                // other way: row 0 lies at 255 and row 255 at -255.
                const engine::Vector2 place{(x + 0.5f) * 2 - 256, 256 - (y + 0.5f) * 2};
                // How far the place lies outside the land's rectangle along each axis, and 0 along
                // an axis where it is within.
                const engine::Vector2 beyond = glm::max(glm::abs(place) - land.size / 2.0f, engine::Vector2(0));
                // Beyond the land the ground falls by another 0.4 metres for each metre, so 50
                // metres out add 20 metres of depth. Ground above the water would give a negative
                // depth and is cut to 0.
                const float depth = std::max(glm::length(beyond) * 0.4f - land.HeightAt(place), 0.0f);
                // Waves begin where the water is 1.5 metres deep and are at their strongest, 0.1,
                // from 9.5 metres on. A depth of 5.5 metres gives 0.055 for green and 4 / 80 =
                // 0.05 for opacity.
                mask.SetTexel(x, y, {0, depth / 100, 0, std::clamp((depth - 1.5f) / 80, 0.0f, 0.1f)});
            }
        }
    }

    void AddTrees() {
        using namespace engine;
        const auto trunk = Shape{.kind = ShapeKind::CYLINDER,
                                 .position = {0, 0.7f, 0},
                                 .size = {0.35f, 1.6f, 0.35f},
                                 .colour = {0.42f, 0.3f, 0.22f, 1},
                                 .taper = 0.7f,
                                 .sides = 5};
        // One tier of a fir. A higher green makes a lighter tier, so the three tiers grow lighter
        // towards the top.
        const auto crown = [](float y, float width, float tall, float green) {
            return Shape{.kind = ShapeKind::CONE,
                         .position = {0, y, 0},
                         .size = {width, tall, width},
                         .colour = {0.22f + green * 0.3f, 0.42f + green, 0.28f, 1},
                         .sides = 7};
        };
        const Asset<Mesh> trees[] = {
            Form({trunk, crown(2.2f, 2.6f, 2.4f, 0), crown(3.5f, 2, 2, 0.04f), crown(4.6f, 1.3f, 1.7f, 0.08f)}),
            Form({trunk,
                  {.kind = ShapeKind::ROCK,
                   .position = {0, 2.6f, 0},
                   .size = {2.8f, 3, 2.8f},
                   .colour = {0.5f, 0.62f, 0.26f, 1},
                   .seed = 3}})};
        const Asset<Mesh> rock =
            Form({{.kind = ShapeKind::ROCK, .size = {2.2f, 1.6f, 2}, .colour = {0.55f, 0.53f, 0.52f, 1}, .seed = 8}});
        int count = 0;
        // Goes on until 185 things stand, however many attempts that takes, so the limits of
        // height must leave enough ground. With 12 houses, the land, the sea and the boat they
        // make the 200 objects. A change to one of these counts calls for a change here.
        for (int attempt = 0; count < 185; ++attempt) {
            // If Speckle gives 0 to 1, this is a square that reaches 47.5 metres to each side of
            // the middle. The first argument differs for each use below, so that place, turn and
            // size don't follow one another.
            const Vector2 place = (Vector2(Speckle(9, attempt), Speckle(10, attempt)) - 0.5f) * 95.0f;
            const float height = land.HeightAt(place);
            const bool isRock = attempt % 7 == 0;
            // Rocks may lie in water up to 1.5 metres deep, while trees need ground at least 3.2
            // metres high. A refused attempt still uses up its number, so not exactly one thing in
            // seven is a rock.
            if (isRock ? height < -1.5f : height < 3.2f) continue;
            // The comparison gives 0 or 1 and so picks the fir or the round tree. Dividing by 15
            // stretches the noise, so that neighbours tend to be of one kind. Each thing is sunk
            // by 0.1 metres, which hides a gap on sloping ground.
            const auto thing = Place(isRock ? rock : trees[Noise(place.x / 15, place.y / 15) > 0.5f],
                                     {place.x, height - 0.1f, place.y});
            thing->SetEulerAngles({0, Speckle(11, attempt) * 360, 0});
            thing->SetLocalScale(Vector3(0.7f + Speckle(12, attempt) * 0.7f));
            ++count;
        }
    }

    void AddHouses() {
        using namespace engine;
        const auto house = [&](const Colour& wall, const Colour& roof) {
            return Form(
                {{.position = {0, 1, 0}, .size = {4, 4, 5}, .colour = wall},
                 {.kind = ShapeKind::ROOF, .position = {0, 3.9f, 0}, .size = {4.8f, 1.9f, 5.6f}, .colour = roof},
                 {.position = {1.2f, 4.6f, 1}, .size = {0.6f, 1.8f, 0.6f}, .colour = {0.5f, 0.42f, 0.4f, 1}},
                 {.position = {0, 0.9f, -2.51f}, .size = {1, 2, 0.1f}, .colour = {0.36f, 0.25f, 0.2f, 1}},
                 {.position = {-1.3f, 1.6f, -2.51f},
                  .size = {0.8f, 0.8f, 0.1f},
                  .colour = {1, 0.88f, 0.55f, 1},
                  .material = 1},
                 {.position = {1.3f, 1.6f, -2.51f},
                  .size = {0.8f, 0.8f, 0.1f},
                  .colour = {1, 0.88f, 0.55f, 1},
                  .material = 1}});
        };
        const Asset<Mesh> houses[] = {house({0.93f, 0.89f, 0.8f, 1}, {0.72f, 0.32f, 0.25f, 1}),
                                      house({0.62f, 0.74f, 0.78f, 1}, {0.3f, 0.36f, 0.44f, 1})};
        const Asset<Material> glass = Keep(std::make_unique<Material>());
        glass->shader = "window";
        for (int index = 0; index < 12; ++index) {
            // A row of houses from -34 to 36.4, 6.4 metres apart.
            const float along = index * 6.4f - 34;
            float z = -58;
            while (z < 0 && land.HeightAt({along, z}) < 2.2f) z += 1;
            const auto placed = Place(houses[index % 2], {along, land.HeightAt({along, z + 1}) + 0.6f, z + 2});
            placed->SetEulerAngles({0, Speckle(3, index) * 30 - 15, 0});
            // The panes have material 1 and so take the glass. The other shapes name no material
            // and go with the first entry.
            placed->object->Get<MeshRenderer>()->materials = {nullptr, glass};
        }
    }

    engine::Asset<engine::Mesh> MakeBoat() {
        using namespace engine;
        const Colour white{0.95f, 0.93f, 0.88f, 1}, red{0.78f, 0.26f, 0.2f, 1}, wood{0.6f, 0.44f, 0.3f, 1};
        // The white hull is slightly wider and longer than the red one but less tall, so it hides
        // the red one's upper part. Measured from their middles, red reaches down to -0.7 and
        // white to -0.26, which leaves a red band below. The blue box likewise stands out from the
        // cabin's sides by a few centimetres, as windows.
        return Form(
            {{.kind = ShapeKind::HULL, .position = {0, 0.3f, 0}, .size = {2.8f, 2, 7.5f}, .colour = red},
             {.kind = ShapeKind::HULL, .position = {0, 0.55f, 0}, .size = {2.95f, 1.62f, 7.7f}, .colour = white},
             {.position = {0, 1.7f, -0.6f}, .size = {1.8f, 1.9f, 2.2f}, .colour = white, .taper = 0.92f},
             {.position = {0, 2, -0.6f}, .size = {1.85f, 0.6f, 1.9f}, .colour = {0.25f, 0.4f, 0.5f, 1}},
             {.position = {0, 2.72f, -0.6f}, .size = {2.2f, 0.15f, 2.6f}, .colour = red},
             {.kind = ShapeKind::CYLINDER,
              .position = {0, 3.6f, -1.6f},
              .size = {0.12f, 2.4f, 0.12f},
              .colour = wood,
              .sides = 6}});
    }

    // The land's renderer and the water's material point at these two members themselves, so an
    // Island must stay where it was made.
    engine::Land land;
    engine::Texture mask;
    std::vector<std::unique_ptr<engine::DataAsset>> kept;
};
