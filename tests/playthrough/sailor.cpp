/*
 * Plays the game as a person would, through clicks and keys, and writes down what happens. GoTo
 * sails and moors, Sleep passes the night, and TalkTo and LookAt lead into Converse, which handles
 * a talk until it ends by passing each moment to Hear, Answer or Give. Actions at a dock finish
 * with AwaitDock, so the next one finds the dock's buttons ready. What can't be done ends in an
 * exception through Fail.
 */
#include "playthrough/sailor.h"

#include <iomanip>
#include <iostream>

#include "dangers/player_sanity.h"
#include "engine/text/markup.h"
#include "engine/text/text.h"
#include "hold/grid_object.h"
#include "items/item_data.h"
#include "sea/time_controller.h"
#include "story/quest_grid_config.h"
#include "story/quest_grid_panel.h"
#include "story/quest_manager.h"
#include "ui/slide_panel.h"

using namespace murkwell;
using engine::Vector3;

// Opened for appending, so a game that goes on adds to the talks written earlier.
Sailor::Sailor(const std::filesystem::path& dataFolder)
    : Captain(dataFolder), talks(dataFolder / "talks.txt", std::ios::app) {
    game.skipsGreeting = false;
}

void Sailor::Fail(const std::string& reason) { throw std::runtime_error(reason); }

// A path that leads to nothing on the screen throws, and that counts as no. So callers may ask
// about things that aren't there.
bool Sailor::CanBeClicked(const std::string& path) {
    try {
        return driving::Place::Find(path + ".canBeClicked").Json() == "true";
    } catch (const std::runtime_error&) {
        return false;
    }
}

bool Sailor::IsDockOpen() { return CanBeClicked("BoatActionsDestinationUI.undockDestinationButton"); }

// The clock gives the time as a part of the day: 0.75 is 18 hours.
float Sailor::Hour() const { return Clock().Time() * 24; }
int Sailor::Day() const { return Clock().Day; }
float Sailor::Funds() const { return Record().Funds().ToFloat(); }
void Sailor::Note(const std::string& what) {
    std::cout << "day " << Day() << " " << std::fixed << std::setprecision(1) << std::setw(4) << Hour() << "h  $"
              << std::setw(4) << std::setprecision(0) << Funds() << "  " << what << " (sanity " << std::setprecision(2)
              << Game().Player->Sanity->CurrentSanity() << ")" << std::endl;
}

// IsDocked comes first, because there may be no current dock at sea.
bool Sailor::IsAt(const std::string& dock) const {
    return Game().Player->IsDocked && Game().Player->CurrentDock->dockData->id == dock;
}

// The night runs over midnight, hence the "or": 23 and 3 are late, 12 isn't. A moored boat is
// never late.
bool Sailor::IsLate() const { return !Game().Player->IsDocked && !worksAtNight && (Hour() > 18 || Hour() < 5); }

// A talk may begin by itself on arrival and hide the dock, so it is gone through without prepared
// answers. After 300 rounds the wait counts as failed.
void Sailor::AwaitDock() {
    for (int tries = 0; tries < 300; ++tries) {
        if (Runner().IsDialogueRunning()) Converse({});
        if (IsDockOpen()) return;
        if (tries == 100) Press("Escape"); // once more
        Wait(5);
    }
    Fail("the dock doesn't come back");
}

void Sailor::GoTo(const std::string& dock) {
    if (IsAt(dock)) return;
    // At night the nearest dock comes first. The inner call has that dock as its goal, so it
    // doesn't turn aside again, and the way goes on from there.
    if (IsLate() && NearestDock() != dock) GoTo(NearestDock());
    SetOff();
    const Vector3 berth = MooringsOf(dock).dockSlots.front()->Position();
    // First by the chart to 40 metres off the berth, then, after braking, straight in to 12
    // metres, from where F can moor the boat.
    FollowChartTo(berth - toLand * 40.0f, 15);
    game("press S 1"); // or the jetty makes a hole
    Wait(90);
    SteerTo(berth - toLand * 12.0f, 8);
    game("press F");
    game("until 30 Player.IsDocked");
    game("release F");
    Wait(60);
    AwaitDock();
    Note("moored at " + dock);
    Repair();
}

void Sailor::Sleep(float wakingHour) {
    Use("BoatActionsDestinationUI.restDestinationButton");
    Wait(30);
    // Time must have begun to run before the loop asks for it, or the loop would end at once.
    game("until 5 TimeController.IsTimePassingForcefully");
    while (Clock().IsTimePassingForcefully()) {
        Wait(1);
        if (Hour() > wakingHour) Use("'Wake up'");
    }
    AwaitDock();
    Note("woke up");
}

void Sailor::TalkTo(const std::string& person, const std::vector<std::string>& answers) {
    Use("'" + person + "'");
    // Converse returns without a word if no talk is running yet, so the start is awaited here.
    game("until 5 MurkwellDialogueRunner.IsDialogueRunning");
    Converse(answers);
    AwaitDock();
}

void Sailor::LookAt(float x, float z, const std::vector<std::string>& answers, const std::vector<std::string>& gifts) {
    SailNear(x, z);
    Press("F");
    Wait(30);
    Converse(answers, gifts);
}

// Both lists are copies, so what is used up in a talk can be struck out without changing the
// caller's. Each round does one thing and then looks again, because an answer, a gift or a click
// can change what is on the screen.
void Sailor::Converse(std::vector<std::string> answers, std::vector<std::string> gifts) {
    const auto options = engine::Scenes::FindObject("/Screen/Dialogue/Box/Options", true);
    if (HasToListen()) BeginPage();
    for (int i = 0; i < 2000 && HasToListen(); ++i) {
        if (Game().UI->questGridPanel->SlidePanel->isShowing) {
            Give(gifts);
        } else if (options->IsActive()) {
            Answer(answers);
        } else if (CanBeClicked("/Screen/Prompts")) {
            Hear();
            game("click /Screen/Prompts");
        }
        Wait(10);
    }
    if (HasToListen()) Fail("the talk doesn't end");
    Wait(30);
}

void Sailor::BeginPage() {
    // Questions from earlier talks may be asked again in this one.
    asked.clear();
    talks << "\n# day " << Day() << ", " << static_cast<int>(Hour()) << "h, ";
    talks << (Game().Player->IsDocked ? Game().Player->CurrentDock->dockData->id : "at sea") << ":";
    for (const auto& step : Game().QuestManager->GetStepDataForAllActiveQuests()) talks << " " << step->name;
    talks << std::endl;
}

void Sailor::Hear() {
    const auto textOf = [](const char* path) {
        return engine::ParseMarkup(engine::Scenes::FindObject(path, true)->Get<engine::Text>()->GetText(), 1).shown;
    };
    const std::string line = textOf("/Screen/Dialogue/Box/Line/Text");
    // The same line can be met again on the next round, when the click before didn't lead on. It
    // is written down once.
    const bool isStillTyped = !heard.empty() && heard.back() == line;
    if (isStillTyped) return;
    heard.push_back(line);
    const bool hasName = engine::Scenes::FindObject("/Screen/Dialogue/Box/Name", true)->IsActive();
    talks << (hasName ? textOf("/Screen/Dialogue/Box/Name/Text") + ": " : "") << line << std::endl;
}

// The last answer leads out. The curious ask everything else before.
void Sailor::Answer(std::vector<std::string>& answers) {
    // A prepared answer goes first, then, for the curious, one not yet asked, then the last on
    // offer. With "Who are you?" and "Goodbye", the curious ask the first and, when both are
    // offered again, take "Goodbye".
    Wait(30);
    std::vector<std::string> offered;
    const auto options = engine::Scenes::FindObject("/Screen/Dialogue/Box/Options", true);
    for (const auto& option : options->GetAllInChildren<engine::Text>()) {
        // Options that can't be clicked are left out, so the last one offered is one that works.
        if (CanBeClicked("'" + option->GetText() + "'")) offered.push_back(option->GetText());
    }
    const auto isPrepared = [&](const std::string& answer) { return std::ranges::count(answers, answer) > 0; };
    const auto isNew = [&](const std::string& answer) { return isCurious && !asked.contains(answer); };
    auto choice = std::ranges::find_if(offered, isPrepared);
    if (choice == offered.end()) choice = std::ranges::find_if(offered, isNew);
    const std::string answer = choice == offered.end() ? offered.back() : *choice;
    std::erase(answers, answer);
    asked.insert(answer);
    talks << "    > " << answer << std::endl;
    game.Click("'" + answer + "'");
}

// From what is asked for by name.
bool Sailor::IsMissing(const SpatialItemData& kind) {
    // A cost that the wanted grid doesn't satisfy yet is still missing; once enough lies there,
    // the same kind is no longer taken.
    const auto wanted = Game().UI->questGridPanel->currentQuestGridConfig->ItemCosts();
    return std::ranges::any_of(
        wanted, [&](const auto& one) { return one->item->id == kind.id && !one->Evaluate(*WantedGrid()->linkedGrid); });
}

void Sailor::Give(std::vector<std::string>& gifts) {
    Wait(60);
    const auto panel = Game().UI->questGridPanel;
    // The panel may have closed during the wait.
    if (!panel->SlidePanel->isShowing) return;
    for (const char* tab : {"Storage", "Net", "Cargo"}) {
        const std::string path = "/Screen/Cargo Panel/Tabs/Top Bar/Tabs/" + std::string(tab);
        if (CanBeClicked(path)) Use(path);
        Wait(20);
        for (const auto& thing : engine::Scenes::FindAll<GridObject>()) {
            // Things already in the wanted grid are skipped, or they would be taken out and put in
            // again.
            const bool isHis = thing->parentGrid && thing->parentGrid != WantedGrid();
            if (!isHis || !IsMissing(*thing->ItemData())) continue;
            TakeAt(thing->parentGrid, *thing->spatialItemInstance);
            // One thing for each call: Converse calls again as long as the panel shows.
            return PutInto(WantedGrid());
        }
    }
    while (!gifts.empty()) {
        const std::string gift = gifts.back();
        // Struck out whether or not it is found in the hold, so the loop comes to an end.
        gifts.pop_back();
        if (Take(HoldView(), gift)) return PutInto(WantedGrid());
    }
    // Nothing is left to give, so the panel is closed and the talk can go on.
    Press("Escape");
}
