#include "start/title_screen_view.h"

#include <array>

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "sea/fog_controller.h"
#include "sea/time_proxy.h"
#include "sea/weather_controller.h"
#include "sea/weather_data.h"
#include "settings/title_theme_selector_dropdown.h"

namespace murkwell {

void TitleScreenView::OnCreated() {
    ApplicationEvents::Instance->OnSettingChanged.Add(this, &TitleScreenView::RefreshLayout);
}

void TitleScreenView::RefreshLayout() {
    CustomDebug::EditorLog("[TitleScreenView] RefreshLayout()");
    // The order is the meaning of the theme number: 0 is the base game, 2 is dlc2, 3 is all of
    // them.
    const std::array<std::pair<const char*, const TitleTheme*>, 4> themes{
        {{"SetNoDLC", &baseGame}, {"SetDLC1", &dlc1}, {"SetDLC2", &dlc2}, {"SetAllDLC", &alldlc}}};
    const int theme = ShownTitleTheme();
    if (theme == currentTitleTheme) return;
    // Remembered even when it is out of range: a 4 leaves the scenery as it was, and the next
    // refresh with 4 ends at the comparison above.
    currentTitleTheme = theme;
    if (theme < 0 || theme >= static_cast<int>(themes.size())) return;
    const auto& [operation, chosen] = themes[theme];
    CustomDebug::EditorLog(std::string("[TitleScreenView] ") + operation + "()");
    Apply(*chosen);
}

void TitleScreenView::Apply(const TitleTheme& theme) {
    titleAudio->Stop();
    ShowOnly(theme);
    PlaceCamera(theme);
    if (playerProxy && theme.PlayerProxy) playerProxy->SetPosition(theme.PlayerProxy->Position());
    ChangeSky(theme);
    titleAudio->clip = theme.Music;
    titleAudio->Play();
}

void TitleScreenView::ShowOnly(const TitleTheme& theme) const {
    // The base game isn't in this list, so choosing it hides all three. Themes are told apart by
    // address, so the argument must be the member itself and not a copy.
    for (const TitleTheme* each : {&dlc1, &dlc2, &alldlc}) {
        if (each->MapData) each->MapData->SetActive(each == &theme);
        if (each->ExpansionText) each->ExpansionText->SetActive(each == &theme);
    }
}

void TitleScreenView::PlaceCamera(const TitleTheme& theme) const {
    const Vector3 place = theme.Camera->Position();
    // The water follows the camera sideways but stays at height 0: a camera at (10, 5, -3) puts it
    // at (10, 0, -3).
    ocean->SetPosition({place.x, 0, place.z});
    virtualCamera->transform->SetPosition(place);
    virtualCamera->aim.screenPosition = theme.CameraOffset;
    lookAt->SetPosition(theme.LookAt->Position());
}

void TitleScreenView::ChangeSky(const TitleTheme& theme) const {
    dummyTimeProxy->fakeTime = theme.Time;
    if (weatherController && theme.WeatherData) {
        // The fallback is changed along with the current weather, so that falling back doesn't
        // return to another theme's.
        weatherController->FallbackWeather = theme.WeatherData;
        weatherController->SetWeather(theme.WeatherData);
    }
    if (!fogController || !theme.FogPropertyModifier) return;
    const FogProperty& fog = theme.FogPropertyModifier->fogProperty;
    fogController->defaultFogDensityOverDay = fog.fogDensityOverDay;
    fogController->defaultFogHeight = fog.fogHeight;
    fogController->defaultFogColorOverDay = fog.fogColorOverDay;
}

void TitleTheme::Describe(TypeBuilder<TitleTheme>& type) {
    type.Fields<&TitleTheme::ExpansionText, &TitleTheme::Camera, &TitleTheme::LookAt, &TitleTheme::PlayerProxy,
                &TitleTheme::WeatherData, &TitleTheme::Time, &TitleTheme::FogPropertyModifier, &TitleTheme::Music,
                &TitleTheme::MapData, &TitleTheme::CameraOffset>();
}
void TitleScreenView::Describe(TypeBuilder<TitleScreenView>& type) {
    using View = TitleScreenView;
    type.Base<Component>();
    type.Fields<&View::virtualCamera, &View::lookAt, &View::playerProxy, &View::ocean, &View::dummyTimeProxy,
                &View::weatherController, &View::fogController, &View::titleAudio, &View::baseGame, &View::dlc1,
                &View::dlc2, &View::alldlc>();
    type.Property<&View::currentTitleTheme>("currentTitleTheme");
}

} // namespace murkwell
