/*
 * Visits the parts of the sea and checks that each harbour works, that the camera finds its view,
 * that fishing spots can be reached and that water differs in colour. The table of ports drives
 * the first test, in which one captain sails to them in turn with the same save. The others ask
 * the camera, the navigation and the shader values directly.
 */
#include "boat/player_camera.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/navigation/navigation.h"
#include "engine/render/material.h"
#include "fishing/harvest_poi.h"
#include "game/captain.h"
#include "sea/time_controller.h"

using namespace murkwell;

namespace {

struct Port {
    std::string dock;
    // Points on the water: the second number is z in the world, as height doesn't matter here.
    engine::Vector2 from, berth; // out at sea, and beside the jetty
    std::string fish;
    std::string greeting; // the talk that only strangers hear
};

const std::vector<Port> ports = {
    {"dock.cliffs", {280, 20}, {306, 100}, "wrasse", "Smith_FirstSight"},
    {"dock.sound", {-100, 280}, {-113, 366}, "aurora-jellyfish", "Doctor_FirstSight"},
    {"dock.knotwood", {-400, -50}, {-433, 28}, "mudskipper", "Soldier_FirstSight"},
    {"dock.smithies", {-290, -640}, {-323, -564}, "vent-goby", "Hermit_FirstSight"},
    {"dock.pump", {270, -690}, {256, -600}, "osteostracan", "Foreman_FirstSight"},
    {"dock.lorn-south", {482, 330}, {487, 440}, "icefish", "Walker_FirstSight"},
};

} // namespace

TEST(Regions, GreetTheFisherBuyTheCatchAndLetTheBoatLieOvernight) {
    Captain captain;
    captain.BeginOrGoOn();
    captain("console icebreaker 1");
    for (const Port& port : ports) {
        SCOPED_TRACE(port.dock);
        captain.CastOff();
        captain.MoorAt(port.from, port.berth);
        // At another dock or none, the clicks below would mean nothing, so the test stops.
        ASSERT_EQ(Game().Player->CurrentDock->dockData->id, port.dock);
        captain.Listen();
        EXPECT_TRUE(Record().visitedNodes.Contains(port.greeting));
        captain("until 5 'Cast off'.canBeClicked");

        captain("console item.add " + port.fish);
        // Read after the fish is given and before the sale, which must take the fish and raise the
        // funds.
        const Decimal funds = Record().Funds();
        captain.Visit("Market");
        captain("press F 1"); // sells all fish
        captain("frames 30");
        EXPECT_GT(Record().Funds(), funds);
        EXPECT_EQ(captain.Owned(port.fish), 0);
        captain("press Escape 0.1");
        captain("until 5 'Cast off'.canBeClicked");

        const float evening = Clock().TimeAndDay();
        captain.GoToBed();
        // First the start, then the end: a wait for the end alone would be over at once, before
        // time has begun to run.
        captain("until 5 TimeController.IsTimePassingForcefully");
        captain("until 30 TimeController.IsTimePassingForcefully = false");
        // More than a fifth of a day, nearly five hours, must have passed.
        EXPECT_GT(Clock().TimeAndDay(), evening + 0.2f);
    }
}

TEST(Regions, AreLeftWithAViewPastTheDock) {
    Captain captain;
    captain.BeginOrGoOn();
    for (const float side : {1, -1}) { // of the jetty
        captain.CastOff();
        // The berths lie 6 to either side of x = 5: at 11 for side 1 and at -1 for side -1.
        captain.MoorAt({5 + side * 6, -75}, {5 + side * 6, -62}, 4);
        captain.WaitForHarbour();
        // Read while the boat is still moored, as it has a current dock only then.
        const float jetty = Game().Player->CurrentDock->Position().x;
        captain.CastOff();
        captain("frames 600"); // the player reads what the keys do
        const float boat = Game().Player->Position().x, camera = Game().PlayerCamera->Position().x;
        EXPECT_GT((boat - jetty) * side, 0);
        // Times side, so that one check serves both: the camera must be over 4 units further out
        // from the jetty than the boat.
        EXPECT_GT((camera - boat) * side, 4);
        captain.SailHome();
    }
}

TEST(Regions, LeaveAWayOfWaterToEachSpot) {
    Captain captain;
    captain.BeginOrGoOn();
    const engine::Vector3 harbour(11, 0, -75);
    // Inactive spots are asked for too, so one that appears at other hours doesn't escape the
    // check. A path that ends short of its spot is not COMPLETE.
    for (const auto& spot : engine::Scenes::FindAll<HarvestPOI>(true)) {
        const auto way = engine::Navigation::FindPath(harbour, spot->Position());
        EXPECT_EQ(way.status, engine::PathStatus::COMPLETE) << spot->Harvestable()->GetId();
    }
}

TEST(Regions, HaveWaterOfTheirOwnColour) {
    Captain captain;
    captain.BeginOrGoOn();
    captain.CastOff();
    const auto deepWaterAt = [&](const std::string& spot) {
        captain("console tp " + spot);
        captain("frames 2");
        return engine::GlobalShaderValues().GetVector("_DeepColor");
    };
    // Each colour is copied when it is read, so the jump to the swamp doesn't change the one from
    // the bay.
    const engine::Vector4 bay = deepWaterAt("spot.jetty"), swamp = deepWaterAt("spot.roots");
    EXPECT_GT(bay.z, bay.y);     // blue
    EXPECT_GT(swamp.y, swamp.z); // green
}
