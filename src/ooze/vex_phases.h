#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
class AnimatorController;
class AudioClip;
class AudioSource;
class Material;
} // namespace engine

// The rig and its surroundings, phase by phase of the work there. Phases beyond the last count as it.
namespace murkwell {

class AbilityData;

class VexPhaseAudioChanger final : public Component {
public:
    Ref<AudioSource> audioSource;
    Dictionary<int, Asset<AudioClip>> phaseSpecificAudio; // silence where there is none

    static void Describe(TypeBuilder<VexPhaseAudioChanger>& type);

private:
    void OnEnabled() override;
    void OnVexWorldPhaseChanged(int phase);
};

class VexPhaseSpecificAudio final : public Component {
public:
    Ref<AudioSource> audioSource;
    std::vector<int> validVexPhases;

    static void Describe(TypeBuilder<VexPhaseSpecificAudio>& type);

private:
    void OnEnabled() override;
    void OnVexWorldPhaseChanged(int phase);

    bool isPlaying = false;
};

// What has hold of the rig until it is banished, or driven off by the rig's towers.
class VexTentacles final : public Component {
public:
    Ref<SceneObject> tentacleObject;
    Asset<AnimatorController> animationController; // once they show
    Ref<Animator> animator;
    Asset<AbilityData> banishAbilityData;

    void Show();

    static void Describe(TypeBuilder<VexTentacles>& type);

private:
    void OnEnabled() override;
    void OnBanishToggled(bool isActive);
    void OnVexWorldPhaseChanged(int phase);
    void LetGo();
};

// How the rig stands when the game is loaded.
class VexPhaseStateChanger final : public Component {
public:
    Ref<SceneObject> drillHead, drillPipe;
    float drillHeadUpPos = 0; // height in the world
    float drillPipeUpScale = 1;
    float drillHeadDownPos = 0;
    float drillPipeDownScale = 1;
    std::vector<Asset<Material>> crackMaterials; // in the order in which they open
    Ref<VexTentacles> tentacles;
    Ref<SceneObject> rigBaseRegular, rigBaseBroken;
    Ref<SceneObject> defensesVFX;

    void Phase0();
    void Phase1();
    void Phase2();
    void Phase3();
    void Phase4();
    void Phase5();
    void Phase6();

    static void Describe(TypeBuilder<VexPhaseStateChanger>& type);

private:
    void OnCreated() override;
    void SetCracks(int phase);
    void RaiseDrill() { PutDrill(drillHeadUpPos, drillPipeUpScale); }
    void LowerDrill() { PutDrill(drillHeadDownPos, drillPipeDownScale); }
    void PutDrill(float headHeight, float pipeScale);
};

// Each list of objects is there from the phase after its place on.
class VexWorldPhaseObjectEnabler final : public Component {
public:
    std::vector<std::vector<Ref<SceneObject>>> objects;

    static void Describe(TypeBuilder<VexWorldPhaseObjectEnabler>& type);

private:
    void OnEnabled() override;
    void OnVexWorldPhaseChanged(int phase);
};

} // namespace murkwell
