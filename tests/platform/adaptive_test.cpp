/*
 * Drives the scalers that trade picture quality for speed, and checks the profile that sets them
 * up for a device. The first test sets levels by hand through a provided device and reads the
 * quality settings that result. The second pretends to different hardware, then builds the manager
 * and looks at what it did to the scalers.
 */
#include "engine/assets/asset.h"
#include "engine/render/quality.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/application.h"
#include "engine/services/hardware.h"
#include "input/helm.h"
#include "platform/adpf_profile_manager.h"

using namespace murkwell;

namespace {

// The name must belong to an existing scaler, as the search result is dereferenced at once. The
// reference is to the scaler itself, not to an entry of the local list.
AdaptiveScaler& Scaler(const std::string& name) {
    const auto all = AdaptivePerformance::Instance()->AllScalers();
    return **std::ranges::find(all, name, [](const AdaptiveScaler* scaler) { return scaler->name; });
}

} // namespace

TEST(AdaptiveScalers, ChangeThePictureLevelByLevel) {
    Helm helm;
    helm.settings->bloom = 0;
    auto& device = AdaptivePerformance::Provide();
    auto& detail = Scaler("Custom Adaptive LOD");
    device.SetLevel(detail, 3);
    EXPECT_NEAR(Quality::detailBias, 0.8f, 0.001f);
    device.SetLevel(Scaler("Adaptive Bloom"), 1);
    EXPECT_EQ(helm.settings->bloom, 1);

    auto& frameRate = Scaler("Custom Adaptive Framerate");
    Application::targetFrameRate = 60;
    EXPECT_EQ(frameRate.maxLevel, 6) << "from 60 to 30 frames a second";
    // Six levels for the 30 frames between 60 and 30 make steps of 5, so the first level gives 55.
    device.SetLevel(frameRate, 1);
    EXPECT_EQ(Application::targetFrameRate, 55);
    device.action = AdaptivePerformance::Action::LOWER_QUALITY_FAST;
    device.SetLevel(frameRate, 6);
    EXPECT_EQ(Application::targetFrameRate, 35) << "no lower than its bound";

    // Stopping has to undo what the scalers did: the detail returns to 1 and the bloom to the 0
    // set at the start.
    device.Stop();
    EXPECT_EQ(Quality::detailBias, 1);
    EXPECT_EQ(helm.settings->bloom, 0) << "the player's own choice";
}

TEST(AdaptiveProfile, SuitsTheDevice) {
    AddGameTypes();
    TestEngine engine("../../content");
    const auto profile = Assets::Get<AdpfDeviceScalerProfileScalerScriptableObject>("adaptive_profile");
    EXPECT_THROW(AdpfProfileManager{profile}, std::invalid_argument) << "there is no service";
    // One megahertz decides between HIGH and MEDIUM on eight processors. A speed of 0 gives MEDIUM
    // and not LOW, although no figure is lower.
    const std::tuple<int, int, DEVICE_QUALITY> cases[] = {{8, 3000, DEVICE_QUALITY::HIGH},
                                                          {8, 2999, DEVICE_QUALITY::MEDIUM},
                                                          {4, 2000, DEVICE_QUALITY::LOW},
                                                          {8, 0, DEVICE_QUALITY::MEDIUM}};
    for (const auto& [processors, megahertz, quality] : cases) {
        Hardware::Here().processorCount = processors;
        Hardware::Here().processorMegahertz = megahertz;
        EXPECT_EQ(profile->GetDeviceQuality(), quality) << processors << " * " << megahertz;
    }

    AdaptivePerformance::Provide(false);
    // Leaves the profile with a scaler name it can't match; the manager must still set up the
    // others.
    Scaler("Adaptive Bloom").name = "Nobody knows it";
    const AdpfProfileManager manager(profile);
    EXPECT_TRUE(Scaler("Adaptive RenderScale").isEnabled);
    EXPECT_EQ(Scaler("Adaptive RenderScale").minBound, 0.5f);
    EXPECT_FALSE(Scaler("Adaptive Reflections").isEnabled);
    EXPECT_EQ(AdpfProfileManager::GetScalerType("Adaptive View Distance"), SCALER_TYPE::View_Distance);
    EXPECT_EQ(AdpfProfileManager::GetScalerType("Adaptive Variable Refresh Rate"), SCALER_TYPE::VarialbeRefreshRate);
}
