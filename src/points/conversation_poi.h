#pragma once

#include <vector>

#include "engine/assets/asset.h"
#include "points/conversation_starter.h"
#include "points/poi.h"

namespace engine {
class Animator;
class Collider;
class ImpulseSource;
} // namespace engine

namespace murkwell {

class VibrationData;

// Starts a talk when the player looks at it. Other talks may let it appear or take it away.
class ConversationPOI : public POI, public IConversationStarter {
public:
    bool isOneTimeOnly = true;
    bool releaseCameraOnComplete = true;
    std::string conversationNodeName;
    bool enabledByOtherNodeVisit = false; // all of them
    std::vector<std::string> enableNodeNames;
    bool shouldDisableOnOtherNodeVisit = false; // any of them
    std::vector<std::string> otherNodeNames;
    Ref<VirtualCamera> vCam;
    Ref<Collider> interactCollider; // on while there is something to say

    bool IsOneTimeOnly() const override { return isOneTimeOnly; }
    const std::string& ConversationNodeName() const override { return conversationNodeName; }
    bool ReleaseCameraOnComplete() const override { return releaseCameraOnComplete; }
    Ref<VirtualCamera> VCam() const override { return vCam; }

    // Whether it can be used now. Once it has served, its object is switched off for good.
    virtual bool RefreshStatus();
    bool CanBeGhostWindTarget() const override;

    static void Describe(TypeBuilder<ConversationPOI>& type);

protected:
    void OnFrame() override;
    bool SwitchOff(); // answers false

    bool isDueRefresh = false;

private:
    void OnFirstFrame() override;
};

// Steers the boat to a place, until the talk lets it go.
class AutoMovePOI final : public ConversationPOI {
public:
    Ref<Transform> autoMoveDestination;
    bool includeRotation = false;

    void OnConversationStarted() override;
    void OnConversationCompleted() override { RefreshStatus(); }

    static void Describe(TypeBuilder<AutoMovePOI>& type);

private:
    void OnEnabled() override { isDueRefresh = true; }
    void OnFirstFrame() override;
};

// What a talk can blow up. It stays away then, in this game and all that go on from it.
class ExplosivePOI final : public ConversationPOI {
public:
    static constexpr const char* SAVE_DATA_SUFFIX = "-detonated";

    std::string id;
    Ref<Animator> animator;
    Ref<ImpulseSource> impulseSource;
    Asset<VibrationData> ExplodeVibration;

    bool RefreshStatus() override;
    void OnConversationStarted() override;
    void OnConversationCompleted() override;
    void Detonate();

    static void Describe(TypeBuilder<ExplosivePOI>& type);

private:
    void OnFirstFrame() override;
};

class InspectPOI final : public ConversationPOI {
public:
    void OnConversationStarted() override { RefreshStatus(); }
    void OnConversationCompleted() override { RefreshStatus(); }

    static void Describe(TypeBuilder<InspectPOI>& type);

private:
    void OnEnabled() override { isDueRefresh = true; }
};

} // namespace murkwell
