/*
 * Drives the running game with keys, pointer, touches and console commands, then checks the chart
 * window by what it shows and by what the record keeps. Navigator turns positions in the picture
 * back into world positions, so the tests can compare the crosshair and the markers with the boat
 * in metres. Inputs are followed by some frames, because the window reacts while frames run and an
 * early check would see the old state. Marks live in the record, which is why one test restarts
 * the game and counts them again.
 */
#include "windows/map_window.h"

#include <glm/geometric.hpp>

#include "abilities/spyglass_map_stamp.h"
#include "core/data_loader.h"
#include "core/game_config_data.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/assets/object_template.h"
#include "engine/cameras/camera.h"
#include "engine/render/screen.h"
#include "game/captain.h"
#include "ui/safe_area.h"
#include "windows/map_marker_data.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Reads the map and marks it.
class Navigator : public Captain {
public:
    // The kind of input is set before the game begins, so that it is already in force when
    // BeginOrGoOn runs.
    explicit Navigator(bool byTouch = false) {
        usesTouch = byTouch;
        BeginOrGoOn();
    }

    MapWindow& Map() { return *Game().Map; }
    Ref<SceneObject> Find(const std::string& path) { return Scenes::FindObject("/Map/Window/" + path, true); }
    Ref<SceneObject> OnChart(const std::string& name) { return Find("Chart/View/Contents/" + name); }

    // The place in the world over which a marker lies, judged by the picture.
    Vector2 PlaceOf(const SceneObject& marker) {
        // x and y hold one corner of the picture, z and w the opposite one. Marker and picture are
        // measured on the same screen, so zoom and shift cancel out.
        const Vector4 chart = RectTransform::Of(OnChart("Picture").Get())->AreaOnScreen();
        const Vector2 size(chart.z - chart.x, chart.w - chart.y);
        const Vector2 place = (Vector2(marker.transform->Position()) - Vector2(chart.x, chart.y)) / size;
        // The middle of the picture is the origin of the world. A marker a quarter of the way
        // across gives 0.25 - 0.5 = -0.25, a quarter of the world's width on the negative side.
        return (place - 0.5f) * Config().worldSize;
    }
    // Under the crosshair.
    Vector2 Middle() { return PlaceOf(*Find("Chart/View/Crosshair")); }

    // In the order in which they were set, without their places.
    std::vector<int> Stamps() {
        std::vector<int> types;
        for (const auto& stamp : *Record().mapStamps) types.push_back(stamp->stampType);
        return types;
    }
    // A failed ASSERT leaves this method alone; the test that called it runs on.
    void Open() {
        Press("M");
        ASSERT_TRUE(Map().isShowing);
    }
};

} // namespace

TEST(Map, ShowsTheBoatWhereItIsAndHowItHeadsAllOverTheWorld) {
    Navigator captain;
    // The expected sprites are 22.5 degrees apart and the nearest one counts: 40 / 22.5 = 1.8
    // gives 2, 200 / 22.5 = 8.9 gives 9, and 350 / 22.5 = 15.6 rounds to 16, which is 0 again. The
    // places off the middle lie about 890 from it, close to the rim of the chart.
    const std::tuple<Vector2, float, std::string> cases[] = {
        {{0, 0}, 10, "boat_0"},       {{-890, 0}, 40, "boat_2"},    {{630, 630}, 90, "boat_4"},
        {{-630, 630}, 200, "boat_9"}, {{630, -630}, 350, "boat_0"}, {{-630, -630}, 320, "boat_14"}};
    for (const auto& [place, heading, sprite] : cases) {
        SCOPED_TRACE(sprite);
        Transform& boat = *Game().Player->transform;
        // The second axis of the chart is the world's z, not its height.
        boat.SetPosition({place.x, 0, place.y});
        boat.SetEulerAngles({0, heading, 0});
        captain.Map().Show();
        const auto marker = captain.OnChart("Boat");
        EXPECT_LT(glm::distance(captain.PlaceOf(*marker), place), 1);
        EXPECT_LT(glm::distance(captain.Middle(), place), 1);
        EXPECT_EQ(marker->Get<Image>()->GetSprite()->name, sprite);
        // Closed again, so that the next case opens the window with the boat already at its new
        // place.
        captain.Map().Hide(WindowHideMode::CLOSE);
    }
}

TEST(Map, HasAMarkerForEachDock) {
    Navigator captain;
    for (const auto& dock : Scenes::FindAll<Dock>(true)) {
        const auto& markers = Game().DataLoader->allMapMarkers;
        EXPECT_TRUE(std::ranges::any_of(markers, [&](const auto& marker) {
            const Vector3 place = dock->Position();
            // Height is left out of the distance; a marker may lie almost 30 to the side of its
            // dock.
            return glm::distance(Vector2(marker->x, marker->z), Vector2(place.x, place.z)) < 30;
        })) << dock->dockData->id;
    }
}

TEST(Map, KeepsWhatThePlayerHasMarked) {
    Navigator captain;
    captain("console map.add-poi spot.wreck");
    captain("console marker.add relic2");
    captain.CastOff();
    captain.Press("Tab");
    captain.Use("/Screen/Cargo Panel/Tabs/Top Bar/Tabs/Cabin");
    const std::string button = "/Screen/Cargo Panel/Tabs/Panels/Cabin/Content/Map";
    EXPECT_EQ(captain("get " + button + "/News.active"), "true");
    captain.Use(button);
    captain("frames 30");
    // Two things were added by the console but one counts here, so the two stamps set below bring
    // the number to 3.
    EXPECT_EQ(captain.Map().NumberOfMarkers(), 1);
    EXPECT_EQ(captain("get " + button + "/News.active"), "false");

    captain.Press("F");
    EXPECT_THAT(captain.Stamps(), IsEmpty()) << "the first press only offers the stamps";
    // Half a second is 30 frames at 60 a second, so after 40 the key is up again and the chart has
    // come to rest elsewhere.
    captain("press D 0.5");
    captain("frames 40");
    captain.Press("E");
    // Taken just before the stamp is set, as the chart is moved again afterwards.
    const Vector2 place = captain.Middle();
    captain.Press("F");
    captain("press S 0.5");
    captain("frames 40");
    captain.Use("/Map/Window/Stamps/Stamps/Stamp");
    EXPECT_THAT(captain.Stamps(), ElementsAre(3, 0));
    // The crosshair has moved on since, so this shows that the first stamp keeps to its place in
    // the world.
    EXPECT_LT(glm::distance(place, Vector2(Record().mapStamps->at(0)->x, Record().mapStamps->at(0)->z)), 1);

    captain.Press("Escape");
    EXPECT_TRUE(captain.Map().isShowing) << "only the stamps are put away";
    captain.Press("Escape");
    EXPECT_FALSE(captain.Map().isShowing);

    // The record is read anew after this, so the counts below show that the marks outlast the
    // session.
    captain.SaveAndRestart();
    captain.Open();
    EXPECT_EQ(captain.Map().NumberOfMarkers(), 3);
    EXPECT_TRUE(captain.Map().HasCurrentlySelectedMarker()) << "the wreck lies near the harbour";
    // A short press takes away the selected marker and leaves the stamps. Held for 3.2 seconds,
    // which is 192 frames, the same key clears the stamps as well.
    captain.Press("R");
    EXPECT_THAT(Record().harvestPOIMapMarkers, IsEmpty());
    EXPECT_THAT(captain.Stamps(), ElementsAre(3, 0));
    captain("press R 3.2");
    captain("frames 200");
    EXPECT_THAT(captain.Stamps(), IsEmpty());
    EXPECT_FALSE(captain.Map().RemoveAllMarkersAction->Enabled());
    EXPECT_FALSE(captain.Map().RemoveMarkerAction->Enabled());
}

TEST(Map, MovesAndZoomsWithMouseAndController) {
    Navigator captain;
    captain.Open();
    const Vector2 start = captain.Middle();
    // The frames between these steps let the game see the pointer go down, move and rise as
    // separate events.
    captain("pointer 700 300 down");
    captain("frames 2");
    captain("pointer 600 330");
    captain("frames 3");
    captain("pointer 600 330 up");
    captain("frames 3");
    // Moved with the button up: if the chart still followed, the distance below would be wrong.
    captain("pointer 500 500");
    captain("frames 3");
    // Before any zoom 650 pixels show 1900 metres, about 2.92 each. The pointer went by (-100,
    // 30), so the middle goes the other way, by about (292, -88) metres.
    const float metresPerPixel = 1900 / 650.0f;
    EXPECT_LT(glm::distance(captain.Middle(), start + Vector2(100, -30) * metresPerPixel), 1);
    captain.Press("Escape");
    // Still held when the map opens. The map also has to forget the drag and start over the boat
    // again.
    captain("press W 1");
    captain.Open();
    captain("frames 30");
    EXPECT_LT(glm::distance(captain.Middle(), start), 1) << "a key that was held before doesn't move it";
    // W is held for 60 frames in all; these let it run out before the stick takes over.
    captain("frames 30");

    captain("press Pad.LeftStick.Right 0.5");
    captain("frames 40");
    EXPECT_GT(captain.Middle().x, start.x + 400);
    captain("press Pad.RightTrigger 0.5");
    captain("frames 40");
    EXPECT_GT(captain.Find("Chart/View/Contents")->transform->LocalScale().x, 2);
    captain("press Pad.LeftStick.Right 5");
    captain("frames 310");
    // The limit is a circle: 950, half of 1900, and 1 for rounding.
    EXPECT_LE(glm::length(captain.Middle()), 951) << "it stays on the chart";
    captain.Press("Pad.RightStick.Click");
    EXPECT_LT(glm::distance(captain.Middle(), start), 1);
}

TEST(Map, IsMarkedByFingersAlone) {
    Navigator captain(true);
    const std::string controls = "/Map Controls/Buttons/";
    const auto lookOfRemoveAll = [&] {
        return Scenes::FindObject(controls + "Remove All")->Get<Image>()->GetSprite()->name;
    };
    captain.Use(captain.TouchControl("Shortcuts/Map"));
    captain("frames 30");
    EXPECT_EQ(lookOfRemoveAll(), "button_off");
    captain.Use(controls + "Stamp");
    captain.Use("/Map/Window/Stamps for Fingers/Stamps/Stamp");
    EXPECT_THAT(captain.Stamps(), ElementsAre(0));
    EXPECT_EQ(lookOfRemoveAll(), "button");

    const Vector2 start = captain.Middle();
    // Finger 1 stays down from here until the end of the pinch.
    captain("touch 1 640 300 down");
    captain("frames 2");
    captain("touch 1 540 300");
    captain("frames 3");
    EXPECT_GT(captain.Middle().x, start.x + 250);
    // The crosshair is now more than 250 metres from the stamp, so there is nothing under it to
    // remove and the tap has to be refused.
    captain.game.Refusal("tap " + controls + "Remove");
    const float zoom = captain.Find("Chart/View/Contents")->transform->LocalScale().x;
    // The fingers start 100 pixels apart and end 150 apart, which makes the zoom 1.5 times what it
    // was.
    for (const char* finger : {"1 540 300", "2 640 300 down", "2 690 300", "2 690 300 up", "1 540 300 up"}) {
        captain(std::string("touch ") + finger);
        captain("frames 3");
    }
    EXPECT_NEAR(captain.Find("Chart/View/Contents")->transform->LocalScale().x, zoom * 1.5f, 0.01f);
    // The stamp was set over the boat, so going back there puts it under the crosshair and Remove
    // works.
    captain.Use(controls + "Find Boat");
    captain("frames 3");
    EXPECT_LT(glm::distance(captain.Middle(), start), 1);
    captain.Use(controls + "Remove");
    captain("frames 3");
    EXPECT_THAT(captain.Stamps(), IsEmpty());

    // The first Back leaves the map open, the second closes it.
    for (const bool isShowing : {true, false}) {
        captain.Use(captain.TouchControl("Popup/Back"));
        captain("frames 20");
        EXPECT_EQ(captain.Map().isShowing, isShowing);
    }
}

TEST(Map, KeepsItsButtonsAwayFromTheEdgeAndItsNotch) {
    Navigator captain(true);
    const auto buttons = Scenes::FindObject("/Map Controls/Buttons", true)->Get<SafeAreaPanel>();
    // At a width of 1280 the notch counts towards the 100 that are kept free: 100 - 44 = 56, and
    // 120 leaves 0, not -20. At 960 the full 100 is expected in spite of the notch.
    for (const auto& [width, notch, padding] :
         {std::tuple{1280, 0, 100}, {1280, 44, 56}, {1280, 120, 0}, {960, 44, 100}}) {
        Screen::width = width;
        Screen::covered.z = static_cast<float>(notch);
        captain.Map().Show();
        EXPECT_EQ(buttons->SafeAreaPadding.right, padding) << width << " " << notch;
        captain.Map().Hide(WindowHideMode::CLOSE);
    }
}

TEST(Map, TakesNoMoreMarksThanItMayAndBearsUnknownOnes) {
    Navigator captain;
    // The window has to open although these marks name nothing it knows.
    Record().mapStamps->push_back(MakeShared<SerializedMapStamp>(SerializedMapStamp{99, 0, 0}));
    Record().AddMapMarker("atlantis", false);
    Record().AddHarvestPOIMarker("spot.atlantis");
    Config().maxNumMapMarkers = 3;
    captain.Open();
    EXPECT_EQ(captain.Map().NumberOfMarkers(), 1);
    // The first press only offers the stamps, so two presses are left to set one. The record goes
    // from one stamp to two, and a single notice tells of the limit.
    for (int i = 0; i < 3; ++i) captain.Press("F");
    EXPECT_EQ(captain.Stamps().size(), 2u);
    EXPECT_EQ(captain.Find("Notice")->ChildCount(), 1u);
    captain("frames 260");
    EXPECT_EQ(captain.Find("Notice")->ChildCount(), 0u);
}

TEST(Map, ShowsItsStampsThroughTheSpyglassToo) {
    Navigator captain;
    // Made straight from its template, so no stamp in the record and no raised spyglass are
    // needed.
    const auto mark = Instantiate<SpyglassMapStamp>(Assets::Get<ObjectTemplate>("ui/map/spyglass_mark"),
                                                    Scenes::FindObject("/Screen"));
    const auto picture = mark->object->FindChild("Picture")->Get<Image>();
    const auto& rectangle = static_cast<const RectTransform&>(*mark->transform);
    const Transform& camera = *Camera::Main()->transform;
    const auto look = [&](const Vector3& way) {
        const Vector3 place = camera.Position() + way * 600.0f;
        mark->Init(picture->GetSprite(), {1, 1, 1, 1}, {0, place.x, place.z});
        captain("frames 40");
    };
    look(camera.Forward());
    EXPECT_TRUE(picture->IsEnabled());
    EXPECT_EQ(mark->object->Get<CanvasGroup>()->Alpha(), 1);
    EXPECT_NEAR(rectangle.LocalScale().x, 0.7f, 0.001f);
    // Forward plus right is 45 degrees to the side and 600 * 1.41 = 849 away. The mark is expected
    // to stay 300 from the middle and to fade, not to leave the view.
    look(camera.Forward() + camera.Right());
    EXPECT_NEAR(glm::length(rectangle.AnchoredPosition()), 300, 1);
    EXPECT_LT(mark->object->Get<CanvasGroup>()->Alpha(), 1);
    // A point behind a camera can still be projected onto the screen, so the picture itself has to
    // be off.
    look(-camera.Forward());
    EXPECT_FALSE(picture->IsEnabled());
}

TEST(Map, LeavesTheDockAsItWas) {
    Captain captain;
    captain.BeginOrGoOn();
    for (const char* pause : {"frames 2", "frames 100"}) { // before its buttons take clicks, and after
        SCOPED_TRACE(pause);
        captain.Visit("Fishmonger");
        captain("press Escape 0.1");
        captain("until 5 BoatActionsDestinationUI");
        captain(pause);
        captain("press M 0.1");
        captain("until 3 MapWindow.isShowing");
        captain("frames 30");
        captain("press Escape 0.1");
        // The dock is back when three things hold: its button takes clicks, the frame is active
        // and the name is fully opaque.
        captain("until 3 BoatActionsDestinationUI.undockDestinationButton.canBeClicked");
        captain("until 3 /Screen/Dock Screen/Destinations/Boat Actions/Frame.active");
        captain("until 3 /Screen/Dock Screen/Name.CanvasGroup.alpha = 1");
    }
}
