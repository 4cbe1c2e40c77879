/*
 * Checks that choices in the graphics settings arrive where they take effect: in Quality,
 * Application, DisplayRates and the cameras. Graphics::Choose writes the stored field and raises
 * the event, and a responder on a scene object reads the field and carries it on. The resolution
 * case needs no responder, as ResolutionHelper works straight from the sizes in Screen. Much here
 * is about choices beyond the end of a list, and about devices that lack something.
 */
#include "engine/console/console.h"
#include "engine/render/quality.h"
#include "engine/render/screen.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/application.h"
#include "engine/services/display_rates.h"
#include "input/helm.h"
#include "settings/camera_setting_responders.h"
#include "settings/display_utils.h"
#include "settings/frame_setting_responders.h"
#include "settings/graphics_setting_responders.h"
#include "settings/resolution_helper.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

class Graphics : public Helm {
public:
    // The responder gets an active object of its own. Where it needs a camera first, the cases
    // build it on an inactive object instead and switch that on once the field is filled.
    template <class Responder>
    Ref<Responder> Add() {
        return SceneObject::Make("Responder")->Add<Responder>();
    }
    // The field has to be written before the event, because the event names only the setting and
    // responders fetch the value themselves.
    void Choose(SettingType setting, int SettingsSaveData::*field, int choice) {
        (*settings).*field = choice;
        ApplicationEvents::Instance->TriggerSettingChanged(setting);
    }
};

} // namespace

TEST(GraphicsSettings, ReachTheRenderer) {
    Graphics graphics;
    graphics.Add<ShadowQualitySettingResponder>();
    // Choice 7 is past the known sizes and falls back to 1024, the size of choice 0.
    for (const auto& [choice, size] : {std::pair{0, 1024}, {1, 2048}, {2, 4096}, {7, 1024}}) {
        graphics.Choose(SettingType::SHADOW_QUALITY, &SettingsSaveData::shadowQuality, choice);
        EXPECT_EQ(Quality::shadowSize, size) << choice;
    }
    const auto camera = graphics.Add<FreeLookCamera>();
    camera->object->SetActive(false);
    camera->object->Add<CameraFarClipPlaneSettingResponder>()->playerCam = camera;
    camera->object->SetActive(true);
    // The distance is a float, so Choose, which takes int fields, can't be used. Zero and negative
    // distances give 5000, while 900 is taken as it is.
    for (const auto& [choice, distance] : {std::pair{0, 5000}, {-5, 5000}, {900, 900}}) {
        graphics.settings->cameraViewDistance = static_cast<float>(choice);
        ApplicationEvents::Instance->TriggerSettingChanged(SettingType::CAMERA_VIEW_DISTANCE);
        EXPECT_EQ(camera->lens.farClip, distance) << choice;
    }
    graphics.Add<RenderResolutionSettingResponder>()->renderResolutionOptions = {0.5f, 0.75f, 1};
    // The choice is an index held within the list: 9 takes the last scale, 1.0, and -1 the first,
    // 0.5.
    for (const auto& [choice, scale] : {std::pair{0, 0.5f}, {1, 0.75f}, {2, 1.0f}, {9, 1.0f}, {-1, 0.5f}}) {
        graphics.Choose(SettingType::RENDER_RESOLUTION, &SettingsSaveData::renderResolution, choice);
        EXPECT_EQ(Quality::renderScale, scale) << choice;
    }
}

TEST(GraphicsSettings, SmoothEdgesInTheWayThatSuitsTheDevice) {
    Graphics graphics;
    const auto object = SceneObject::Make("Camera");
    object->SetActive(false);
    const auto camera = object->Add<Camera>();
    object->Add<AntiAliasingSettingResponder>()->cameraData = camera;
    object->SetActive(true);
    // With OPENGL_ES_3 the camera smooths by SMAA and the sample count stays 1. Other devices
    // leave the camera's mode at NONE and use 2 samples instead.
    const std::tuple<GraphicsInterface, int, AntiAliasing, int> cases[] = {
        {GraphicsInterface::OPENGL_ES_3, 1, AntiAliasing::SMAA, 1},
        {GraphicsInterface::OPENGL_ES_3, 0, AntiAliasing::NONE, 1},
        {GraphicsInterface::OTHER, 1, AntiAliasing::NONE, 2},
        {GraphicsInterface::OTHER, 0, AntiAliasing::NONE, 1}};
    for (const auto& [device, choice, mode, samples] : cases) {
        // The interface must be set before the choice, since the event makes the responder decide
        // by it. Whether the camera allows multisampling follows the device alone, even when
        // smoothing is off.
        Quality::interface = device;
        graphics.Choose(SettingType::ANTI_ALIASING, &SettingsSaveData::antiAliasing, choice);
        EXPECT_EQ(camera->antiAliasing, mode);
        EXPECT_EQ(camera->allowsMultisampling, device == GraphicsInterface::OTHER);
        EXPECT_EQ(Quality::multisampleCount, samples);
    }
    Console::Run("aa.on 1 1 3");
    EXPECT_EQ(Quality::multisampleCount, 8);
    Console::Run("aa.on 1 0 9");
    EXPECT_EQ(camera->antiAliasing, AntiAliasing::SMAA);
    EXPECT_EQ(graphics.engine.TakeErrors().size(), 1u);
}

TEST(FrameRate, IsChosenFromWhatTheDisplayOffers) {
    Graphics graphics;
    // Without an answer from the display the options are 30 and 60, so the highest rate is 60.
    // Setting a rate must still reach the application.
    DisplayRates::fails = true;
    EXPECT_THAT(DisplayUtils::RefreshRateOptions(), ElementsAre(30, 60));
    EXPECT_EQ(DisplayUtils::GetMaxRefreshRate(), 60);
    DisplayUtils::SetFrameRate(30);
    EXPECT_EQ(Application::targetFrameRate, 30) << "also when the display doesn't answer";
    graphics.engine.TakeErrors();

    DisplayRates::fails = false;
    // The rates come unsorted, but the choices count upwards. Choice 0 is 30 although the screen
    // doesn't name it, 1 is 48 and 3 is 120; 99 lies past the end and gets the highest.
    Screen::refreshRates = {120, 48};
    graphics.Add<FrameRateSettingResponder>();
    for (const auto& [choice, rate] : {std::pair{0, 30}, {1, 48}, {3, 120}, {99, 120}}) {
        graphics.Choose(SettingType::FRAME_RATE, &SettingsSaveData::frameRate, choice);
        EXPECT_EQ(Application::targetFrameRate, rate);
        EXPECT_EQ(DisplayRates::asked, rate);
    }
    // A rate of -1 isn't passed on as it is: the display is asked for 0.
    DisplayUtils::SetFrameRate(-1);
    EXPECT_EQ(DisplayRates::asked, 0);
}

TEST(Resolutions, AreThoseThatSuitTheGame) {
    // 1280x800 (1.6) and 1920x1080 (1.78) stay, the first of them once though it is listed twice.
    // 1024x768 (1.33) is too narrow, and 1080x1920 stands upright.
    Screen::sizes = {{1024, 768}, {1280, 800}, {1280, 800}, {1080, 1920}, {1920, 1080}};
    EXPECT_THAT(ResolutionHelper::GetSupportedResolutionsDescending(),
                ElementsAre(IntVector2(1920, 1080), IntVector2(1280, 800)));
    Screen::sizes = {{1024, 768}};
    // With no size that suits, the answer is a zero vector and not an error, so callers have to
    // expect it.
    EXPECT_EQ(ResolutionHelper::GetBestSupportedResolution(), IntVector2(0));
    // The ratios are 1.33 and 1.4 for tablets, 1.6 and 1.78 for the rest, so the limit must lie
    // between 1.4 and 1.6.
    for (const auto& [size, isTablet] : {std::pair{IntVector2(2048, 1536), true},
                                         {IntVector2(1400, 1000), true},
                                         {IntVector2(2560, 1600), false},
                                         {IntVector2(1920, 1080), false}}) {
        Screen::width = size.x;
        Screen::height = size.y;
        EXPECT_EQ(ResolutionHelper::IsTabletAspectRatio(), isTablet) << size.x;
    }
}

TEST(AdaptivePerformanceSetting, GivesThePlayersChoicesBack) {
    Graphics graphics;
    std::vector<SettingType> news;
    // The setting is on before the responder exists. As it finds no service, it has to switch the
    // setting off and leave the frame rate at 30.
    graphics.settings->adaptivePerformance = 1;
    Application::targetFrameRate = 30;
    graphics.Add<AdaptivePerformanceSettingResponder>();
    graphics.Add<RenderResolutionSettingResponder>()->renderResolutionOptions = {1};
    EXPECT_EQ(graphics.settings->adaptivePerformance, 0) << "this device has no such service";
    EXPECT_EQ(Application::targetFrameRate, 30);

    const AdaptivePerformance& service = AdaptivePerformance::Provide(false);
    graphics.Choose(SettingType::ADAPTIVE_PERFORMANCE, &SettingsSaveData::adaptivePerformance, 1);
    EXPECT_TRUE(service.IsRunning());
    // Losing the focus and getting it back, with a frame after each, must not bring back the
    // player's rate of 30 while the service runs.
    for (const bool focused : {false, true}) {
        Application::SetFocused(focused);
        graphics.engine.RunFrames(1);
    }
    EXPECT_EQ(Application::targetFrameRate, 60) << "the service keeps its rate";
    // The only option is 1, so a responder that still answered this event would raise the scale
    // from 0.5.
    Quality::renderScale = 0.5f;
    ApplicationEvents::Instance->TriggerSettingChanged(SettingType::RENDER_RESOLUTION);
    EXPECT_EQ(Quality::renderScale, 0.5f) << "and how sharp it is";
    // Added this late, the listener counts only what switching off causes. Each of the two
    // settings must be announced once, which lets their responders apply the player's choices
    // again.
    ApplicationEvents::Instance->OnSettingChanged.Add(&graphics, [&](SettingType type) { news.push_back(type); });
    graphics.Choose(SettingType::ADAPTIVE_PERFORMANCE, &SettingsSaveData::adaptivePerformance, 0);
    EXPECT_FALSE(service.IsRunning());
    EXPECT_EQ(Quality::renderScale, 1);
    EXPECT_EQ(std::ranges::count(news, SettingType::RENDER_RESOLUTION), 1);
    EXPECT_EQ(std::ranges::count(news, SettingType::FRAME_RATE), 1);
}
