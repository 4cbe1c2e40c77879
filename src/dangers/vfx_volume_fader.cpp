/*
 * Tweens the blend distance of a volume between two limits, as a routine to wait for or as a plain
 * call. Both ways end in Fade, which keeps one tween at a time.
 */
#include "dangers/vfx_volume_fader.h"

#include "engine/reflection/type_builder.h"
#include "engine/render/volume.h"

namespace murkwell {

void VFXVolumeFader::OnCreated() {
    if (fadeInOnAwake) StartRoutine(FadeIn());
}

Routine VFXVolumeFader::FadeIn() { return Fade(maxBlendDistance); }
Routine VFXVolumeFader::FadeOut() { return Fade(minBlendDistance); }

void VFXVolumeFader::FadeOut(float seconds) {
    // Overwrites the duration for later fades too, not just for this one.
    BlendDurationSec = seconds;
    StartRoutine(FadeOut());
}

Routine VFXVolumeFader::Fade(float blendDistance) {
    // Otherwise the old fade would go on writing the same distance.
    tweener.Kill();
    tweener = TweenValue(*volume, &Volume::blendDistance, blendDistance, BlendDurationSec);
    co_await Wait(tweener);
}

void VFXVolumeFader::Describe(TypeBuilder<VFXVolumeFader>& type) {
    type.Base<Component>();
    type.Fields<&VFXVolumeFader::volume, &VFXVolumeFader::fadeInOnAwake, &VFXVolumeFader::minBlendDistance,
                &VFXVolumeFader::maxBlendDistance>();
    type.Field<&VFXVolumeFader::BlendDurationSec>("blendDurationSec");
}

} // namespace murkwell
