#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"
#include "settings/audio_enums.h"

namespace murkwell {

// Plays the sounds and the music of the game.
class AudioPlayer final : public Component {
public:
    static constexpr int order = -850;

    void PlaySFX(const Asset<AudioClip>& /*clip*/, AudioLayer /*layer*/, float /*volumeScale*/ = 1,
                 float /*pitch*/ = 1) {}
    void PlaySFX(const AssetReference<AudioClip>& /*clip*/, AudioLayer /*layer*/, float /*volumeScale*/ = 1,
                 float /*pitch*/ = 1) {}
    void SetIsButtonHeld(bool /*isHeld*/) {}
    void OnHoldActionComplete() {}

    static void Describe(TypeBuilder<AudioPlayer>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
