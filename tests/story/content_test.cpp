#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/dialogue/dialogue_check.h"
#include "engine/objects/scene_object.h"
#include "story/cutscenes/finale_cutscene_logic.h"
#include "story/murkwell_dialogue_runner.h"
#include "story/speaker_data.h"
#include "support/test_game.h"
#include "types.h"

using namespace murkwell;

TEST(Talks, NameOnlyWhatIsThere) {
    AddGameTypes();
    TestEngine engine("../../content");
    engine.TakeErrors(); // of the game's start, which this test leaves out
    const auto managers = SceneObject::Make("Managers");
    managers->Add<ApplicationEvents>();
    managers->Add<GameManager>();
    const auto runner = managers->Add<MurkwellDialogueRunner>();
    managers->Add<FinaleCutsceneLogic>(); // brings words of its own

    DialogueNames names;
    for (const auto& lookup : Assets::GetAll<SpeakerDataLookup>()) {
        for (const auto& [name, speaker] : lookup->lookupTable) names.speakers.Add(name);
    }
    EXPECT_THAT(CheckDialogue(*runner, names), testing::IsEmpty());
}
