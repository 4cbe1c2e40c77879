/*
 * Makes the rig and its surroundings follow the saved phase of the world. The two audio components
 * and the object enabler apply the present phase when enabled and then listen for changes.
 * VexPhaseStateChanger picks one of its Phase methods when created and does not listen; the
 * methods are also registered by name. Its third phase can bring up VexTentacles, which let go
 * when the player banishes them or the phase moves on.
 */
#include "ooze/vex_phases.h"

#include <algorithm>
#include <array>
#include <utility>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

// The audio components and the state changer treat any higher phase as this one.
constexpr int lastPhase = 6;
constexpr int lastPhaseWithTentacles = 3; // then the rig has its towers

void LogPhase(int phase) { CustomDebug::EditorLog("[VexPhaseStateChanger] Phase" + std::to_string(phase) + "()"); }

} // namespace

void VexPhaseAudioChanger::OnEnabled() {
    Listen(Events().OnVEXWorldPhaseChanged, &VexPhaseAudioChanger::OnVexWorldPhaseChanged);
    OnVexWorldPhaseChanged(Record().VEXWorldPhase());
}

void VexPhaseAudioChanger::OnVexWorldPhaseChanged(int phase) {
    // A phase without an entry gets no clip, so the sound of the phase before does not go on.
    audioSource->clip = phaseSpecificAudio.GetOr(std::min(phase, lastPhase), nullptr);
    audioSource->Play();
}

void VexPhaseSpecificAudio::OnEnabled() {
    Listen(Events().OnVEXWorldPhaseChanged, &VexPhaseSpecificAudio::OnVexWorldPhaseChanged);
    OnVexWorldPhaseChanged(Record().VEXWorldPhase());
}

void VexPhaseSpecificAudio::OnVexWorldPhaseChanged(int phase) {
    // The exchange stores the new state and hands back the old, so the source is touched only on a
    // change. With valid phases 2 and 3, going from 1 to 2 starts it, 2 to 3 lets it run on, and 3
    // to 4 stops it.
    const bool wasPlaying =
        std::exchange(isPlaying, std::ranges::count(validVexPhases, std::min(phase, lastPhase)) > 0);
    if (isPlaying && !wasPlaying) audioSource->Play();
    if (!isPlaying && wasPlaying) audioSource->Stop();
}

// Unlike the other listeners here this one does not apply the present phase, as the tentacles stay
// as they are until Show is called.
void VexTentacles::OnEnabled() {
    Listen(Events().OnShowRigTentacles, &VexTentacles::Show);
    Listen(Abilities().OnToggled(banishAbilityData), &VexTentacles::OnBanishToggled);
    Listen(Events().OnVEXWorldPhaseChanged, &VexTentacles::OnVexWorldPhaseChanged);
}

void VexTentacles::Show() {
    CustomDebug::EditorLog("[VexTentacles] Show()");
    animator->SetController(animationController);
    tentacleObject->SetActive(true);
}

void VexTentacles::OnBanishToggled(bool isActive) {
    if (isActive) LetGo();
}

void VexTentacles::OnVexWorldPhaseChanged(int phase) {
    if (phase > lastPhaseWithTentacles) LetGo();
}

void VexTentacles::LetGo() {
    // The trigger is for tentacles that are out. The object is not switched off here.
    if (tentacleObject->IsActive()) animator->SetTrigger("banish");
}

void VexPhaseStateChanger::OnCreated() {
    using Changer = VexPhaseStateChanger;
    // The place in the array is the number of the phase, so the order matters.
    constexpr std::array phases{&Changer::Phase0, &Changer::Phase1, &Changer::Phase2, &Changer::Phase3,
                                &Changer::Phase4, &Changer::Phase5, &Changer::Phase6};
    // A negative phase counts as the last one. So -1 and 9 both lead to Phase6 and 2 to Phase2,
    // and the index stays within the seven entries.
    const int phase = Record().VEXWorldPhase();
    (this->*phases[static_cast<std::size_t>(phase < 0 ? lastPhase : std::min(phase, lastPhase))])();
}

// Any phase may be the first to run after loading, so each of these methods sets both drill and
// cracks and does not build on the one before.
void VexPhaseStateChanger::Phase0() {
    LogPhase(0);
    drillHead->SetActive(false);
    SetCracks(0);
}

void VexPhaseStateChanger::Phase1() {
    LogPhase(1);
    LowerDrill();
    SetCracks(1);
}

void VexPhaseStateChanger::Phase2() {
    LogPhase(2);
    RaiseDrill();
    SetCracks(2);
}

void VexPhaseStateChanger::Phase3() {
    LogPhase(3);
    RaiseDrill();
    SetCracks(3);
    // Whether the defenses stand depends on a dialogue node the player may have visited, not on
    // the phase. Without them the tentacles come up instead.
    if (Runner().GetHasVisitedNode("Defenses_Tier1_Constructed")) {
        defensesVFX->SetActive(true);
    } else {
        tentacles->Show();
    }
}

void VexPhaseStateChanger::Phase4() {
    LogPhase(4);
    LowerDrill();
    SetCracks(4);
    defensesVFX->SetActive(true);
}

void VexPhaseStateChanger::Phase5() {
    LogPhase(5);
    LowerDrill();
    SetCracks(5);
    defensesVFX->SetActive(true);
}

void VexPhaseStateChanger::Phase6() {
    LogPhase(6);
    drillHead->SetActive(false);
    SetCracks(6);
    // The broken base is switched on before the regular one goes off.
    rigBaseBroken->SetActive(true);
    rigBaseRegular->SetActive(false);
}

// Opens the first cracks, as many as the phase, and closes the rest. With four materials phase 2
// gives 1, 1, 0, 0, and phase 6 opens all four.
void VexPhaseStateChanger::SetCracks(int phase) {
    int place = 0;
    for (const auto& material : crackMaterials) material->SetFloat("_CrackExpansion", place++ < phase ? 1 : 0);
}

// Moves the head in height only and stretches the pipe along y only; the other axes keep their
// values. The head is switched on as well, since Phase0 and Phase6 hide it.
void VexPhaseStateChanger::PutDrill(float headHeight, float pipeScale) {
    drillHead->SetActive(true);
    const Vector3 head = drillHead->transform->Position();
    drillHead->transform->SetPosition({head.x, headHeight, head.z});
    const Vector3 pipe = drillPipe->transform->LocalScale();
    drillPipe->transform->SetLocalScale({pipe.x, pipeScale, pipe.z});
}

void VexWorldPhaseObjectEnabler::OnEnabled() {
    // Switches everything off first, so objects of the present phase that were already on go off
    // and on again.
    OnVexWorldPhaseChanged(0);
    OnVexWorldPhaseChanged(Record().VEXWorldPhase());
    Listen(Events().OnVEXWorldPhaseChanged, &VexWorldPhaseObjectEnabler::OnVexWorldPhaseChanged);
}

void VexWorldPhaseObjectEnabler::OnVexWorldPhaseChanged(int phase) {
    CustomDebug::EditorLog("[VexWorldPhaseObjectEnabler] OnVexWorldPhaseChanged(" + std::to_string(phase) + ")");
    int place = 0;
    for (const auto& list : objects) {
        // Phase 2 switches on lists 0 and 1 and switches off the rest. An object that stands in
        // several lists ends up as the last of them says.
        const bool isThere = place++ < phase;
        for (const auto& one : list) one->SetActive(isThere);
    }
}

void VexPhaseAudioChanger::Describe(TypeBuilder<VexPhaseAudioChanger>& type) {
    type.Base<Component>();
    type.Fields<&VexPhaseAudioChanger::audioSource, &VexPhaseAudioChanger::phaseSpecificAudio>();
}
void VexPhaseSpecificAudio::Describe(TypeBuilder<VexPhaseSpecificAudio>& type) {
    type.Base<Component>();
    type.Fields<&VexPhaseSpecificAudio::audioSource, &VexPhaseSpecificAudio::validVexPhases>();
}
void VexTentacles::Describe(TypeBuilder<VexTentacles>& type) {
    type.Base<Component>();
    type.Fields<&VexTentacles::tentacleObject, &VexTentacles::animationController, &VexTentacles::animator,
                &VexTentacles::banishAbilityData>();
    // The name in quotes is what callers by name use, so it has to stay even if the method is
    // renamed.
    type.Method<&VexTentacles::Show>("Show");
}
void VexPhaseStateChanger::Describe(TypeBuilder<VexPhaseStateChanger>& type) {
    using Changer = VexPhaseStateChanger;
    type.Base<Component>();
    type.Fields<&Changer::drillHead, &Changer::drillPipe, &Changer::drillHeadUpPos, &Changer::drillPipeUpScale,
                &Changer::drillHeadDownPos, &Changer::drillPipeDownScale, &Changer::crackMaterials, &Changer::tentacles,
                &Changer::rigBaseRegular, &Changer::rigBaseBroken, &Changer::defensesVFX>();
    // These names let a phase be set from outside, beyond the one choice made in OnCreated.
    type.Method<&Changer::Phase0>("Phase0");
    type.Method<&Changer::Phase1>("Phase1");
    type.Method<&Changer::Phase2>("Phase2");
    type.Method<&Changer::Phase3>("Phase3");
    type.Method<&Changer::Phase4>("Phase4");
    type.Method<&Changer::Phase5>("Phase5");
    type.Method<&Changer::Phase6>("Phase6");
}
void VexWorldPhaseObjectEnabler::Describe(TypeBuilder<VexWorldPhaseObjectEnabler>& type) {
    type.Base<Component>();
    type.Fields<&VexWorldPhaseObjectEnabler::objects>();
}

} // namespace murkwell
