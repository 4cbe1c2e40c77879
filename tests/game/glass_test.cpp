/*
 * Tests the spyglass, the photo camera and the figures that tell how the boat performs. Lookout
 * adds both abilities by console command and casts off; its Use then chooses one and presses the
 * key for it. From there tests turn the cameras or press keys, and read the screen, the record,
 * the time scale and the sound. Frames have to pass between an action and its check, since screens
 * and cameras follow only as the game runs.
 */
#include <glm/geometric.hpp>

#include "abilities/camera_ability.h"
#include "abilities/spyglass_ui.h"
#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "engine/audio/audio.h"
#include "engine/cameras/camera.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/math/rotations.h"
#include "engine/objects/time.h"
#include "engine/physics/collider.h"
#include "engine/services/gallery.h"
#include "engine/text/text.h"
#include "fishing/harvest_poi.h"
#include "game/captain.h"
#include "hold/grid_object.h"
#include "items/item_data.h"
#include "items/item_manager.h"
#include "sea/wave_controller.h"
#include "ui/player_stats_ui.h"
#include "windows/map_stamp_config.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Looks at things through glass.
class Lookout : public Captain {
public:
    Lookout() { PutToSea(); }
    // Kept apart from the constructor so that a test which has gone back to the menu can put to
    // sea again.
    void PutToSea() {
        BeginOrGoOn();
        for (const char* ability : {"spyglass", "camera"}) game(std::string("console ability.add ") + ability);
        CastOff();
    }

    // Takes the name of an ability and hides the inherited Use, which takes a control. Tests here
    // click on controls through game instead.
    void Use(const std::string& ability) {
        ChooseAbility(ability);
        game("press Mouse.Right 0.1");
        game("frames 40");
    }

    // The spyglass.
    Ref<VirtualCamera> Glass() { return CameraOf("Spyglass"); }
    static Ref<VirtualCamera> CameraOf(const std::string& ability) {
        return Scenes::FindObject("/Player/Boat/Abilities/" + ability + "/Camera", true)->Get<VirtualCamera>();
    }
    // Sets the camera's angles directly instead of moving the mouse, so the glass must already be
    // out.
    void LookAt(const Vector3& place) {
        const auto glass = Glass();
        const Vector3 angles = ToEuler(LookRotation(place - glass->Position()));
        const Vector3 ahead = Game().Player->transform->Forward();
        // The horizontal angle counts from the boat's heading. With the boat at 90 degrees and the
        // place at 120, it becomes 30. The heading is flattened first, so that a boat pitching on
        // the waves doesn't alter it.
        glass->horizontal.value = angles.y - ToEuler(LookRotation({ahead.x, 0, ahead.z})).y;
        glass->vertical.value = AngleTo(0, angles.x);
        game("frames 2");
    }
    // The answer keeps its quotation marks, so no focus at all reads as two marks and not as an
    // empty string.
    std::string Focused() { return game("get SpyglassUI.focusedHarvestPOIID"); }
    std::string TextAt(const std::string& path) { return Scenes::FindObject(path, true)->Get<Text>()->GetText(); }
    bool IsShown(const std::string& path) { return Scenes::FindObject(path, true)->IsActive(); }
    // Marks are switched on and off as children of one object, so only the active ones are
    // counted.
    int MarksShown() {
        int shown = 0;
        const auto marks = Scenes::FindObject("/Screen/Spyglass/Marks", true);
        for (const auto& mark : marks->Children()) shown += mark->IsActive();
        return shown;
    }
};

constexpr const char* card = "/Screen/Spyglass/Spot/Card/";

} // namespace

TEST(Spyglass, ShowsWhatIsCaughtAtTheSpotInTheMiddle) {
    Lookout lookout;
    lookout.Use("Spyglass");
    const auto channel = FindPinnedSpot("spot.channel");
    lookout.LookAt(channel->Position());
    EXPECT_EQ(lookout.Focused(), "\"spot.channel\"");
    EXPECT_EQ(lookout.TextAt(std::string(card) + "Name"), "Never caught");
    EXPECT_FALSE(lookout.IsShown(std::string(card) + "Pin"));
    // Aims 30 above the spot, which must lose the focus even though the spot is still in the same
    // direction.
    lookout.LookAt(channel->Position() + Vector3(0, 30, 0));
    EXPECT_EQ(lookout.Focused(), "\"\"");

    Record().IncrementCaughtCounterById(channel->Harvestable()->GetActiveFirstHarvestableItem()->id);
    // The spot was out of focus, so looking back at it brings the card up anew with the catch just
    // recorded.
    lookout.LookAt(channel->Position());
    EXPECT_NE(lookout.TextAt(std::string(card) + "Name"), "Never caught");

    // A rock stands in the way.
    const auto land = SceneObject::Make("Rock");
    // The rock lies halfway between the glass and the spot, on the layer for land, and is tall
    // enough not to be looked over.
    land->layer = Layers::Named("Land");
    land->transform->SetPosition((channel->Position() + lookout.Glass()->Position()) / 2.0f);
    land->Add<BoxCollider>()->size = {4, 20, 4};
    lookout("frames 5");
    EXPECT_EQ(lookout.Focused(), "\"\"");
}

TEST(Spyglass, ClosesByItsOwnKeyByTheWayBackAndForOtherScreens) {
    Lookout lookout;
    lookout.Use("Spyglass");
    lookout.Press("M");
    lookout.Press("X");
    // After another screen has come and gone, the panels that the glass hides must be back.
    for (const char* panel : {"/Screen/Ability Bar/Shown", "/Screen/Cargo Panel/Cargo Tab/Tab"})
        EXPECT_TRUE(lookout.IsShown(panel)) << panel;

    // Tab stands last because it leaves the ability bar hidden behind the cargo, and a further
    // round would have to begin from there.
    for (const char* key : {"Mouse.Right", "Escape", "Tab"}) {
        SCOPED_TRACE(key);
        lookout.Use("Spyglass");
        const auto west = FindPinnedSpot("spot.west-bank");
        lookout.LookAt(west->Position());
        EXPECT_EQ(lookout.Focused(), "\"spot.west-bank\"") << "also the second time";
        EXPECT_FALSE(lookout.IsShown("/Screen/Ability Bar/Shown"));
        lookout.Press(key);
        EXPECT_EQ(lookout("get SpyglassUI.IsSpyglassActive"), "false");
        // Escape must be used up by closing the glass and not go on to pause the game.
        EXPECT_FALSE(Game().IsPaused);
        EXPECT_EQ(lookout.IsShown("/Screen/Ability Bar/Shown"), std::string(key) != "Tab");
        EXPECT_FALSE(lookout.IsShown("/Screen/Spyglass/Spot"));
    }
}

TEST(Spyglass, TheAdvancedOneMarksSpotsOnTheMap) {
    Lookout lookout;
    lookout("console ability.add spyglass-advanced");
    Record().mapStamps->push_back(MakeShared<SerializedMapStamp>(SerializedMapStamp{1, 10, 20}));
    lookout.Use("Spyglass");
    EXPECT_EQ(lookout.MarksShown(), 1);
    const auto channel = FindPinnedSpot("spot.channel"), west = FindPinnedSpot("spot.west-bank");
    for (const auto& spot : {channel, west}) {
        lookout.LookAt(spot->Position());
        lookout.Press("Mouse.Left");
    }
    EXPECT_THAT(Record().harvestPOIMapMarkers, ElementsAre("spot.channel", "spot.west-bank"));
    // One stamp and two marked spots make three, less the spot now in the middle, which leaves
    // two.
    EXPECT_EQ(lookout.MarksShown(), 2) << "not where the spot itself is shown";
    lookout.LookAt(channel->Position());
    EXPECT_EQ(lookout.MarksShown(), 2);
    // A click on a spot that is already marked takes its mark away.
    lookout.Press("Mouse.Left");
    EXPECT_THAT(Record().harvestPOIMapMarkers, ElementsAre("spot.west-bank"));

    const int most = Config().maxNumMapMarkers;
    // Stamps and marked spots share one limit. If it were 20, then 19 stamps and the west bank
    // would fill it, and the click on the channel must add nothing.
    Record().mapStamps->resize(most - 1, Record().mapStamps->front());
    lookout.Press("Mouse.Left");
    EXPECT_THAT(Record().harvestPOIMapMarkers, ElementsAre("spot.west-bank"));
}

TEST(PhotoCamera, StopsTheGameWhileItIsOut) {
    Lookout lookout;
    lookout.Use("Camera");
    EXPECT_EQ(Time::scale, 0);
    EXPECT_TRUE(Audio::isListenerPaused);
    lookout("pointer 1205 561 click"); // where the cargo's tab was; open, it would take the controls
    const auto camera = Lookout::CameraOf("Photo Camera");
    // These presses drive the camera against its limits while the time scale is 0, so it has to
    // move without the game's time. It must stop 10 away from its start and zoom no further than a
    // field of view of 12.
    lookout("press S 5");
    lookout("press Q 5");
    lookout("press UpArrow 5");
    lookout("press Pad.RightStick.Right 0.3");
    lookout("frames 300");
    EXPECT_NEAR(glm::length(camera->transform->LocalPosition()), 10, 0.01f);
    EXPECT_EQ(camera->lens.fieldOfView, 12);
    EXPECT_GT(camera->horizontal.value, 10);
    lookout("press E 9");
    lookout("frames 540");
    // Lowered for long enough, the camera comes to rest at a height of 2 and doesn't go under.
    EXPECT_NEAR(camera->Position().y, 2, 0.01f);

    lookout.Press("Pad.Start"); // opens the settings
    EXPECT_TRUE(Game().IsPaused);
    EXPECT_EQ(lookout("get CameraAbility.isActive"), "false");
    // The camera has ended, but time and sound must stay stopped, because the settings hold them
    // now.
    EXPECT_EQ(Time::scale, 0);
    EXPECT_TRUE(Audio::isListenerPaused);
    lookout.Press("Pad.Start");
    lookout.Use("Camera");
    lookout.Press("Escape");
    EXPECT_FALSE(Game().IsPaused);
    EXPECT_EQ(Time::scale, 1);
    EXPECT_FALSE(Audio::isListenerPaused);
}

TEST(PhotoCamera, HasItsLinesInEachGame) {
    Lookout lookout;
    const std::string icon = "get " + Lookout::TouchControl("Photo/Overlay/Icon") + ".Image.sprite";
    lookout.Use("Camera");
    const std::string iconOfLines = lookout(icon);
    lookout.Press("T");
    // T changes the lines, and the icon's sprite tells which are chosen. The next game must begin
    // with the first ones again, whatever was chosen before.
    EXPECT_NE(lookout(icon), iconOfLines);
    lookout("console player.die");
    EXPECT_EQ(Time::scale, 1) << "one sees the boat sink";
    lookout.game.Click("'Return to menu'");
    lookout.PutToSea();
    lookout.Use("Camera");
    EXPECT_EQ(lookout(icon), iconOfLines);
}

TEST(PhotoCamera, StaysAboveHighWaves) {
    Lookout lookout;
    lookout.GoTo(-60, -260);
    lookout.Use("Camera");
    const auto camera = Lookout::CameraOf("Photo Camera");
    lookout("press E");
    float highest = 0;
    // Which sign raises the water at the camera isn't known beforehand, so both are tried and the
    // higher level is kept.
    for (const std::string steepness : {"2", "-2"}) { // whether a crest or a trough lies there
        lookout("console wave.steep " + steepness);
        lookout("frames 200");
        const float water = Game().WaveController->HeightAt(camera->Position());
        EXPECT_GT(camera->Position().y, water);
        highest = std::max(highest, water);
    }
    // Without this the test could pass on calm water: at a level of 1.5 the camera's lowest height
    // of 2 is enough, and nothing would show that it follows the waves.
    EXPECT_GT(highest, 2) << "above its floor";
}

TEST(PhotoCamera, EndsADockingAttempt) {
    Lookout lookout;
    // Chosen beforehand, so that one press of the mouse brings the camera out in the middle of
    // docking.
    lookout.ChooseAbility("Camera");
    lookout("until 9 'Hold till docked'");
    lookout("press F 1.2");
    lookout("frames 20");
    EXPECT_EQ(lookout("get PlayerController.IsAutoMoving"), "true");
    lookout("press Mouse.Right 0.1");
    lookout("frames 90"); // the key is up again
    EXPECT_EQ(lookout("get CameraAbility.isActive"), "true");
    EXPECT_EQ(lookout("get PlayerController.IsAutoMoving"), "false");
    lookout.Press("Escape");
    // Once the camera is away the boat must answer the helm again and not take up the docking
    // where it left off.
    lookout("press W 2");
    lookout("frames 60");
    EXPECT_EQ(lookout("get Player.IsDocked"), "false");
    EXPECT_EQ(lookout("get PlayerController.IsMoving"), "true");
}

TEST(PhotoCamera, TakesThePictureWithoutTheScreensAndSaysWhenItIsLost) {
    Lookout lookout;
    const TemporaryFolder pictures;
    // The folder and the permission are static and outlive the test, so both are put back further
    // down.
    Gallery::folder = pictures.path;
    lookout.Use("Camera");
    // A small window of known width, against which the width of the saved picture is checked.
    lookout("resize 320 240");
    lookout("press F 0.05");
    lookout("frames 8");
    EXPECT_EQ(Game().UI->photoModeCanvasGroup->object->Parent()->Get<CanvasGroup>()->Alpha(), 0);
    lookout("press F 0.05"); // too early for another one
    lookout("frames 40");
    EXPECT_EQ(Game().UI->gameCanvasGroup->Alpha(), 0) << "the game's screens stay away";
    std::vector<std::filesystem::path> files;
    for (const auto& file : std::filesystem::directory_iterator(pictures.path / "MURKWELL")) files.push_back(file);
    // A single file shows that the second press, made while the first picture was being taken, had
    // no effect.
    ASSERT_EQ(files.size(), 1u);
    const std::string bytes = *ReadFile(files.front());
    Texture picture;
    ASSERT_TRUE(ReadPicture({bytes.begin(), bytes.end()}, picture));
    EXPECT_EQ(picture.width, 320);

    Gallery::permission = GalleryPermission::DENIED;
    lookout("press F 0.05");
    lookout("frames 40");
    Gallery::permission = GalleryPermission::GRANTED;
    Gallery::folder.clear();
    // A refused picture must still end the taking, or no other could follow. The message is looked
    // for only after the camera is put away.
    EXPECT_EQ(lookout("get CameraAbility.isTakingPhoto"), "false");
    lookout.Press("Escape");
    lookout("until 2 'The picture could not be saved'");
}

TEST(BoatFigures, TellWhatTheHeldPieceWouldChange) {
    Lookout lookout;
    lookout.Press("Tab");
    const auto figures = Scenes::FindFirst<PlayerStatsUI>();
    PlayerStats& stats = *Game().PlayerStats;
    stats.EquipmentMovementSpeedModifier = 1.25f;
    stats.EquipmentFishingSpeedModifier = 1.125f;
    stats.LightLumens = 1500;
    // The values were written straight into the stats, which tells the screen nothing, so it is
    // refreshed by hand.
    figures->RefreshUI();
    EXPECT_EQ(figures->_BoatSpeed, "1.3 kn");
    EXPECT_EQ(figures->_FishingSpeed, "112%");
    EXPECT_EQ(figures->_LightPower, "1,500 lm");
    EXPECT_EQ(figures->_BoatSpeedProjectedChange, "");

    GridManager& grids = Grids();
    const auto engine = Items().GetItemDataById<EngineItemData>("engine2");
    const auto held =
        grids.AddItemOfTypeToCursor(Items().CreateItem<SpatialItemInstance>("engine2"), GridObjectState::IN_INVENTORY);
    ASSERT_TRUE(held);
    // At 1 this doubles the engine's bonus, as the expected text shows: a bonus of 3 reads as +6
    // kn.
    stats.ResearchedMovementSpeedModifier = 1;
    Events().TriggerCanInstallHoveredItemChanged(true, true);
    const std::string change = std::to_string(static_cast<int>(2 * engine->speedBonus));
    EXPECT_THAT(figures->_BoatSpeedProjectedChange, HasSubstr(">+" + change + " kn<"));
    // The first value says whether the piece can be installed there, the second whether the cells
    // are sound. Only both together give a projected change.
    Events().TriggerCanInstallHoveredItemChanged(true, false);
    EXPECT_EQ(figures->_BoatSpeedProjectedChange, "") << "on damaged cells it does nothing";

    // Moves the held engine over a rod; with several matching cells the last one counts. The rod
    // would have to make way, so fishing speed goes down.
    for (const auto& cell : lookout.HoldView()->object->GetAllInChildren<GridCell>(true)) {
        if (cell->occupyingObject && cell->occupyingObject->ItemData()->itemSubtype == ItemSubtype::ROD) {
            held->transform->SetPosition(cell->transform->Position());
        }
    }
    Events().TriggerCanInstallHoveredItemChanged(true, true);
    EXPECT_THAT(figures->_FishingSpeedProjectedChange, HasSubstr(">-"));
    Events().TriggerCanInstallHoveredItemChanged(false, true);
    EXPECT_EQ(figures->_FishingSpeedProjectedChange, "");
}
