/*
 * Puts up the status display and the cover for passing time, changes the game's state underneath
 * and reads the result from texts, sprites and fill amounts. Some values are taken over through
 * events or in the next frame, so the tests raise the event or run frames before they look.
 */
#include "dangers/player_sanity.h"
#include "dangers/sanity_views.h"
#include "engine/animation/animator.h"
#include "engine/canvas/image.h"
#include "engine/console/console.h"
#include "engine/render/particle_system.h"
#include "items/item_instance.h"
#include "sea/time_controller.h"
#include "support/saloon.h"
#include "ui/basic_button_wrapper.h"

using namespace murkwell;

TEST(Status, ShowsMoneyAndDamage) {
    Saloon saloon;
    auto& game = Game();
    // One notch is drawn for each point of the threshold. It is set before the display is put up,
    // which builds its notches from it.
    game.PlayerStats->DamageThreshold = 3;
    const auto status = saloon.Put("ui/status");
    Record().SetFunds(10);
    // 10 and 1224.5 make 1234.5, which is shown with a separator and two decimals.
    game.AddFunds(*Decimal::Parse("1224.5"));
    EXPECT_EQ(Saloon::TextOf(status, "Funds/Amount"), "$1,234.50");

    // Joins the names of the sprites in the order of the notches, with a space after each one, so
    // a single comparison covers number, order and state.
    const auto notches = [&] {
        std::string names;
        for (const auto& notch : status->FindChild("Hull")->GetAllInChildren<Image>()) {
            names += notch->GetSprite()->name + " ";
        }
        return names;
    };
    EXPECT_EQ(notches(), "notch_empty notch_empty notch_empty ");
    const auto damage = game.ItemManager->CreateItem<SpatialItemInstance>("dmg");
    Hold().AddObjectToGridData(damage, {1, 1, 0}, true);
    // The item is put into the grid's data directly, so the display is told of the change by hand.
    Events().TriggerOnPlayerDamageChanged();
    EXPECT_EQ(notches(), "notch_filled notch_empty notch_empty ");
}

TEST(Status, ShowsTheTimeAndTheStateOfMind) {
    Saloon saloon;
    Settings().clockStyle = 1;
    // The whole part counts the days gone by and the rest is the time of day: 2.75 is the third
    // day, at 0.75 * 24 = 18 hours.
    Record().SetTime(*Decimal::Parse("2.75"));
    const auto status = saloon.Put("ui/status");
    saloon.engine.RunFrames(20);
    EXPECT_EQ(Saloon::TextOf(status, "Clock/Text"), "Day 3 <mspace=13>18</mspace>:<mspace=13>00</mspace>");
    EXPECT_NEAR(status->FindChild("Clock/Dial")->transform->EulerAngles().z, 90, 0.1f);
    // A whole number is midnight and already belongs to the new day, so 3 is shown as the fourth
    // day at 00:00.
    Record().SetTime(3);
    saloon.engine.RunFrames(1);
    EXPECT_EQ(Saloon::TextOf(status, "Clock/Text"), "Day 4 <mspace=13>00</mspace>:<mspace=13>00</mspace>");

    const auto gauge = status->FindChild("Sanity");
    const auto sanity = SceneObject::Make("Mind")->Add<PlayerSanity>();
    gauge->Get<SanityUI>()->playerSanity = sanity;
    // Switched off so that it doesn't change the values set below by itself.
    sanity->SetEnabled(false);
    // ChangeSanity takes a difference and not a value, so the present one is subtracted to arrive
    // at 0.25.
    sanity->ChangeSanity(0.25f - sanity->CurrentSanity());
    // A falling state of mind has to bring out the swarm, while the gauge stays at 0.25.
    sanity->RateOfChange = -0.1f;
    saloon.engine.RunSeconds(1);
    EXPECT_NEAR(gauge->FindChild("Fill")->Get<Image>()->FillAmount(), 0.25f, 0.01f);
    EXPECT_GT(gauge->FindChild("Swarm")->Get<ParticleSystem>()->ParticleCount(), 5);
}

TEST(TimePassing, IsCoveredAndASleepCanBeEnded) {
    Saloon saloon;
    const auto screen = saloon.Put("ui/time_passing");
    const auto content = screen->FindChild("Content"), cancel = content->FindChild("Cancel");
    EXPECT_FALSE(content->IsActive());
    TimeController& clock = Clock();
    // The second passage is forced while the first still runs and has to replace it, including the
    // button: an installation can't be ended early, a sleep can.
    for (const auto& [mode, canEnd] : {std::pair{TimePassageMode::INSTALL, false}, {TimePassageMode::SLEEP, true}}) {
        clock.ForcefullyPassTime(8, "feedback.pass-time-rest", mode);
        saloon.engine.RunFrames(2);
        EXPECT_TRUE(content->IsActive());
        EXPECT_EQ(cancel->IsActive(), canEnd);
    }
    // The bar has to be half full after 5 seconds, counted from the start of the sleep and not of
    // the installation.
    saloon.engine.RunSeconds(5);
    EXPECT_NEAR(content->FindChild("Bar/Fill")->Get<Image>()->FillAmount(), 0.5f, 0.02f);
    // Ending the sleep has to take away the cover at once and also stop the clock behind it.
    cancel->Get<BasicButtonWrapper>()->OnClick.Raise();
    EXPECT_FALSE(content->IsActive());
    EXPECT_FALSE(clock.IsTimePassing());
}
