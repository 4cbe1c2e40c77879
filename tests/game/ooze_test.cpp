/*
 * Tests the ooze around the pump: how a net gathers it, how it is saved, how it looks, how it goes
 * and returns, and which creatures it brings. Siphoner sails a net through it, while Night is used
 * where only the sea and the hour matter. The patches, the manager's total and the save each hold
 * a part of the state, so the tests compare them with one another after changes and restarts.
 */
#include <glm/geometric.hpp>

#include "core/game_config_data.h"
#include "core/managers.h"
#include "engine/math/rotations.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/render_texture.h"
#include "game/captain.h"
#include "game/night.h"
#include "ooze/ooze_event.h"
#include "ooze/ooze_patch.h"
#include "ooze/ooze_patch_manager.h"

using namespace murkwell;
using testing::FloatNear;

namespace {

OozePatchManager& Ooze() { return *Game().OozePatchManager; }
// Numbers start at 1 here, but the manager's area indexes start at 0: its area 1 is Patch(2).
// Patches of later phases are inactive and are found as well.
OozePatch& Patch(int number) {
    return *Scenes::FindObject("/Pump Nine/Ooze/" + std::to_string(number), true)->Get<OozePatch>();
}

// Goes by the name of the creature's type, not by its class. The reference is empty if there is
// none.
Ref<OozeEvent> Find(const std::string& kind) {
    for (const auto& creature : Scenes::FindAll<OozeEvent>()) {
        if (creature->Type().name == kind) return creature;
    }
    return {};
}

// Drags a siphon through the ooze at the pump.
class Siphoner : public Captain {
public:
    Siphoner() {
        BeginOrGoOn();
        // The net can be used only with its upgrade and its item, so both are given along with the
        // first phase.
        for (const char* command : {"world.phase-vex 1", "upgrade.add tier-1-net-1", "item.add vex-net1"}) {
            game(std::string("console ") + command);
        }
    }
    int Canisters() { return static_cast<int>(Record().TrawlNet().spatialItems.size()); }
    void GoToOoze() {
        CastOff();
        // Set down at the western edge of the ooze, instead of sailing there from the harbour.
        Game().Player->transform->SetPosition({134, 0, -500});
        game("frames 60");
    }
    void BeginTrawling() {
        GoToOoze();
        ChooseAbility("Trawl");
        game("press Mouse.Right 0.1");
        game("frames 20");
    }
    // To one side and back, a little further each time.
    void CrossOoze(int times) {
        for (; times > 0; --times, ++lane) {
            const float z = -508 + 6 * static_cast<float>(lane % 5);
            SailTo(lane % 2 == 0 ? 200 : 136, z, 9);
        }
    }

    // Straight through its middle, from the west.
    void CrossHeart(float z) {
        Game().Player->transform->SetPosition({150, 0, z});
        Game().Player->transform->SetEulerAngles({0, 90, 0});
        game("press W 7");
        // 420 frames are the 7 seconds for which the key is held.
        game("frames 420");
    }

private:
    int lane = 0;
};

} // namespace

TEST(Ooze, FillsACanisterOverANightAndARestart) {
    Siphoner captain;
    Config().oozeCollectionCoefficient = 0.1f; // not full within an evening
    captain.BeginTrawling();
    captain.CrossOoze(1);
    captain("console time.set 0.9");
    captain.CrossOoze(1);
    EXPECT_EQ(captain.Canisters(), 0);
    // Paused, so that nothing more is gathered between reading these numbers and saving them.
    captain.Pause();
    const float fill = Ooze().TotalOozeCollected();
    const float left = Patch(1).GetProportionFilled();
    EXPECT_GT(fill, 0);
    EXPECT_LT(left, 0.97f);

    captain.SaveAndRestart();
    EXPECT_EQ(Ooze().TotalOozeCollected(), fill);
    // The total must come back exactly, but the patch may differ by 0.03 from what it was.
    EXPECT_THAT(Patch(1).GetProportionFilled(), FloatNear(left, 0.03f));
    captain("console time.set 1.35");
    captain.GoToOoze(); // with the net still out
    captain.CrossOoze(6);
    EXPECT_GE(captain.Canisters(), 1);
    // Compared before the loop below adds more by hand.
    EXPECT_EQ(Record().GetIntVariable("canisters-caught", 0), captain.Canisters());
    // Tops the net up to five, the number at which the achievement is expected.
    for (int more = captain.Canisters(); more < 5; ++more) EXPECT_TRUE(Ooze().TryAddOozeCanister());
    EXPECT_TRUE(captain.HasEarned(MurkwellAchievementId::DLC_4_7));
}

TEST(Ooze, LooksAndCountsByOneMask) {
    Night night;
    night.game("console world.phase-vex 3");
    night.PutBoat({170, 0, -540}, 0);
    night.game("frames 2");
    // Phase 3 has three patches out, and the fourth stays hidden.
    EXPECT_TRUE(Patch(3).object->IsActive());
    EXPECT_FALSE(Patch(4).object->IsActive());

    const auto mask = Patch(1).oozeMeshRenderer->materials.front()->GetTexture("_RenderTexture");
    ASSERT_TRUE(mask);
    const Transform& place = *Patch(1).transform;
    for (const Vector3 point : {Vector3(0, 0, 0), Vector3(0.3f, 0, -0.1f), Vector3(-0.49f, 0, 0.49f)}) {
        // The mask lies mirrored in x: the point (0.3, -0.1) of the patch is read at (0.2, 0.4).
        // Red is 1 where there is no ooze, hence the subtraction.
        const float shown = 1 - mask->Sample({0.5f - point.x, 0.5f + point.z}).r;
        EXPECT_THAT(Ooze().SampleOozeAtPosition(place.ToWorld(point)), FloatNear(shown, 0.05f));
    }
    // Beyond the patches there is exactly none, not just little.
    EXPECT_EQ(Ooze().SampleOozeAtPosition({170, 0, -440}), 0);
    const auto fish = Scenes::FindObject("/Pump Nine/Fishing Spots/Black Water", true);
    EXPECT_GT(Ooze().SampleOozeAtPosition(fish->transform->Position()), 0) << "who fishes there gets dark splashes";
}

TEST(Ooze, GoesAndComesBack) {
    Night night;
    EXPECT_EQ(Ooze().RepopulateRandomAreaWithOoze(), -1) << "before anybody works there";
    night.game("console world.phase-vex 1");
    EXPECT_EQ(Patch(1).CollectOoze(), 0) << "nobody has looked at the mask yet";
    night.game("frames 2");

    Patch(1).SetProportionFilled(0.6f);
    Patch(1).InitialiseOoze(true);
    // Patch and save are given the same 0.6, so that the new phase finds one answer wherever it
    // looks.
    Record().SetOozePatchFillAmount("pump-1", 0.6f);
    night.game("console world.phase-vex 2");
    night.game("frames 2");
    EXPECT_FLOAT_EQ(Patch(1).GetProportionFilled(), 0.6f) << "a new phase leaves what is there";

    night.game("console ooze.clearall");
    night.game("frames 2");
    // -1 means no area at all, the same answer that the first line of this test expects.
    EXPECT_EQ(Ooze().GetAreaIndexWithOozePresent(), -1);
    EXPECT_TRUE(Ooze().GetAllActiveOozePatches().empty());
    EXPECT_EQ(Ooze().SampleOozeAtPosition(Patch(2).Position()), 0);
    // Area 1, counted from 0, which is the second patch; the sample below is taken there.
    EXPECT_EQ(Ooze().RepopulateRandomAreaWithOoze(), 1);
    night.game("frames 2");
    EXPECT_EQ(Ooze().GetAreaIndexWithOozePresent(), 1);
    EXPECT_GT(Ooze().SampleOozeAtPosition(Patch(2).Position()), 0);
}

TEST(Ooze, LittleOfItGoesByItselfAndThePatchFillsUpAgain) {
    Siphoner captain;
    captain("console ooze.set pump-1 0.14");
    captain.BeginTrawling();
    // Five passes 6 units apart, from -512 to -488, through a patch that has just 0.14 left.
    for (const float z : {-512, -506, -500, -494, -488}) captain.CrossHeart(z);
    // The rest fades out by itself, and the patch may not be found until it is filled again.
    captain("frames 150");
    EXPECT_EQ(Record().GetOozePatchFillAmount("pump-1"), 0);
    EXPECT_EQ(Ooze().TryGetOozePatchAtPosition(Patch(1).Position()), Ref<OozePatch>());
    EXPECT_EQ(Patch(1).oozeMeshRenderer->OwnMaterial()->GetFloat("_Opacity"), 0);

    EXPECT_EQ(Ooze().RepopulateRandomAreaWithOoze(), 0);
    captain("frames 150");
    EXPECT_EQ(Patch(1).oozeMeshRenderer->OwnMaterial()->GetFloat("_Opacity"), 1);
    EXPECT_GT(Ooze().SampleOozeAtPosition(Patch(1).Position()), 0);
}

TEST(Ooze, WaitsInTheNetUntilThereIsRoomForACanister) {
    Siphoner captain;
    for (int i = 0; i < 8; ++i) ASSERT_TRUE(Ooze().TryAddOozeCanister());
    Ooze().NotifyOozeGathered(11);
    EXPECT_EQ(captain.Canisters(), 8);
    // The net is full at eight, so the total stops at 1, one canister's worth, however much comes:
    // 11 leaves 1, not 11.
    EXPECT_EQ(Ooze().TotalOozeCollected(), 1);
    Record().TrawlNet().Clear(true);
    Ooze().NotifyOozeGathered(0.1f);
    EXPECT_EQ(captain.Canisters(), 1);
    // The 0.1 sets off the canister that was waiting, and the total starts again from 0.
    EXPECT_EQ(Ooze().TotalOozeCollected(), 0);
}

TEST(Ooze, HoldsTheBoatBack) {
    Night night;
    night.game("console world.phase-vex 1");
    const auto sail = [&](const Vector3& from) {
        night.PutBoat(from, 90);
        night.game("frames 60");
        night.game("press W 5");
        night.game("frames 300");
        return night.Boat().Position().x - from.x;
    };
    // Both runs start at the same x and last five seconds, one through the ooze and one to the
    // north of it. If the clear water gives 40 units, the ooze must give less than 30.
    EXPECT_LT(sail({142, 0, -500}), sail({142, 0, -430}) * 0.75f);
}

TEST(OozeCreatures, ComeWithThePhasesAndLeaveInTheEnd) {
    struct Case {
        const char* kind;
        int phase;
        float sanity;
        std::function<void(Night&)> act;
        // Whether it costs health. Tumour and eye harm nobody even if one waits; tentacle and
        // monster do unless they are banished, and the monster can also be outrun.
        bool harms;
    };
    const auto wait = [](Night&) {};
    const auto banish = [](Night& night) { night.Banish(); };
    const auto flee = [](Night& night) { // with the engine that one has by then
        night.game("console item.remove engine1");
        night.game("console item.add engine2");
        const Vector3 boat = night.Boat().Position();
        const Vector3 away = boat - Find("OozeMonster")->Position();
        // The same place, but with the bow turned away: the heading is that of the line from the
        // monster to the boat.
        night.PutBoat(boat, engine::HeadingOf(away));
        night.game("press W 30");
    };
    const Case cases[] = {
        {"OozeTumor", 1, 1, banish, false},     {"OozeTumor", 1, 1, wait, false},
        {"OozeEye", 2, 0.85f, banish, false},   {"OozeEye", 2, 0.85f, wait, false},
        {"OozeTentacle", 3, 0.7f, wait, true},  {"OozeTentacle", 3, 0.7f, banish, false},
        {"OozeMonster", 4, 0.55f, wait, true},  {"OozeMonster", 4, 0.55f, banish, false},
        {"OozeMonster", 4, 0.55f, flee, false},
    };
    for (const auto& [kind, phase, sanity, act, harms] : cases) {
        SCOPED_TRACE(kind);
        Night night;
        night.game("console world.phase-vex " + std::to_string(phase));
        night.PutBoat({170, 0, -500}, 0);
        night.game("console player.sanity " + std::to_string(sanity));
        night.game("until 90 " + std::string(kind));
        const Ref<OozeEvent> met = Find(kind);
        // Read when the creature is there but before the act, so that earlier losses don't count.
        const int health = Game().Player->RemainingHealth();
        act(night);
        // Up to two minutes, a second at a time, and no longer than it exists: the reference turns
        // false when it leaves.
        for (int second = 0; second < 120 && met; ++second) night.game("frames 60");
        EXPECT_FALSE(met);
        EXPECT_EQ(Game().Player->RemainingHealth() < health, harms);
    }
}

TEST(OozeCreatures, AreAnAchievementForWhoeverSeesTheHunterCloseAndUnharmed) {
    Night night;
    night.game("console world.phase-vex 4");
    night.PutBoat({170, 0, -500}, 0);
    night.game("console player.sanity 0.55");
    night.game("until 90 OozeMonster");
    const auto hunter = Find("OozeMonster");
    const auto distance = [&] { return glm::distance(hunter->Position(), night.Boat().Position()); };
    // Waits until it is within 22, for at most 300 times 6 frames, which is 30 seconds. The limit
    // of 25 below leaves it some room to move in the half second between.
    for (int tries = 0; tries < 300 && distance() > 22; ++tries) night.game("frames 6");
    night.game("frames 30"); // it looks for the boat now and then
    ASSERT_LT(distance(), 25);
    night.Banish();
    for (int second = 0; second < 60 && hunter; ++second) night.game("frames 60");
    EXPECT_FALSE(hunter);
    EXPECT_TRUE(night.HasEarned(MurkwellAchievementId::DLC_4_12));
}
