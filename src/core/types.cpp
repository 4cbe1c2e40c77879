#include "core/types.h"

#include "core/application_events.h"
#include "core/build_info.h"
#include "core/build_labels.h"
#include "core/continue_or_new_button.h"
#include "core/credits_button.h"
#include "core/credits_controller.h"
#include "core/data_loader.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/game_scene_initializer.h"
#include "core/game_start.h"
#include "core/load_game_button.h"
#include "core/loading_screen.h"
#include "core/pause_listener.h"
#include "core/quit_buttons.h"
#include "core/scene_loader.h"
#include "core/splash_controller.h"
#include "core/startup_loader.h"
#include "core/title_controller.h"
#include "core/unique_id.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AddCoreTypes() {
    Types::Add<ApplicationEvents>();
    Types::Add<BuildInfo>();
    Types::Add<StringValueAsset>();
    Types::Add<quillmoor::BuildInfo>();
    Types::Add<BuildLabelUI>();
    Types::Add<VersionLabelUI>();
    Types::Add<ContinueOrNewButton>();
    Types::Add<CreditsButton>();
    Types::Add<CreditsController>();
    Types::Add<DataLoader>();
    Types::Add<GameConfigData>();
    Types::Add<GameEvents>();
    Types::Add<GameManager>();
    Types::Add<GameStart>();
    Types::Add<UniqueId>();
    Types::Add<GameSceneInitializer>();
    Types::Add<GamePauseListener>();
    Types::Add<GameQuitter>();
    Types::Add<LoadGameButton>();
    Types::Add<LoadingScreen>();
    Types::Add<MenuPauseListener>();
    Types::Add<QuitGameButton>();
    Types::Add<QuitToMenuButton>();
    Types::Add<SceneLoader>();
    Types::Add<SplashController>();
    Types::Add<StartupLoader>();
    Types::Add<TitleController>();
}

} // namespace murkwell
