/*
 * Registers the components of the start folder with the engine's type system, in one function for
 * the program to call. The full headers are included because each class is handed over as a
 * template argument.
 */
#include "start/types.h"

#include "engine/reflection/type_builder.h"
#include "start/build_labels.h"
#include "start/close_question.h"
#include "start/continue_or_new_button.h"
#include "start/credits_button.h"
#include "start/credits_controller.h"
#include "start/game_scene_initializer.h"
#include "start/game_start.h"
#include "start/load_game_button.h"
#include "start/loading_screen.h"
#include "start/pause_listener.h"
#include "start/quit_buttons.h"
#include "start/scene_loader.h"
#include "start/splash_controller.h"
#include "start/startup_loader.h"
#include "start/title_controller.h"
#include "start/title_screen_view.h"

namespace murkwell {

// A new component of this folder needs its own line here and its header above. TitleTheme has a
// Describe as well but isn't listed: it is a plain struct held by TitleScreenView, not a
// component.
void AddStartTypes() {
    Types::Add<BuildLabelUI>();
    Types::Add<VersionLabelUI>();
    Types::Add<CloseQuestion>();
    Types::Add<ContinueOrNewButton>();
    Types::Add<CreditsButton>();
    Types::Add<CreditsController>();
    Types::Add<GameStart>();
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
    Types::Add<TitleScreenView>();
}

} // namespace murkwell
