#pragma once

#include <vector>

#include "core/prelude.h"
#include "docks/dock_data.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/component.h"

namespace murkwell {

class Dock;

// The music of the dock where the boat lies, and what is heard around it by day and by night.
class DockAudio final : public Component {
public:
    float fadeInDuration = 0; // seconds, when docking
    float fadeOutDuration = 0;
    Ref<AudioSource> audioSourceDockAmbienceDay; // both play; the hour weighs them
    Ref<AudioSource> audioSourceDockAmbienceNight;

    static void Describe(TypeBuilder<DockAudio>& type);

private:
    void OnEnabled() override;
    void OnDestroyed() override;
    void OnPlayerDockedToggled(Ref<Dock> dock);
    void RefreshDockAudio();
    void PlayAmbience(Ref<AudioSource> source, const AssetReference<AudioClip>& clip);

    Ref<Dock> currentDock;
};

} // namespace murkwell
