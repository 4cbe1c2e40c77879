/*
 * Checks how the item logic handler turns game events into lasting effects: abilities for gear and
 * bait, finished research, repairs and a placed anchor. The fixture puts the handler and its
 * neighbours on one object and wires them with assets. Tests then raise the same events the game
 * does and read the record, the hold or the notifications. Nothing calls the handler directly, so
 * it has to have run a frame before the first event.
 */
#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "boat/player.h"
#include "dangers/player_sanity.h"
#include "fishing/occasional_grid_panel.h"
#include "fishing/poi_manager.h"
#include "fishing/teleport_anchor_poi.h"
#include "items/item_logic_handler.h"
#include "sound/vibration_manager.h"
#include "start/auto_splitter_data.h"
#include "support/harbour.h"
#include "ui/ui_controller.h"
#include "upgrades/upgrade_data.h"

using namespace murkwell;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Adds to the harbour what the handler works with. The components are published through the shared
// game object, where tests find the player's sanity again.
class Chandler : public Harbour {
public:
    Ref<ItemLogicHandler> handler;

    Chandler() {
        const auto ability = [](const char* key) { return Assets::Get<AbilityData>(std::string("abilities/") + key); };
        const auto boat = SceneObject::Make("Crew");
        Game().VibrationManager = boat->Add<VibrationManager>();
        Game().UI->occasionalGridPanel = boat->Add<OccasionalGridPanel>();
        Game().Player->Sanity = boat->Add<PlayerSanity>();
        // Without this, the frames run by the tests could shift the sanity, and the exact value
        // expected after a repair would not hold.
        Game().Player->Sanity->SetEnabled(false); // time changes nothing
        boat->Add<PlayerAbilityManager>()->abilityDatas = {ability("trawl"), ability("pot"), ability("bait")};
        handler = boat->Add<ItemLogicHandler>();
        handler->baitItems = {Kind<SpatialItemData>("shell")};
        handler->trawlAbilityData = ability("trawl");
        handler->potAbilityData = ability("pot");
        handler->baitAbilityData = ability("bait");
        handler->netUnlockUpgradeData = Assets::Get<UpgradeData>("upgrades/rear_1");
        handler->netItemData = Kind<SpatialItemData>("net");
        handler->teleportAnchorItemData = Kind<SpatialItemData>("stone");
        handler->repairBoatItemData = Kind<SpatialItemData>("kit");
        handler->repairDurabilityItemData = Kind<SpatialItemData>("tools");
        handler->repairSanityItemData = Kind<SpatialItemData>("tea");
        handler->repairBoatVibrationData = handler->repairDurabilityVibrationData = handler->repairSanityVibrationData =
            Assets::Get<VibrationData>("shake");
        handler->teleportAnchorPOIPrefab = Assets::Get<ObjectTemplate>("props/anchor");
        // The handler has all its items, abilities and prefabs by the time this first frame runs.
        // Abilities gained during the setup are cleared afterwards, so a test sees just those its
        // own events bring.
        engine.RunFrames(1);
        Record().unlockedAbilities.clear();
    }

    // Sends the kind of item, not an instance from the hold, so a test need not stow the item
    // first. Two frames let the effect take place.
    void Use(const char* item) {
        Events().TriggerSpecialItemHandlerRequest(Kind<SpatialItemData>(item));
        engine.RunFrames(2);
    }
};

} // namespace

TEST(ItemLogic, OwnedGearAndSeenBaitBringAbilities) {
    Chandler game;
    GameEvents& events = Events();
    const auto make = [&](const char* id) { return Items().CreateItem<SpatialItemInstance>(id); };
    // Two events that must bring nothing: a net that is not the player's, and an engine that is
    // but has no ability tied to it.
    events.TriggerItemAddedEvent(make("net"), false);
    events.TriggerItemAddedEvent(make("engine"), true);
    EXPECT_THAT(Record().unlockedAbilities, IsEmpty());
    events.TriggerItemAddedEvent(make("net"), true);
    events.TriggerItemAddedEvent(make("pot"), true);
    // Bait needs no owner: being seen is enough. The expected list follows the order of these
    // three events.
    events.TriggerItemSeen(make("shell"));
    EXPECT_THAT(Record().unlockedAbilities, ElementsAre("trawl", "pot", "bait"));
}

TEST(ItemLogic, TheNetsUpgradeCompletesItsResearch) {
    Chandler game;
    // With points still to be spent, the net starts out unresearched. An unrelated upgrade has to
    // leave it so, and the right one completes it without any points being spent.
    game.handler->netItemData->researchPointsRequired = 3;
    Events().TriggerUpgradesChanged(Assets::Get<UpgradeData>("upgrades/hull_2"));
    EXPECT_FALSE(Record().GetIsItemResearched(*game.handler->netItemData));
    Events().TriggerUpgradesChanged(game.handler->netUnlockUpgradeData);
    EXPECT_TRUE(Record().GetIsItemResearched(*game.handler->netItemData));
}

TEST(ItemLogic, KitsActWhenTheyAreDiscarded) {
    Chandler game;
    // Hull damage, a worn pot and a low sanity are set up together, so each kit finds something to
    // mend and its result cannot be left over from the start.
    game.Put("dmg", 0, 2);
    const auto pot = game.Put("pot", 3, 1);
    pot->durability = 1;
    Record().SetSanity(0.2f);
    Game().Player->Sanity->ChangeSanity(-1);
    game.Use("kit");
    EXPECT_THAT(Hold().spatialUnderlayItems, IsEmpty());
    game.Use("tools");
    EXPECT_EQ(pot->durability, 8);
    game.Use("tea");
    EXPECT_EQ(Record().Sanity(), 1);
    // The shell has no effect of this kind, so there are three notifications for four items used.
    game.Use("shell");
    EXPECT_THAT(game.TakeNotifications(), ElementsAre("notification.hull-repaired", "notification.durability-repaired",
                                                      "notification.panic-repaired"));
}

TEST(ItemLogic, ADiscardedAnchorStaysWhereTheBoatWas) {
    Chandler game;
    Game().POIManager = MakeShared<POIManager>();
    // The boat is set one unit above the water line so that the height shows: the saved position
    // keeps x and z, but its y is 0.
    Game().Player->transform->SetPosition({4, 1, -7});
    game.Use("stone");
    const auto anchors = Scenes::FindAll<TeleportAnchorPOI>();
    ASSERT_EQ(anchors.size(), 1u);
    EXPECT_TRUE(anchors.front()->canBeRetrieved);
    // The record has to know of the anchor as well as the scene, where exactly one must stand.
    EXPECT_TRUE(Record().GetHasTeleportAnchor());
    EXPECT_EQ(Record().GetTeleportAnchorPosition(), Vector3(4, 0, -7));
    EXPECT_THAT(game.TakeNotifications(), ElementsAre("notification.teleport-anchor-placed"));
}
