/*
 * Plays the running game through console commands, keys, pointer and touches, then reads
 * properties and the record to check how abilities are chosen, used and ended. Skipper builds on
 * Captain: GoToSea equips the boat and casts off, and Use chooses an ability and holds its button.
 * Input goes on while frames run, so the frame counts between a press and a check are part of what
 * is tested. Some tests save and restart to see what survives, such as nets, pots and their catch.
 */
#include "abilities/active_ability_info_panel.h"
#include "abilities/bait_ability.h"
#include "boat/player_teleport.h"
#include "core/game_config_data.h"
#include "engine/math/random.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "fishing/harvest_poi.h"
#include "fishing/serialized_crab_pot_poi_data.h"
#include "game/captain.h"
#include "items/item_manager.h"
#include "sea/time_controller.h"
#include "settings/settings_save_data.h"

using namespace murkwell;

namespace {

// Chooses abilities in the wheel and uses them.
class Skipper : public Captain {
public:
    // The commands run once a game has begun but before the boat casts off, so the gear is aboard
    // when sailing starts.
    void GoToSea(std::initializer_list<const char*> commands) {
        BeginOrGoOn();
        for (const char* command : commands) game(std::string("console ") + command);
        CastOff();
    }
    // The button stays down for the given seconds while 20 frames pass here, so a long hold can
    // still be going on when this returns. The boost test relies on that and lets go of the button
    // itself.
    void Use(const std::string& ability, const std::string& seconds = "0.1") {
        ChooseAbility(ability);
        game("press Mouse.Right " + seconds);
        game("frames 20");
    }
    std::string IsOn(const std::string& ability) { return game("get " + ability + ".isActive"); }
    int InNet() { return static_cast<int>(Record().TrawlNet().spatialItems.size()); }
};

class AbilitiesBy : public testing::TestWithParam<Device> {};

} // namespace

TEST_P(AbilitiesBy, AreAllChosenAndUsed) {
    const Device& device = GetParam();
    Skipper skipper;
    skipper.usesTouch = device.IsTouch();
    skipper.GoToSea({"upgrade.add tier-1-net-1", "item.add net1", "item.add pot1", "item.add bait", "ability.add haste",
                     "ability.add spyglass", "ability.add banish", "ability.add atrophy", "ability.add teleport",
                     "ability.add camera"});
    skipper("console tp spot.jetty");
    const std::string controls = "/Touch Controls/Controls/";
    struct Use {
        const char* ability;
        const char* effect;
        std::string wayBack; // by touch; where the others leave too
    };
    // The effect is the condition that HoldUntil waits for, with a limit of 5. Teleport comes last
    // because it carries the boat away from the place set above.
    for (const Use& use :
         {Use{"Lights", "LightAbility.isActive", ""}, Use{"Trawl", "TrawlNetAbility.isActive", ""},
          Use{"Bait", "BaitHarvestPOI", ""}, Use{"Haste", "BoostAbility.isActive", ""},
          Use{"Foghorn", "FoghornAbility.isActive", ""},
          Use{"Spyglass", "SpyglassUI.IsSpyglassActive", controls + "Sailing/Back"},
          Use{"Banish", "BanishAbility.isActive", ""},
          Use{"Atrophy", "QuickHarvestGridPanel.slidePanel.isShowing", device.leave},
          Use{"Pot", "PlacedHarvestPOI", ""}, Use{"Camera", "CameraAbility.isActive", controls + "Photo/Leave"},
          Use{"Teleport", "Player.transform.position.x > 38", ""}}) {
        SCOPED_TRACE(use.ability);
        skipper("until 5 /Screen/Ability Bar/Shown.active");
        skipper.ChooseAbility(use.ability, device);
        skipper.HoldUntil(device.ability, std::string("5 ") + use.effect);
        skipper("frames 30");
        // The next round waits for the ability bar, so whatever view this ability has opened must
        // be closed first.
        if (!use.wayBack.empty()) skipper.Press(device.IsTouch() ? use.wayBack : device.leave);
    }
}

TEST(Abilities, AreChosenOnlyByPointingAtThem) {
    Skipper skipper;
    skipper.GoToSea({"ability.add haste"});
    const std::string chosen = "get AbilityBarUI.CurrentAbilityData";
    // A pointer that already lay somewhere when the wheel opened chooses nothing: from both places
    // the lights stay chosen.
    for (const char* place : {"900 200", "300 200"}) {
        skipper(std::string("pointer ") + place);
        skipper.Press("E");
        EXPECT_EQ(skipper(chosen), "\"abilities/lights\"") << "the mouse lay at " << place;
    }

    skipper.game.Click("'Abilities'");
    EXPECT_EQ(skipper("get AbilityRadial.isShowing"), "true");
    skipper("frames 30");
    const engine::Vector3 haste =
        engine::Scenes::FindObject("/Screen/Ability Radial/Wheel/Haste")->transform->Position();
    // Resting on the entry is enough to choose it. The choice is checked before the wheel is
    // closed, so the click on Close cannot be what made it.
    skipper("pointer " + std::to_string(haste.x) + " " + std::to_string(haste.y));
    skipper("frames 5");
    EXPECT_EQ(skipper(chosen), "\"abilities/haste\"");
    skipper.game.Click("/Screen/Ability Radial/Wheel/Close");
    EXPECT_EQ(skipper("get AbilityRadial.isShowing"), "false");

    skipper.game.Click("'Abilities'");
    // A touch while the wheel is open must hand over to the touch controls and bring up the
    // ability stick.
    skipper("touch 1 900 200 down");
    skipper("frames 5");
    EXPECT_EQ(skipper("get " + Captain::TouchControl("Sailing/Ability Stick") + ".active"), "true");
}

TEST(Abilities, StayOnShowForTheNextDeviceWhenAPressTogglesThem) {
    Skipper skipper;
    skipper.GoToSea({});
    // With this setting one press opens the wheel and another closes it, so no button has to be
    // held.
    Settings().radialTriggerMode = 1;
    skipper.Press("Pad.LeftBumper");
    EXPECT_EQ(skipper("get AbilityRadial.isShowing"), "true");
    // W belongs to the keyboard and takes over from the pad without closing the wheel. E, the
    // keyboard's own key for it, then closes what the pad has opened.
    skipper.Press("W");
    EXPECT_EQ(skipper("get AbilityRadial.isShowing"), "true");
    skipper.Press("E");
    EXPECT_EQ(skipper("get AbilityRadial.isShowing"), "false");
}

TEST(Abilities, LeaveTheGameAtItsOwnPaceWhenSomethingTakesTheWheelAway) {
    Skipper skipper;
    skipper.GoToSea({});
    // Without a time the key stays down until it is released, which holds the wheel open and slows
    // the game.
    skipper("press E");
    skipper("frames 10");
    EXPECT_LT(engine::Time::scale, 1);
    // Asks to close the game while E is still down. The release then falls into the time of the
    // dialog, and yet the pace must be back to 1 once the dialog is cancelled.
    skipper("close");
    skipper("release E");
    skipper.game.Click("'Cancel'");
    EXPECT_EQ(engine::Time::scale, 1);

    skipper("press Pad.LeftBumper");
    skipper("frames 10");
    EXPECT_LT(engine::Time::scale, 1);
    // The pad goes while its button is held, so no release will come from it. The wheel has to end
    // without one, and play goes on with the keyboard.
    AttachedDevices::Detach(AttachedDevices::First(DeviceClass::CONTROLLER));
    skipper("frames 60");
    skipper("press W 0.1");
    skipper("frames 30");
    EXPECT_EQ(engine::Time::scale, 1);
}

TEST(Abilities, HomewardEndsAMooring) {
    Skipper skipper;
    skipper.GoToSea({});
    skipper("put 303 92 0");
    skipper("frames 60");
    skipper("press F");
    skipper("frames 90");
    // Calls the jump directly, without the ability. The 300 frames after it give a mooring that
    // still held time to pull the boat back from x 40 towards 303.
    Game().Player->PlayerTeleport->Teleport({40, 0, -95}, 0, {});
    skipper("frames 300");
    EXPECT_NEAR(Game().Player->Position().x, 40, 2);
}

TEST(Abilities, EndWithTheControlThatHoldsThem) {
    Skipper skipper;
    skipper.GoToSea({});
    // One second outlasts the 20 frames that Use waits, so the horn is still held at the check.
    skipper.Use("Foghorn", "1");
    EXPECT_EQ(skipper.IsOn("FoghornAbility"), "true");
    skipper("press Pad.LeftStick.Up 0.5"); // takes the mouse's place
    skipper("frames 90");
    EXPECT_EQ(skipper.IsOn("FoghornAbility"), "false");
    skipper.Use("Foghorn", "1");
    skipper.Press("Tab"); // opens the cargo
    EXPECT_EQ(skipper.IsOn("FoghornAbility"), "false");
}

// Tells two kinds of lack apart. While the player has never had the item, the info panel stays on
// show and rates the catch as none. Once he has had it and lost the last one, the panel goes away
// after a look into the cargo.
TEST(Abilities, PromiseNothingWithoutWhatTheyUse) {
    Skipper skipper;
    skipper.GoToSea({"ability.add pot", "ability.add trawl"});
    skipper.ChooseAbility("Trawl");
    skipper("console item.add cod");
    skipper("frames 60");
    EXPECT_EQ(skipper("get ActiveAbilityInfoPanel.isShowing"), "true") << "he had no net that could be used up";
    skipper.ChooseAbility("Pot");
    const auto panel = engine::Scenes::FindFirst<ActiveAbilityInfoPanel>();
    const auto rating = panel->object->FindChild("Panel/Quality")->Get<engine::Text>();
    skipper("frames 600");
    EXPECT_EQ(skipper("get ActiveAbilityInfoPanel.isShowing"), "true") << "as long as the ability is chosen";
    EXPECT_EQ(rating->GetText(), "No catch");
    // A pot that comes aboard must change the rating without the ability being chosen anew.
    skipper("console item.add pot1");
    EXPECT_NE(rating->GetText(), "No catch");
    skipper("console item.remove pot1");
    for (int i = 0; i < 2; ++i) skipper.Press("Tab"); // he looks into the cargo
    skipper("frames 60");
    EXPECT_EQ(skipper("get ActiveAbilityInfoPanel.isShowing"), "false") << "he knows that it was the last one";
}

TEST(Abilities, NetsAndPotsBringTheirCatchOverDaysAndInTheNextGame) {
    Skipper skipper;
    skipper.GoToSea({"upgrade.add tier-1-net-1", "item.add net1", "item.add pot1"});
    skipper.Use("Pot");
    ASSERT_EQ(Record().serializedCrabPotPOIs.size(), 1u);
    EXPECT_EQ(skipper.Owned("pot1"), 0);

    skipper.Use("Trawl");
    skipper("frames 1800");
    EXPECT_EQ(skipper.InNet(), 0) << "the boat lies still";
    // With both keys held the boat keeps moving and turning, as the net fills only on a moving
    // boat.
    skipper("press W");
    skipper("press D");
    // Catches depend on chance, so this waits in steps of 400 frames, ends at the first catch and
    // gives up after 40 steps, or 16000 frames.
    for (int tries = 0; tries < 40 && skipper.InNet() == 0; ++tries) skipper("frames 400");
    skipper("release W");
    skipper("release D");
    const int caught = skipper.InNet();
    EXPECT_GT(caught, 0);

    skipper("console time.set " + std::to_string(Clock().TimeAndDay() + 3));
    skipper("frames 120");
    const float inPot = Record().serializedCrabPotPOIs.front()->GetStockCount(false);
    EXPECT_GT(inPot, 0);

    skipper.Pause();
    skipper.SaveAndRestart();
    EXPECT_EQ(skipper.InNet(), caught);
    ASSERT_EQ(Record().serializedCrabPotPOIs.size(), 1u);
    // The net must hold exactly what it held, but the pot may have caught more since the game went
    // on, so its stock may not be lower.
    EXPECT_GE(Record().serializedCrabPotPOIs.front()->GetStockCount(false), inPot);
}

TEST(Abilities, ANetLosesItsCatchOnlyWhenItLeavesTheBoat) {
    Skipper skipper;
    // GoToSea would cast off, but the shipwright is visited from the dock.
    skipper.BeginOrGoOn();
    for (const char* command : {"upgrade.add tier-1-net-1", "item.add net1", "item.addnet sprat 2"}) {
        skipper(std::string("console ") + command);
    }
    ASSERT_EQ(skipper.InNet(), 2);
    skipper.Visit("Shipwright");
    skipper("frames 60"); // the hold slides in
    skipper.PointAt(skipper.HoldView(), 0, 3);
    skipper("press Mouse.Left 3"); // takes it out
    skipper("frames 240");
    // Taking the net out makes game time pass by force. The next action has to wait until that has
    // ended, and the same holds after installing it.
    skipper("until 20 TimeController.IsTimePassingForcefully = false");
    ASSERT_TRUE(Grids().currentlyHeldObject);
    // One row further than before, so the net really changes its place and is not just put back.
    skipper.PointAt(skipper.HoldView(), 0, 4);
    skipper("press Mouse.Left 3"); // installs it again
    skipper("frames 240");
    skipper("until 20 TimeController.IsTimePassingForcefully = false");
    skipper("frames 10");
    ASSERT_EQ(skipper.Owned("net1"), 1);
    EXPECT_EQ(skipper.InNet(), 2);
    skipper("console item.remove net1");
    EXPECT_EQ(skipper.InNet(), 0);
}

TEST(Abilities, OfTwoNetsTheChosenOneTrawlsAndNeitherLosesTheCatch) {
    Skipper skipper;
    skipper.GoToSea({"upgrade.add tier-4-hull", "item.add net1", "item.add net2", "item.addnet sprat 20"});
    // Looks the net up afresh on each call, so that after SaveAndRestart it finds the one in the
    // loaded record.
    const auto net = [&](const char* id) {
        return Record().GetItemInstanceById<SpatialItemInstance>({id}, true, Hold());
    };
    ASSERT_EQ(skipper.InNet(), 20) << "too many for the smaller net alone";
    skipper.Use("Trawl");
    // X brings in the trawling net and switches to the other one, which is why the ability is off
    // and has to be used again.
    skipper.Press("X"); // brings in the first one
    EXPECT_EQ(skipper.IsOn("TrawlNetAbility"), "false");
    skipper.Use("Trawl");
    // Taken before sailing: the net that is not chosen must keep exactly this durability while the
    // other one wears.
    const float whole = net("net1")->durability;
    skipper("press W 4");
    skipper("frames 240");
    EXPECT_EQ(net("net1")->durability, whole);
    EXPECT_LT(net("net2")->durability, 8);

    skipper.Pause();
    skipper.SaveAndRestart();
    // The choice between the nets is saved as well, not just the nets and their catch.
    EXPECT_EQ(Record().EquippedTrawlNetInstance(), net("net2"));
    skipper.CastOff();
    // A net with no durability left cannot be put out. X changes to net1, which still can, and the
    // shared catch of 20 is untouched.
    net("net2")->durability = 0;
    skipper.Use("Trawl");
    EXPECT_EQ(skipper.IsOn("TrawlNetAbility"), "false");
    skipper.Press("X");
    skipper.Use("Trawl");
    EXPECT_EQ(skipper.IsOn("TrawlNetAbility"), "true");
    EXPECT_EQ(skipper.InNet(), 20);
    skipper.Press("Tab");
    skipper("frames 60");
    // The hold is open and the pointer rests in it while the net is removed, so the removal also
    // happens under a view that is in use.
    skipper.PointAt(skipper.HoldView(), 0, 5);
    skipper("frames 5");
    skipper("console item.remove net2");
    EXPECT_LE(skipper.InNet(), 15) << "what only the larger net can hold goes with it";
}

TEST(Abilities, AWornOutNetKeepsItsCatchUntilItLeavesTheBoat) {
    Skipper skipper;
    skipper.GoToSea({"upgrade.add tier-4-hull", "item.add net1", "item.add vex-net2", "item.addnet sprat 3"});
    const auto net = Record().EquippedTrawlNetInstance();
    ASSERT_EQ(net->id, "net1");
    // So little is left that a few seconds of sailing use it up. The ability must then end by
    // itself, with durability at exactly 0 and not below.
    net->durability = 0.001f;
    skipper.Use("Trawl");
    skipper("press W 4");
    skipper("until 10 TrawlNetAbility.isActive = false");
    ASSERT_EQ(net->durability, 0);
    EXPECT_EQ(skipper.InNet(), 3);
    // With the worn net sold, vex-net2 becomes the equipped one. The net1 added next is a new net:
    // it does not take over by itself, and it does not bring back the three sprats.
    Items().SellItems({net}, 1, true);
    skipper("console item.add net1");
    EXPECT_EQ(Record().EquippedTrawlNetInstance()->id, "vex-net2");
    skipper.Press("X");
    EXPECT_EQ(Record().EquippedTrawlNetInstance()->id, "net1");
    EXPECT_EQ(skipper.InNet(), 0);
}

TEST(Abilities, TheBoostBreaksAnEngineThatIsTooHot) {
    Skipper skipper;
    skipper.GoToSea({"ability.add haste"});
    skipper("press W 3");
    // The hold of 30 seconds is longer than the wait of up to 20 below, so the button is still
    // down when the engine reaches its limit.
    skipper.Use("Haste", "30");
    skipper("until 20 BoostAbility.CurrentBurnProp > 0.999");
    skipper("frames 5");
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 1);
    skipper("release Mouse.Right");
    // The heat is still at its limit 240 frames after the release and gone after 420. Cooling down
    // must not damage a second slot.
    skipper("frames 240");
    EXPECT_GE(std::stof(skipper("get BoostAbility.CurrentBurnProp")), 1) << "it stays hot for a while";
    skipper("frames 180");
    EXPECT_EQ(skipper("get BoostAbility.CurrentBurnProp"), "0");
    EXPECT_EQ(Record().GetNumberOfDamagedSlots(), 1);

    // After the restart the boat lies docked, so the display stays hidden although the boost is
    // chosen. Casting off brings it back.
    skipper.SaveAndRestart();
    EXPECT_EQ(skipper("get /Screen/Haste.active"), "false") << "it would lie over talks";
    skipper.CastOff();
    EXPECT_EQ(skipper("get /Screen/Haste/Panel.active"), "true") << "the boost is still chosen";
}

TEST(Abilities, BaitBringsWhatLivesHereAndIsKnown) {
    Skipper skipper;
    skipper.GoToSea({"item.add bait"});
    const auto& items = Items();
    const auto ability = engine::Scenes::FindFirst<BaitAbility>();
    // Asks the ability which fish a bait would bring, without using up any bait or making a spot.
    const auto come = [&](const char* bait) {
        return ability->GetFishForBait(items.GetItemDataById<SpatialItemData>(bait));
    };
    EXPECT_EQ(come("bait").size(), 3u);
    for (const auto& fish : come("bait")) {
        EXPECT_FALSE(fish->isAberration) << fish->id;
        EXPECT_TRUE(fish->canBeCaughtByRod) << fish->id;
    }
    for (const auto& fish : come("bait-crab")) EXPECT_TRUE(fish->canBeCaughtByPot) << fish->id;
    EXPECT_TRUE(come("cod").empty());
    EXPECT_TRUE(come("bait-ab").empty());
    // Two conditions guard this bait: the record must allow aberrations, and a parent fish must
    // have been caught. One cod in the counter is enough to let its child cod-ab-1 come.
    Record().SetCanCatchAberrations(true);
    EXPECT_TRUE(come("bait-ab").empty()) << "nobody has caught their parents";
    Record().IncrementCaughtCounterById("cod");
    ASSERT_EQ(come("bait-ab").size(), 1u);
    EXPECT_EQ(come("bait-ab").front()->id, "cod-ab-1");

    const auto panel = engine::Scenes::FindFirst<ActiveAbilityInfoPanel>(true);
    panel->RefreshUI(items.GetItemDataById<SpatialItemData>("bait"), ability->AbilityData);
    // One number is scripted before the panel is updated. If the update drew from chance, it would
    // take this number and the check after it would get another.
    engine::Random::Script({0.123f});
    panel->UpdateCatchableSpecies();
    EXPECT_EQ(engine::Random::Value(), 0.123f) << "looking leaves chance alone";

    skipper.Use("Bait");
    EXPECT_EQ(skipper.Owned("bait"), 0);
    int balls = 0;
    for (const auto& spot : engine::Scenes::FindAll<HarvestPOI>(true)) {
        if (!spot->IsBaitPOI()) continue;
        ++balls;
        EXPECT_GE(spot->Stock(), Config().numFishInBaitBallMin);
        // The lower bound may be reached, the upper one may not.
        EXPECT_LT(spot->Stock(), Config().numFishInBaitBallMax);
    }
    EXPECT_EQ(balls, 1);
}

TEST(Abilities, TheBoatJumpsHomeUnharmed) {
    Skipper skipper;
    skipper.GoToSea({"ability.add teleport"});
    skipper("press W 5");
    skipper("frames 300");
    const float sanity = std::stof(skipper("get PlayerSanity.CurrentSanity"));
    skipper.Use("Teleport", "2.2");
    // This check falls into the jump, while nothing may harm the boat. After 200 more frames the
    // protection must be over, or the boat would keep it while sailing on.
    skipper("frames 130");
    EXPECT_TRUE(Game().Player->IsImmuneModeEnabled);
    skipper("frames 200");
    EXPECT_FALSE(Game().Player->IsImmuneModeEnabled);
    const engine::Vector3 place = Game().Player->Position();
    EXPECT_NEAR(place.x, 40, 2);
    EXPECT_NEAR(place.z, -95, 2);
    // The jump spares the boat but costs sanity, here more than 0.3.
    EXPECT_LT(std::stof(skipper("get PlayerSanity.CurrentSanity")), sanity - 0.3f);
}

TEST(Abilities, AHullComesInItsOwnColoursUntilThePlayerHasChosen) {
    Captain captain;
    captain.BeginOrGoOn();
    captain("console upgrade.add tier-2-hull");
    // The new hull sets colour 1 by itself. After the player has picked 6, the next hull must
    // leave that choice alone.
    EXPECT_EQ(Record().HullColorIndex(), 1);
    captain("console boat.color 1 6");
    captain("console upgrade.add tier-3-hull");
    EXPECT_EQ(Record().HullColorIndex(), 6);
}

// GoogleTest puts the returned name into the test's name, so it must be unique and made of
// letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Device, AbilitiesBy, testing::Values(keyboard, controller, touch),
                         [](const auto& one) { return std::string(one.param.name); });
