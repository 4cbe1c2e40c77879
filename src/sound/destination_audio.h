#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/component.h"

namespace murkwell {

class BaseDestination;
class SpeakerData;

// What is heard at the places and with the people of a dock. Indoors the world outside is muffled.
class DestinationAudio final : public Component {
public:
    float transitionDuration = 0; // seconds from indoors to outdoors and back, and until the loops stop
    Ref<AudioSource> indoorDestinationSource;
    Ref<AudioSource> outdoorDestinationSource;

    static void Describe(TypeBuilder<DestinationAudio>& type);

private:
    void OnEnabled() override;
    void OnDestinationVisited(Ref<BaseDestination> destination, bool visited);
    void OnSpeakerVisited(Asset<SpeakerData> speaker, bool visited);
    template <class Place>
    void Enter(const Place& place);
    void Leave();
    Routine StopLoopsLater();

    bool wasPreviousDestinationIndoors = false;
    RoutineHandle delayedStop;
};

} // namespace murkwell
