/*
 * Checks what a boat is offered at the points around it, and how it moors while the key is held.
 * Interaction puts the handlers on the player's boat and makes points as triggers around it;
 * Offered lets the engine run for a moment and then names the handlers that are active. Mooring
 * adds a pier with two berths and has it offered before a test begins. The key is pressed on the
 * fake device, so a press takes effect in the frames that run after it, and the tests have to run
 * some between pressing and looking.
 */
#include "boat/player.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/input/devices.h"
#include "engine/physics/collider.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvest_poi_handler.h"
#include "fishing/harvester.h"
#include "input/murkwell_input_manager.h"
#include "points/conversation_poi.h"
#include "points/dock_poi.h"
#include "points/dock_poi_handler.h"
#include "points/inspect_poi_handler.h"
#include "points/item_poi.h"
#include "points/item_poi_handler.h"
#include "points/player_poi_interaction.h"
#include "points/poi_manager.h"
#include "points/teleport_anchor_poi.h"
#include "points/teleport_anchor_poi_handler.h"
#include "support/harbour.h"

using namespace murkwell;

namespace {

// A boat that can do something at whatever is made where it lies.
class Interaction : public testing::Test {
protected:
    Interaction() {
        Game().POIManager = MakeShared<POIManager>();
        Input().SetActiveActionLayer(ActionLayer::BASE);
        harvest->harvester = boat->Add<Harvester>();
        docking->PlayerRef = Game().Player;
        // Narrow limits, so that a boat that counts as docked really lies in its berth: half a
        // unit and 5 degrees off at most.
        docking->dockProximityThreshold = 0.5f;
        docking->dockRotationThreshold = 5;
        interaction->dockingHandler = docking;
        interaction->harvestHandler = harvest;
        interaction->itemHandler = item;
        interaction->inspectHandler = inspect;
        interaction->teleportAnchorHandler = teleport;
    }
    // Nothing here moves the object, so points made one after the other overlap, and the boat is
    // within reach of all of them.
    template <class T>
    Ref<T> Make() {
        const auto object = SceneObject::Make(std::string(typeid(T).name()));
        const auto collider = object->Add<SphereCollider>();
        collider->isTrigger = true;
        collider->radius = 4;
        return object->Add<T>();
    }
    Ref<HarvestPOI> MakeSpot(const std::string& id, float stock) {
        const auto spot = Make<HarvestPOI>();
        const auto model = MakeShared<HarvestPOIDataModel>();
        model->id = id;
        model->startStock = stock;
        model->items = {harbour.Kind<FishItemData>("cod")};
        spot->poiCollider = spot->object->Get<Collider>();
        spot->harvestPOIData = model;
        // Handed over once its id, stock and items are set.
        spot->SetHarvestable(model);
        return spot;
    }
    Ref<TeleportAnchorPOI> MakeAnchor() {
        const auto anchor = Make<TeleportAnchorPOI>();
        // It is paired with itself, as a second anchor would be one more point within reach.
        anchor->PairedAnchor = anchor;
        return anchor;
    }
    std::string Offered() {
        harbour.engine.RunSeconds(0.1);
        // The names are strung together, so two handlers active at once give something like
        // "itemdock" and fail the comparison. The tests thereby also check that one handler at a
        // time is active.
        std::string offered;
        if (harvest->IsHandlerActive) offered += "harvest " + harvest->HarvestPOI->Harvestable()->GetId();
        if (item->IsHandlerActive) offered += "item";
        if (docking->IsHandlerActive) offered += "dock";
        if (inspect->IsHandlerActive) offered += "inspect";
        if (teleport->IsHandlerActive) offered += "teleport";
        return offered;
    }
    // The key stays down until this is called with false.
    void HoldKey(bool isDown) { engine::Devices::SetValue(engine::Devices::FindControl("F"), isDown ? 1 : 0); }

    // Comes first among the members, as those below ask Game() for the player while they are being
    // made.
    Harbour harbour;
    Ref<SceneObject> boat = Game().Player->object;
    Ref<HarvestPOIHandler> harvest = boat->Add<HarvestPOIHandler>();
    Ref<ItemPOIHandler> item = boat->Add<ItemPOIHandler>();
    Ref<DockPOIHandler> docking = boat->Add<DockPOIHandler>();
    Ref<InspectPOIHandler> inspect = boat->Add<InspectPOIHandler>();
    Ref<TeleportAnchorPOIHandler> teleport = boat->Add<TeleportAnchorPOIHandler>();
    Ref<PlayerPOIInteraction> interaction = boat->Add<PlayerPOIInteraction>();
};

class Mooring : public Interaction {
protected:
    Mooring() {
        Assets::Add("dock of the test", std::make_unique<DockData>());
        dock->dockData = Assets::Get<DockData>("dock of the test");
        dock->dockData->id = "pier";
        const auto place = Make<DockPOI>();
        place->dock = dock;
        slot->SetPosition({2, 0, 0});
        // The berth points to 160 degrees, and the other way along it is 340. For a boat that
        // heads for 0 the second is nearer, 20 degrees instead of 160.
        slot->SetEulerAngles({0, 160, 0});
        // The far berth has index 0 and the near one index 1, so a choice by order instead of
        // distance would show.
        place->dockSlots = {SceneObject::Make("Far")->transform, slot};
        place->dockSlots[0]->SetPosition({30, 0, 0});
        Game().SaveManager->allowSave = false;
        // Also lets the handler notice the pier, so that a test can press the key at once.
        EXPECT_EQ(Offered(), "dock");
    }
    bool IsDocked() { return Game().Player->IsDocked; }

    Ref<Dock> dock = SceneObject::Make("Pier")->Add<Dock>();
    Ref<Transform> slot = SceneObject::Make("Near")->transform;
};

} // namespace

TEST_F(Interaction, OffersWhatMattersMost) {
    EXPECT_EQ(Offered(), "");
    // The earlier points stay, so each new answer shows that the new kind goes before those
    // already there: harvest before item, item before dock, dock before inspect.
    Make<InspectPOI>();
    EXPECT_EQ(Offered(), "inspect");
    Make<DockPOI>();
    EXPECT_EQ(Offered(), "dock");
    Make<ItemPOI>();
    EXPECT_EQ(Offered(), "item");
    const auto reef = MakeSpot("reef", 3);
    MakeSpot("shoal", 3);
    EXPECT_EQ(Offered(), "harvest reef");
    const auto anchor = MakeAnchor();
    EXPECT_EQ(Offered(), "teleport");
    Destroy(anchor->object);
    // Takes the whole stock of 3, while the boat still lies at the reef.
    reef->AddStock(-3, true);
    EXPECT_EQ(Offered(), "harvest shoal") << "empty spots are left out";
    // From here on nothing is offered, neither the points that are still there nor a new one.
    Events().TriggerFinaleCutsceneStarted();
    MakeSpot("bank", 3);
    EXPECT_EQ(Offered(), "");
}

TEST_F(Interaction, HearsAPressWhileSomethingElseComesNear) {
    // The hold is filled until no cod fits. A press then leaves one notification and the find
    // stays where it is, so the same press can be tried in every round.
    const auto cod = harbour.Kind<FishItemData>("cod");
    while (Hold().FindSpaceAndAddObjectToGridData(cod.Get(), false)) continue;
    const auto find = Make<ItemPOI>();
    find->itemPOIData = MakeShared<ItemPOIDataModel>();
    find->itemPOIData->items = {cod};
    EXPECT_EQ(Offered(), "item");
    // The press comes 0 to 3 frames after the other point appears.
    for (int wait = 0; wait < 4; ++wait) { // it is noticed in one of these frames
        const auto other = Make<InspectPOI>();
        harbour.engine.RunFrames(wait);
        HoldKey(true);
        // The key is down for a single frame, so a press that is missed in it is not made up for
        // later.
        harbour.engine.RunFrames(1);
        HoldKey(false);
        EXPECT_EQ(harbour.TakeNotifications().size(), 1u) << "there is no room, " << wait;
        Destroy(other->object);
        EXPECT_EQ(Offered(), "item");
    }
}

TEST_F(Mooring, TakesUntilTheBoatLiesStraight) {
    HoldKey(true);
    harbour.engine.RunSeconds(0.6);
    EXPECT_FALSE(IsDocked()) << "on its way";
    // A harvest spot goes before a dock when both are offered, yet it must not break off a mooring
    // under way.
    MakeSpot("reef", 3); // which it passes
    // The key is held all the while; the limit keeps a boat that never arrives from hanging the
    // test.
    for (int second = 0; second < 20 && !IsDocked(); ++second) harbour.engine.RunSeconds(1);
    ASSERT_TRUE(IsDocked());
    EXPECT_NEAR(boat->transform->Position().x, 2, 0.5f);
    // At 20 degrees off, the forward z is about 0.94; the other way round it would be about -0.94.
    EXPECT_GT(boat->transform->Forward().z, 0.9f) << "the way along the berth that was nearer";
    EXPECT_EQ(Record().dockSlotIndex, 1);
}

TEST_F(Mooring, EndsWithTheKeyAnOpenWindowOrTheBoat) {
    std::vector<bool> notices;
    Events().OnPlayerIsDockingToggled.Add(&harbour, [&](bool isDocking) { notices.push_back(isDocking); });
    HoldKey(true);
    // Being past the middle does not finish it: without the key the boat is let go.
    harbour.engine.RunSeconds(1.2); // more than half the way
    HoldKey(false);
    harbour.engine.RunSeconds(2);
    HoldKey(true);
    harbour.engine.RunFrames(3);
    Events().TriggerPopupWindowToggled(true);
    // Two starts and two ends: the first ended by letting go of the key, the second by the window.
    EXPECT_THAT(notices, testing::ElementsAre(true, false, true, false));

    // The key has to come up for some frames, or the next press would not count as a new one.
    HoldKey(false);
    harbour.engine.RunFrames(3);
    notices.clear();
    HoldKey(true);
    harbour.engine.RunFrames(3);
    Events().TriggerPlayerDeath();
    EXPECT_THAT(notices, testing::ElementsAre(true, false));
    EXPECT_FALSE(IsDocked());
}

TEST_F(Mooring, EndsWhenAQuestionTakesTheControls) {
    HoldKey(true);
    harbour.engine.RunFrames(3);
    ASSERT_TRUE(docking->isDockingInProgress);
    Input().SetActiveActionLayer(ActionLayer::SYSTEM);
    // No frame runs in between, so the change of layer itself has to end it.
    EXPECT_FALSE(docking->isDockingInProgress);
}

TEST_F(Mooring, NeedsAnotherPressAfterTheOneThatCastOff) {
    Game().Player->Dock(dock, 1, false);
    HoldKey(true);
    harbour.engine.RunFrames(3);
    // The key is still down from before, and the boat is back within reach of the pier. Without
    // the wait for a new press it would moor again at once.
    Game().Player->Undock();
    harbour.engine.RunFrames(3);
    ASSERT_FALSE(IsDocked());
    EXPECT_FALSE(docking->isDockingInProgress);
    HoldKey(false);
    harbour.engine.RunFrames(3);
    HoldKey(true);
    harbour.engine.RunFrames(3);
    EXPECT_TRUE(docking->isDockingInProgress);
}

TEST_F(Interaction, FindsEachPointByItsKindOnce) {
    const auto wreck = Make<ExplosivePOI>();
    const auto sign = Make<InspectPOI>();
    POIManager& points = *Game().POIManager;
    harbour.engine.RunFrames(2);
    // Comes after the points have had their frames. ElementsAre wants exactly one entry, so a
    // point that was entered twice would fail.
    points.OnGameLoaded();
    const auto anchor = MakeAnchor();
    EXPECT_THAT(points.GetExplosivePOIs(), testing::ElementsAre(wreck));
    EXPECT_THAT(points.GetConversationPOIs(), testing::ElementsAre(sign));
    EXPECT_THAT(points.GetTeleportAnchorPOIs(), testing::ElementsAre(anchor));
    // An anchor made after loading is in the list of its kind but not in this one.
    EXPECT_THAT(points.GetAllPOIs(), testing::UnorderedElementsAre(wreck, sign)) << "the anchor came later";
}
