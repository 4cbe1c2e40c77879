/*
 * Checks when a configured change to the world takes place, whether it lasts in the save, and how
 * objects are shown or removed by a saved flag or by the platform. Shore holds one configuration
 * with two actions, one that shows a bell and one that sets a flag in the save. A test changes the
 * conditions first, then calls Start, and reads the outcome from the bell. SetDock moors the boat
 * or sends it to sea after that.
 */
#include "boat/player.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "places/switches.h"
#include "places/world_state_changer.h"
#include "support/harbour.h"

using namespace murkwell;

namespace {

// One thing in the world that a configuration shows.
class Shore : public Harbour {
public:
    // The base class is built before these members, so the harbour's engine is there when they
    // make their objects.
    Ref<WorldStateChangerConfig> config = SceneObject::Make("Bell Rings")->Add<WorldStateChangerConfig>();
    Ref<SceneObject> bell = SceneObject::Make("Bell");
    Ref<WorldStateChanger> changer;

    Shore() {
        bell->SetActive(false);
        const auto show = MakeShared<GameObjectToggleWorldStateAction>();
        // The second, empty reference stands for an object that is gone; the action has to pass
        // over it and still show the bell.
        show->gameObjects = {bell, {}};
        show->enabledIfMet = true;
        const auto mark = MakeShared<BooleanSetWorldStateAction>();
        mark->boolName = "bell-rang";
        mark->enabledIfMet = true;
        config->actions = {show, mark};
    }

    // The scene starts.
    void Start() {
        // The changer is made as late as this so that a test can alter the configuration and the
        // save before it looks at them.
        changer = SceneObject::Make("Changer")->Add<WorldStateChanger>();
        engine.RunFrames(2);
    }
    Ref<Dock> MakeDock(const char* name) {
        const auto dock = SceneObject::Make(name)->Add<Dock>();
        Assets::Add(name, std::make_unique<DockData>());
        dock->dockData = Assets::Get<DockData>(name);
        return dock;
    }
    void SetDock(const Ref<Dock>& dock) {
        // The player's dock is set before the event goes out, so that listeners asking the player
        // get the new state. An empty dock means that the boat is at sea.
        Game().Player->CurrentDock = dock;
        Events().TogglePlayerDocked(dock);
        engine.RunFrames(2);
    }
};

} // namespace

TEST(WorldState, ChangesWhenTheConditionHolds) {
    using enum ConditionMode;
    struct Case {
        const char* name;
        std::function<void(Shore&)> prepare;
        bool fires;
    };
    // The save knows the node "Heard" and no other. An empty list holds under ALL and fails under
    // ANY; of the two nodes one is known, so ALL fails and ANY holds.
    const Case cases[] = {
        {"no condition", [](Shore&) {}, true},
        {"all of none heard", [](Shore& shore) { shore.config->dialogueConditionMode = ALL; }, true},
        {"any of none heard", [](Shore& shore) { shore.config->dialogueConditionMode = ANY; }, false},
        {"one of two heard, both wanted",
         [](Shore& shore) {
             shore.config->visitedTheseDialogueNodes = {"Heard", "Unheard"};
             shore.config->dialogueConditionMode = ALL;
         },
         false},
        {"one of two heard, one wanted",
         [](Shore& shore) {
             shore.config->visitedTheseDialogueNodes = {"Heard", "Unheard"};
             shore.config->dialogueConditionMode = ANY;
         },
         true},
        {"one heard that must not be",
         [](Shore& shore) {
             // In this list ANY works as a ban: one visited node among those named is enough to
             // stop the change.
             shore.config->unvisitedTheseDialogueNodes = {"Heard", "Unheard"};
             shore.config->unvisitedDialogueConditionMode = ANY;
         },
         false},
        {"another region",
         [](Shore& shore) {
             shore.config->zones = {ZoneEnum::LORNMERE};
             shore.config->zoneConditionMode = WHITELIST;
         },
         false},
        {"not that region",
         [](Shore& shore) {
             shore.config->zones = {ZoneEnum::LORNMERE};
             shore.config->zoneConditionMode = BLACKLIST;
         },
         true},
        {"not at sea", [](Shore& shore) { shore.config->triggerOnUndock = false; }, false},
    };
    for (const auto& [name, prepare, fires] : cases) {
        Shore shore;
        // The record belongs to the shore just built, so it is filled anew for each case, and
        // before Start, when the changer reads it.
        Record().visitedNodes.Add("Heard");
        prepare(shore);
        shore.Start();
        EXPECT_EQ(shore.bell->IsActive(), fires) << name;
        EXPECT_EQ(Record().GetBoolVariable("bell-rang", false), fires) << name;
    }
}

TEST(WorldState, AtSeaTheDockThatTheBoatCameFromCounts) {
    Shore shore;
    const auto home = shore.MakeDock("home");
    shore.config->docks = {home->dockData};
    shore.config->dockConditionMode = ConditionMode::WHITELIST;
    shore.config->triggerOnDock = false;
    // The change wants "home" and a boat at sea. At first the boat is at sea but came from "away";
    // then it lies at "home", where triggerOnDock is off. Only after leaving "home" do both hold.
    Game().Player->PreviousDock = shore.MakeDock("away");
    shore.Start();
    shore.SetDock(home);
    EXPECT_FALSE(shore.bell->IsActive());
    Game().Player->PreviousDock = home;
    shore.SetDock({});
    EXPECT_TRUE(shore.bell->IsActive());
}

TEST(WorldState, LastsInTheSaveWhenItShall) {
    for (const bool persists : {true, false}) {
        // Carries the flags from one shore to the next, as a save would. On the first day the bell
        // shows in either case. On the second the condition fails, so it shows only if the first
        // day left its key in these flags.
        Dictionary<std::string, bool> marks;
        // On another day the condition no longer holds.
        for (const bool isFirstDay : {true, false}) {
            Shore shore;
            // This has to come before Start, or the changer would find no trace of the day before.
            Record().boolVariables = marks;
            shore.config->persists = persists;
            shore.config->persistenceBoolKey = "bell";
            shore.config->triggerOnUndock = isFirstDay;
            shore.Start();
            EXPECT_EQ(shore.bell->IsActive(), isFirstDay || persists);
            marks = Record().boolVariables;
        }
    }
}

TEST(Switches, ShowWhatTheSaveSays) {
    Harbour harbour;
    Record().SetBoolVariable("lit", true);
    // A key that the save doesn't know counts as false, so the dark object shows.
    for (const auto& [key, isTrue] : {std::pair{"lit", true}, std::pair{"unknown", false}}) {
        const auto lamp = SceneObject::Make("Lamp");
        lamp->SetActive(false);
        const auto enabler = lamp->Add<BoolObjectEnabler>();
        enabler->boolKey = key;
        enabler->trueObject = SceneObject::Make("Light");
        enabler->falseObject = SceneObject::Make("Dark");
        lamp->SetActive(true);
        EXPECT_EQ(enabler->trueObject->IsActive(), isTrue) << key;
        EXPECT_EQ(enabler->falseObject->IsActive(), !isTrue) << key;
    }
}

TEST(Switches, TakeAwayWhatTheBuildIsNotFor) {
    Harbour harbour;
    for (const auto& [platforms, stays] : {std::pair{Platform::ALL, true}, std::pair{Platform::IOS, false}}) {
        const auto badge = SceneObject::Make("Badge");
        badge->SetActive(false);
        const auto disabler = badge->Add<SKUSpecificDisabler>();
        disabler->supportedPlatforms = platforms;
        // The build is the same in both rounds, so the platform alone decides. An object that
        // doesn't belong is destroyed, not just hidden, which is why the reference is tested.
        disabler->supportedBuilds = BuildEnvironment::PROD;
        badge->SetActive(true);
        harbour.engine.RunFrames(1);
        EXPECT_EQ(bool(badge), stays);
    }
}
