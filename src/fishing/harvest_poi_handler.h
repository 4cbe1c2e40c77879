/*
 * Declares the component that holds the offer for one spot, with its input action and its sound
 * routine. HarvestPOI and IsHandlerActive change together, in Activate and Deactivate.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "items/item_enums.h"

namespace engine {
class AudioGroup;
}

namespace murkwell {

class HarvestableItemData;
class Harvester;
class HarvestPOI;
class MurkwellPlayerActionPress;

// Offers to harvest at the spot that the boat is at, and lets the player hear what swims there.
class HarvestPOIHandler final : public Component {
public:
    // Shared by all handlers. Turning it off ends a running sound loop at its next test; turning
    // it on again takes effect at the next Activate.
    static inline bool playSFXClips = true;

    // Looked up by the category of the spot's first item; a missing or empty entry means silence.
    Dictionary<HarvestPOICategory, std::vector<Asset<AudioClip>>> sfxClips;
    Ref<murkwell::Harvester> harvester;
    Asset<AudioGroup> audioMixerGroup;
    // The member hides the class of the same name in here, hence the qualified
    // murkwell::HarvestPOI.
    Ref<murkwell::HarvestPOI> HarvestPOI; // offered now
    bool IsHandlerActive = false;

    void Activate(Ref<murkwell::HarvestPOI> harvestPOI);
    void Deactivate();

    static void Describe(TypeBuilder<HarvestPOIHandler>& type);

private:
    void OnCreated() override;
    void OnPressComplete();
    Routine PlayRandomHarvestProximitySFX(Ref<murkwell::HarvestPOI> spot, Asset<HarvestableItemData> item);

    // Made once in OnCreated and reused; Activate changes just its prompt.
    Shared<MurkwellPlayerActionPress> initiateHarvestModeAction;
    RoutineHandle playRandomHarvestProximitySFXRoutine;
};

} // namespace murkwell
