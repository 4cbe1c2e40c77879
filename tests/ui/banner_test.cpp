/*
 * Marks items as seen and checks which banners follow, when and where. See plays the part of a
 * catch, and Title gives the text on show or an empty one, so a test can step through the queue by
 * letting seconds pass.
 */
#include "boat/player.h"
#include "items/item_instance.h"
#include "support/saloon.h"
#include "ui/banner_ui.h"

using namespace murkwell;

namespace {

class Banners : public testing::Test {
protected:
    Banners() {
        const auto boat = SceneObject::Make("Boat");
        boat->SetActive(false);
        // The player has to be known to Game() before the shell with the banner is put up.
        Game().Player = boat->Add<Player>();
        banner = saloon.Put("ui/shell")->FindChild("Banner");
    }

    void See(const char* id) {
        const auto item = Items().CreateItem<SpatialItemInstance>(id);
        if (const auto fish = item.As<FishItemInstance>()) fish->size = 0.5f; // no trophy
        Items().SetItemSeen(item);
    }
    std::string Title() const { return banner->Get<BannerUI>()->isShowing ? Saloon::TextOf(banner, "Box/Title") : ""; }

    Saloon saloon;
    Ref<SceneObject> banner;
};

} // namespace

TEST_F(Banners, AnnounceNewSpeciesOneAfterTheOther) {
    // The second cod is no new species and scrap is no fish, so two banners follow and then none.
    for (const char* id : {"cod", "cod", "eel", "scrap"}) See(id);
    EXPECT_EQ(Record().LastUnseenCaughtSpecies(), "eel");
    // Banners have to go on while the game's time stands still.
    Time::scale = 0;
    for (const char* expected : {"Cod", "Lantern Eel", ""}) {
        EXPECT_EQ(Title(), expected);
        // A banner is still there after 4.9 seconds, and by 5.7 the next one has taken its place.
        saloon.engine.RunSeconds(4.9);
        EXPECT_EQ(Title(), expected);
        saloon.engine.RunSeconds(0.8);
    }
}

TEST_F(Banners, StayWhereTheyBeganWhateverOpens) {
    const auto y = [&] { return static_cast<RectTransform&>(*banner->transform).AnchoredPosition().y; };
    // The two rooms differ in y, so the height alone tells which of them a banner went by: -10 for
    // the view, -90 for a window.
    Screens().newsPlaces = {{NewsRoom::VIEW, {.banner = {0, -10}}}, {NewsRoom::WINDOW, {.banner = {0, -90}}}};
    for (const char* id : {"cod", "eel"}) See(id);
    Screens().showingWindowTypes = {UIWindowType::MAP};
    // The window opens while the cod's banner shows. That one stays at -10, and the eel's, which
    // begins later, takes the window's place.
    Events().TriggerGameWindowToggled(true);
    EXPECT_EQ(y(), -10);
    saloon.engine.RunSeconds(6);
    EXPECT_EQ(Title(), "Lantern Eel");
    EXPECT_EQ(y(), -90);
}
