#pragma once

#include "core/prelude.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "settings/settings_enums.h"

namespace engine {
class AudioSource;
class VirtualCamera;
} // namespace engine

namespace murkwell {

class DummyTimeProxy;
class FogController;
class FogPropertyModifier;
class WeatherController;
class WeatherData;

// What lies behind the title's menu. Some of it may be missing.
struct TitleTheme {
    Ref<SceneObject> ExpansionText;
    Ref<Transform> Camera;
    Ref<Transform> LookAt;
    Ref<Transform> PlayerProxy;
    Asset<murkwell::WeatherData> WeatherData;
    float Time = 0; // the time of day
    Ref<murkwell::FogPropertyModifier> FogPropertyModifier;
    Asset<AudioClip> Music;
    Ref<SceneObject> MapData;         // scenery that only this one has
    Vector2 CameraOffset{0.5f, 0.5f}; // where on the screen the camera keeps what it looks at

    static void Describe(TypeBuilder<TitleTheme>& type);
};

// Shows the sea behind the title's menu as the player has chosen, or else all that there is.
class TitleScreenView final : public Component {
public:
    Ref<VirtualCamera> virtualCamera;
    Ref<Transform> lookAt;
    Ref<Transform> playerProxy;
    Ref<Transform> ocean;
    Ref<DummyTimeProxy> dummyTimeProxy;
    Ref<WeatherController> weatherController;
    Ref<FogController> fogController;
    Ref<AudioSource> titleAudio;
    TitleTheme baseGame;
    TitleTheme dlc1;
    TitleTheme dlc2;
    TitleTheme alldlc;

    void RefreshLayout();

    static void Describe(TypeBuilder<TitleScreenView>& type);

private:
    void OnCreated() override;
    void OnEnabled() override { RefreshLayout(); }

    void Apply(const TitleTheme& theme);
    void ShowOnly(const TitleTheme& theme) const;
    void PlaceCamera(const TitleTheme& theme) const;
    void ChangeSky(const TitleTheme& theme) const;

    int currentTitleTheme = -1;
};

} // namespace murkwell
