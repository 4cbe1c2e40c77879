/*
 * Plays the story turn by turn. GoOn picks a step by chance from those that the quests have open,
 * or now and then a whim, runs its task, and afterwards notes achievements, spends savings and
 * perhaps closes the game and comes back. A task that loses the boat ends in BoatLost, and play
 * goes on from the last save. The followed quest, the tries for each step and the earned
 * achievements carry over from turn to turn.
 */
#include "playthrough/story.h"

#include <iostream>

#include "engine/math/random.h"
#include "platform/achievement_data.h"
#include "platform/achievement_manager.h"
#include "story/quest_manager.h"

using namespace murkwell;

namespace {

constexpr float whims = 0.12f;    // how often he does what nobody has asked for
constexpr float patience = 0.75f; // how often he stays with a quest

} // namespace

// Each row has the id of a quest step, the task that plays it and, for some, the step after which
// it may be tried unasked. The rows can stand in any order but for the last, which IsLastNight and
// NextStep take as the end of the story.
const std::vector<Story::Step> Story::steps{
    {"hear_marta_out", &Story::HearMarta},
    {"catch_mackerel", &Story::CatchMackerel},
    {"bring_mackerel", &Story::BringMackerel},
    {"sunken_glass_ask", &Story::AskKeeper},
    {"sunken_glass_raise", &Story::RaiseFirstGlass},
    {"sunken_glass_fit", &Story::FitGlass},
    {"better_gear_ask", &Story::AskShipwright},
    {"better_gear_part", &Story::FindPart, "sunken_glass_fit"},
    {"better_gear_learn", &Story::LearnSomething},
    {"better_gear_net", &Story::MakeRoomForNet},
    {"better_gear_show", &Story::AskShipwright},
    {"full_nets_ask", &Story::AskMarta},
    {"full_nets_haul", &Story::HaulSprats},
    {"full_nets_pot", &Story::CatchCrab},
    {"full_nets_show", &Story::AskMarta},
    {"kettle_glass_ask", &Story::AskSmith, "bring_mackerel"},
    {"kettle_glass_blast", &Story::BlastRubble, "sunken_glass_fit"},
    {"kettle_glass_raise", &Story::RaiseSecondGlass},
    {"kettle_glass_fit", &Story::FitGlass},
    {"three_lights_ask", &Story::AskDoctor, "sunken_glass_fit"},
    {"three_lights_samples", &Story::BringLights},
    {"three_lights_machine", &Story::StartMachine},
    {"three_lights_raise", &Story::RaiseThirdGlass},
    {"three_lights_fit", &Story::FitGlass},
    {"old_mortar_ask", &Story::AskSoldier, "sunken_glass_fit"},
    {"old_mortar_bait", &Story::BaitTrap},
    {"old_mortar_fire", &Story::AwaitShot},
    {"old_mortar_raise", &Story::RaiseFourthGlass},
    {"old_mortar_fit", &Story::FitGlass},
    {"three_flames_ask", &Story::AskHermit, "better_gear_show"},
    {"three_flames_light", &Story::LightAltars, "better_gear_show"},
    {"three_flames_raise", &Story::RaiseFifthGlass},
    {"three_flames_fit", &Story::FitGlass},
    {"pump_nine_ask", &Story::AskForeman, "kettle_glass_fit"},
    {"pump_nine_base", &Story::BuildDeck},
    {"pump_nine_workshop", &Story::BuildWorkshop},
    {"pump_nine_towers", &Story::BuildTowers},
    {"pump_nine_net", &Story::MakeSiphonNet},
    {"pump_nine_canister", &Story::FillCanisters},
    {"pump_nine_bring", &Story::BringCanisters},
    {"white_gate_ask", &Story::AskSmith},
    {"white_gate_parts", &Story::FindBreakerParts, "better_gear_show"},
    {"white_gate_breaker", &Story::AskSmith},
    {"white_gate_walker", &Story::AskWalker},
    {"white_gate_narwhal", &Story::FeedNarwhal},
    {"white_gate_squid", &Story::CatchSquid},
    {"white_gate_tell", &Story::AskWalker},
    {"sealed_crate_bring", &Story::DeliverCrate},
    {"crab_cliffs_bring", [](Story& story) { story.SeeStranger(250, 110); }, "kettle_glass_ask"},
    {"crab_sound_bring", [](Story& story) { story.SeeStranger(-175, 420); }, "three_lights_ask"},
    {"crab_knotwood_bring", [](Story& story) { story.SeeStranger(-400, 90); }, "old_mortar_ask"},
    {"crab_smithies_bring", [](Story& story) { story.SeeStranger(-290, -500); }, "old_mortar_ask"},
    {"last_night_ask", &Story::ChooseAnEnd},
    {"last_night_door", &Story::SailToTheDoor},
};

// The same button starts a new game and continues a saved one, so this serves the first evening
// and the later ones.
void Story::Begin() {
    game.ReachTitle();
    game("intro on");
    game.Click("/Menu/Buttons/Continue Or New");
    game("until 200 GameManager.IsPlaying");
    AwaitDock();
}

// As on another evening.
void Story::ComeBackLater() {
    // Goes through the menu, so that the game is saved before it restarts. What is known of earned
    // achievements stays, and NoteAchievements can tell whether one got lost on the way.
    Pause();
    game.Click("'Save and quit to menu'");
    game.Click("'Confirm'");
    game.Restart();
    Begin();
}

void Story::NoteAchievements() {
    const auto& manager = *Game().AchievementManager;
    for (const auto& achievement : manager.AllAchievements()) {
        const bool isEarned = manager.GetAchievementState(achievement);
        if (!isEarned && earned.contains(achievement->name)) Fail(achievement->name + " was taken back");
        // insert says whether the name is new, so each one is noted once.
        if (!isEarned || !earned.insert(achievement->name).second) continue;
        Note("   earned " + achievement->name);
    }
}

// Which leaves no time for anything else.
bool Story::IsLastNight() { return Game().QuestManager->GetIsQuestStepActive(steps.back().id); }

const Story::Step* Story::NextStep() {
    if (IsLastNight()) return &steps.back();
    // About one turn in eight looks for a whim. If there is none, an open step is taken as usual,
    // and null means that there is nothing to do.
    const Step* whim = engine::Random::Value() < whims ? FindWhim() : nullptr;
    return whim ? whim : FindOpenStep();
}

// Chance picks one of the open quests, and may leave it for another before its end.
const Story::Step* Story::FindOpenStep() {
    const auto& quests = *Game().QuestManager;
    std::vector<const Step*> open;
    for (const Step& step : steps) {
        if (quests.GetIsQuestStepActive(step.id)) open.push_back(&step);
    }
    if (open.empty()) return nullptr;
    // The quest of the last pick, found by the first of its open steps in the table.
    const auto isFollowed = [&](const Step* step) { return quests.GetQuestDataByStepId(step->id)->name == quest; };
    const auto next = std::ranges::find_if(open, isFollowed);
    const bool isPatient = next != open.end() && engine::Random::Value() < patience;
    // With three open steps, one of them of the followed quest, that one comes up with a chance of
    // 0.75 + 0.25 / 3, about 0.83, as the free pick may hit it too.
    const Step* step = isPatient ? *next : engine::Random::Pick(open);
    // Remembered even if the caller only wants to know whether anything is open, as AskForMore
    // does.
    quest = quests.GetQuestDataByStepId(step->id)->name;
    return step;
}

// Once each.
const Story::Step* Story::FindWhim() {
    const auto& quests = *Game().QuestManager;
    std::vector<const Step*> ideas;
    for (const Step& step : steps) {
        // An empty canFollow rules the step out before the quests are asked about it.
        const bool isPossible = *step.canFollow != 0 && quests.GetIsQuestStepCompleted(step.canFollow);
        const std::string questId = quests.GetQuestDataByStepId(step.id)->name;
        // Only quests that haven't been taken up; a running one belongs to FindOpenStep.
        const bool isUnasked = quests.IsQuestInactive(questId) || quests.IsQuestAvailable(questId);
        // tries also holds what was played as an open step, so that doesn't come back as a whim
        // either.
        if (isPossible && isUnasked && !tries.contains(step.id)) ideas.push_back(&step);
    }
    return ideas.empty() ? nullptr : engine::Random::Pick(ideas);
}

bool Story::GoOn() {
    const Step* step = NextStep();
    // Counted before the task, so that a try which loses the boat counts as well.
    CountTries(step ? step->id : "nothing to do");
    isCurious = engine::Random::Value() < 0.3f;
    try {
        step ? step->task(*this) : AskForMore();
    } catch (const BoatLost&) {
        LoadLastSave();
    }
    NoteAchievements();
    // The end comes first, then the last night, so neither leaves time for shopping or for closing
    // the game.
    if (isOver) return false;
    if (IsLastNight()) return true;
    if (IsAt("dock.harbour")) SpendSavings();
    if (Game().Player->IsDocked) CloseGameAfterQuest();
    return true;
}

void Story::LoadLastSave() {
    std::cout << "the boat is lost" << std::endl;
    // BoatLost leaves the steering at once, past its ReleaseHelm, so keys may still be down. For
    // the same reason worksAtNight is reset: the task that set it may not have come to its end.
    for (const char* key : {"W", "A", "D"}) game("release " + std::string(key));
    worksAtNight = false;
    // The save may be older than some achievements, which would otherwise look as if they had been
    // taken back.
    earned.clear();
    game.Click("'Load last save'");
    game("until 20 GameManager.IsPlaying");
    AwaitDock();
}

void Story::CountTries(const std::string& step) {
    constexpr int mostTries = 8;
    // Eight tries are allowed and the ninth throws. Turns with nothing to do are counted like a
    // step.
    if (++tries[step] > mostTries) Fail("no way leads on from " + step);
    Note("-- " + step);
}

// The journal is empty: Ebbe knows more, if not today.
void Story::AskForMore() {
    GoTo("dock.harbour");
    TalkTo("Ebbe, harbour keeper", {"Is there any work for me?"});
    // The talk may have opened a quest; if not, the time goes into earning money.
    if (!FindOpenStep()) FishForMoney();
}

void Story::CloseGameAfterQuest() {
    const auto done = std::ranges::count(Record().questEntries, QuestState::COMPLETED,
                                         [](const auto& quest) { return quest.second->state; });
    // Compares with the count of the last look and stores the new one in the same go. From 3 to 4
    // the game is closed once; a loaded save that goes back to 3 lowers the count, so finishing
    // that quest again closes it again.
    if (std::exchange(questsDone, done) < done) ComeBackLater();
}
