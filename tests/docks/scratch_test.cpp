/*
 * Sails through the docks of a new game and leaves pictures and lines of text for a person to look
 * at; nothing is asserted. Each dock is entered, its talk cut short and a picture taken. With
 * PLACES set in the environment, its destinations are opened and left too, and the sound state is
 * printed both times.
 */
#include "boat/player.h"
#include "core/game_manager.h"
#include "docks/base_destination_ui.h"
#include "docks/destination.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "docks/dock_ui.h"
#include "engine/objects/scene.h"
#include "sound/audio_player.h"
#include "story/murkwell_dialogue_runner.h"
#include "support/drive.h"
#include "ui/ui_controller.h"
using namespace murkwell;
TEST(Scratch, Tour) {
    Drive game;
    game.BeginGame();
    game("frames 60");
    auto& all = *GameManager::Instance;
    for (const auto& dock : Scenes::FindAll<Dock>()) {
        // The player may still lie at the dock of the previous round, so the boat leaves first and
        // gets some frames to do so.
        all.Player->Undock();
        game("frames 30");
        all.Player->Dock(dock, 0, false);
        game("frames 200");
        all.DialogueRunner->Stop();
        // Raised by hand after the stop, so that whatever waits for the end of the talk goes on
        // and the dock is in the picture.
        all.DialogueRunner->onDialogueComplete.Raise();
        game("frames 60");
        const std::string name = dock->dockData->name.substr(dock->dockData->name.find('/') + 1);
        std::string file = dock->dockData->id;
        game("shot /tmp/missing/" + file + ".png");
        int n = 0;
        for (const auto& place : dock->GetDestinations()) {
            // Leaves before the first destination unless PLACES is set, which makes the short tour
            // the default.
            if (!getenv("PLACES")) break;
            all.UI->ShowDestination(place);
            game("frames 100");
            const auto say = [&](const char* when) {
                std::cout << file << " " << place->id << " " << when << " snapshot " << int(all.AudioPlayer->CurrentSnapshotType)
                          << " in " << game("get 'Indoors'.AudioSource.IsPlaying") << " out " << game("get 'Outdoors'.AudioSource.IsPlaying") << "\n";
            };
            say("open");
            game("shot /tmp/missing/" + file + "_" + std::to_string(n++) + ".png");
            game("press Escape 0.1");
            game("frames 100");
            // Printed again after Escape, so that the two lines show whether the sound went back
            // to that of the dock.
            say("left");
        }
    }
    game.TakeErrors();
}
