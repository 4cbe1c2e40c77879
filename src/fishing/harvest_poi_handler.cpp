/*
 * Ties one spot at a time to the interact action. Activate stores the spot, hands it to the
 * harvester, sets the prompt, listens for the press and starts the routine that plays the sounds
 * of the spot. A completed press stops the listening and enables the harvester, which then works
 * with the spot that Activate gave it. Deactivate ends the offer and the sounds.
 */
#include "fishing/harvest_poi_handler.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "sound/audio_player.h"

namespace murkwell {
namespace {

constexpr SoundReach reach{.rolloff = AudioRolloff::LINEAR, .min = 2, .max = 8, .use2DVolume = true};

const char* PromptFor(const HarvestPOI& spot) {
    // Tested first, so a spot that passes both tests gets the pot prompt.
    if (spot.IsCrabPotPOI()) return "prompt.pot";
    return spot.IsMurkwellPOI() ? "prompt.murkwell" : "prompt.fish";
}

} // namespace

void HarvestPOIHandler::OnCreated() {
    initiateHarvestModeAction = MakeShared<MurkwellPlayerActionPress>("prompt.anchor", Input().Controls->Interact);
    initiateHarvestModeAction->showInControlArea = true;
    initiateHarvestModeAction->allowPreholding = true;
    initiateHarvestModeAction->OnPressComplete.Add(this, &HarvestPOIHandler::OnPressComplete);
}

void HarvestPOIHandler::Activate(Ref<murkwell::HarvestPOI> harvestPOI) {
    CustomDebug::EditorLog("[HarvestPOIHandler] Activate(" + harvestPOI->Name() + ")");
    HarvestPOI = harvestPOI;
    IsHandlerActive = true;
    // Must be set before a press can complete, since the harvester picks its view by this spot as
    // soon as it is enabled.
    harvester->CurrentHarvestPOI = harvestPOI;
    initiateHarvestModeAction->SetPromptString(PromptFor(*harvestPOI));
    Input().KeepActionListener({initiateHarvestModeAction}, ActionLayer::BASE);

    // Stopped outside the test below: a new spot without a first item would otherwise leave the
    // sounds of the previous one running.
    playRandomHarvestProximitySFXRoutine.Stop();
    if (const auto item = harvestPOI->Harvestable()->GetFirstHarvestableItem()) {
        playRandomHarvestProximitySFXRoutine = StartRoutine(PlayRandomHarvestProximitySFX(harvestPOI, item));
    }
}

// The harvester keeps its CurrentHarvestPOI, which it reads on closing to tell which view to hide.
void HarvestPOIHandler::Deactivate() {
    CustomDebug::EditorLog("[HarvestPOIHandler] Deactivate()");
    Input().RemoveActionListener({initiateHarvestModeAction}, ActionLayer::BASE);
    playRandomHarvestProximitySFXRoutine.Stop();
    HarvestPOI = nullptr;
    IsHandlerActive = false;
}

void HarvestPOIHandler::OnPressComplete() {
    Events().TriggerPlayerInteractedWithPOI();
    // Takes the prompt away while harvest mode runs; the next Activate brings it back.
    Input().RemoveActionListener({initiateHarvestModeAction}, ActionLayer::BASE);
    harvester->SetEnabled(true);
}

// Spot and item are taken by value because the routine lives on after Activate has returned. Once
// the loop ends, for instance because the stock ran out, the spot stays silent until the next
// Activate.
Routine HarvestPOIHandler::PlayRandomHarvestProximitySFX(Ref<murkwell::HarvestPOI> spot,
                                                         Asset<HarvestableItemData> item) {
    const auto* clips = sfxClips.Find(item->harvestPOICategory);
    if (!clips || clips->empty()) co_return;
    // Tested again after each wait, as the spot may have gone or been emptied meanwhile.
    while (playSFXClips && spot && harvester->CurrentHarvestPOI &&
           harvester->CurrentHarvestPOI->IsHarvestable() == HarvestQueryEnum::VALID) {
        const float wait = Random::Range(1.0f, 2.5f);
        const auto clip = Random::Pick(*clips);
        if (const auto& audio = Game().AudioPlayer) {
            audio->PlaySFX(clip, spot->Position(), 1, audioMixerGroup, reach, false);
        }
        // The length of the clip is added so that clips do not overlap: a wait of 1.5 and a clip
        // of 2 seconds put 3.5 seconds between two starts. It waits without an audio player too,
        // or the loop would spin without a pause.
        co_await Seconds(wait + clip->Length());
    }
}

void HarvestPOIHandler::Describe(TypeBuilder<HarvestPOIHandler>& type) {
    type.Base<Component>();
    type.Fields<&HarvestPOIHandler::sfxClips, &HarvestPOIHandler::harvester, &HarvestPOIHandler::audioMixerGroup>();
}

} // namespace murkwell
