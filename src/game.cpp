#include "game.h"

#include "engine/assets/scene_content.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "types.h"

namespace murkwell {
namespace {

// Says where the game begins: the file start.json of its content.
class GameStart final : public engine::DataAsset {
public:
    engine::AssetReference<engine::SceneContent> scene;

    static void Describe(engine::TypeBuilder<GameStart>& type) {
        type.Base<DataAsset>();
        type.Fields<&GameStart::scene>();
    }
};

} // namespace

void StartGame(const engine::EngineOptions& options) {
    engine::Types::Add<GameStart>();
    AddGameTypes();
    engine::Start(options);
    if (const auto start = engine::Assets::Get<GameStart>("start")) engine::Scenes::Load(start->scene.address);
}

} // namespace murkwell
