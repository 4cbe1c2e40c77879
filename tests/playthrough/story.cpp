#include "playthrough/story.h"

#include <iostream>

#include "platform/achievement_data.h"
#include "platform/achievement_manager.h"
#include "story/quest_manager.h"

using namespace murkwell;

const std::vector<Story::Step> Story::steps{
    {"hear_marta_out", &Story::HearMarta},
    {"catch_mackerel", &Story::CatchMackerel},
    {"bring_mackerel", &Story::BringMackerel},
    {"sunken_glass_ask", &Story::AskKeeper},
    {"sunken_glass_raise", &Story::RaiseFirstGlass},
    {"sunken_glass_fit", &Story::FitGlass},
    {"better_gear_ask", &Story::AskShipwright},
    {"better_gear_part", &Story::FindPart},
    {"better_gear_learn", &Story::LearnSomething},
    {"better_gear_net", &Story::MakeRoomForNet},
    {"better_gear_show", &Story::AskShipwright},
    {"full_nets_ask", &Story::AskMarta},
    {"full_nets_haul", &Story::HaulSprats},
    {"full_nets_pot", &Story::CatchCrab},
    {"full_nets_show", &Story::AskMarta},
    {"kettle_glass_ask", &Story::AskSmith},
    {"kettle_glass_blast", &Story::BlastRubble},
    {"kettle_glass_raise", &Story::RaiseSecondGlass},
    {"kettle_glass_fit", &Story::FitGlass},
    {"three_lights_ask", &Story::AskDoctor},
    {"three_lights_samples", &Story::BringLights},
    {"three_lights_machine", &Story::StartMachine},
    {"three_lights_raise", &Story::RaiseThirdGlass},
    {"three_lights_fit", &Story::FitGlass},
    {"old_mortar_ask", &Story::AskSoldier},
    {"old_mortar_bait", &Story::BaitTrap},
    {"old_mortar_fire", &Story::AwaitShot},
    {"old_mortar_raise", &Story::RaiseFourthGlass},
    {"old_mortar_fit", &Story::FitGlass},
    {"three_flames_ask", &Story::AskHermit},
    {"three_flames_light", &Story::LightAltars},
    {"three_flames_raise", &Story::RaiseFifthGlass},
    {"three_flames_fit", &Story::FitGlass},
    {"pump_nine_ask", &Story::AskForeman},
    {"pump_nine_base", &Story::BuildDeck},
    {"pump_nine_workshop", &Story::BuildWorkshop},
    {"pump_nine_towers", &Story::BuildTowers},
    {"pump_nine_canister", &Story::FillCanisters},
    {"pump_nine_bring", &Story::BringCanisters},
    {"white_gate_ask", &Story::AskSmith},
    {"white_gate_parts", &Story::FindBreakerParts},
    {"white_gate_breaker", &Story::AskSmith},
    {"white_gate_walker", &Story::AskWalker},
    {"white_gate_narwhal", &Story::FeedNarwhal},
    {"white_gate_squid", &Story::CatchSquid},
    {"white_gate_tell", &Story::AskWalker},
    {"last_night_ask", &Story::ChooseAnEnd},
    {"last_night_door", &Story::SailToTheDoor},
};

void Story::Begin() {
    game.ReachTitle();
    game("intro on");
    game.Click("/Menu/Buttons/Continue Or New");
    game("until 200 GameManager.IsPlaying");
    AwaitDock();
}

// As on another evening.
void Story::ComeBackLater() {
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
        if (!isEarned || !earned.insert(achievement->name).second) continue;
        Note("   earned " + achievement->name);
    }
}

const Story::Step* Story::NextStep() const {
    const auto isActive = [](const Step& step) { return Game().QuestManager->GetIsQuestStepActive(step.id); };
    const auto step = std::ranges::find_if(steps, isActive);
    return step == steps.end() ? nullptr : &*step;
}

bool Story::GoOn() {
    const Step* step = NextStep();
    CountTries(step ? step->id : "nothing to do");
    try {
        step ? (this->*step->task)() : AskForMore();
    } catch (const BoatLost&) {
        LoadLastSave();
    }
    NoteAchievements();
    if (!isOver && Game().Player->IsDocked) CloseGameAfterQuest();
    return !isOver;
}

void Story::LoadLastSave() {
    std::cout << "the boat is lost" << std::endl;
    for (const char* key : {"W", "A", "D"}) game("release " + std::string(key));
    worksAtNight = false;
    earned.clear();
    game.Click("'Load last save'");
    game("until 20 GameManager.IsPlaying");
    AwaitDock();
}

void Story::CountTries(const std::string& step) {
    constexpr int mostTries = 8;
    const bool isNew = std::exchange(lastStep, step) != step;
    tries = isNew ? 1 : tries + 1;
    if (tries > mostTries) Fail("no way leads on from " + step);
    if (isNew) Note("-- " + step);
}

// The journal is empty: Ebbe knows more, if not today.
void Story::AskForMore() {
    GoTo("dock.harbour");
    TalkTo("Ebbe, harbour keeper", {"Is there any work for me?"});
    if (!NextStep()) FishForMoney();
}

void Story::CloseGameAfterQuest() {
    const auto done = std::ranges::count(Record().questEntries, QuestState::COMPLETED,
                                         [](const auto& quest) { return quest.second->state; });
    if (std::exchange(questsDone, done) < done) ComeBackLater();
}
