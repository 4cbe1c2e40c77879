#pragma once

#include <vector>

#include "engine/objects/component.h"
#include "points/conversation_starter.h"

namespace murkwell {

// A part of the sea in which a talk begins by itself, once.
class ConversationTrigger final : public Component, public IConversationStarter {
public:
    std::string conversationNodeName;
    Ref<VirtualCamera> vCam;
    bool shouldDisableOnOtherNodeVisit = false; // also after any of these
    std::vector<std::string> otherNodeNames;

    bool IsOneTimeOnly() const override { return true; }
    const std::string& ConversationNodeName() const override { return conversationNodeName; }
    bool ReleaseCameraOnComplete() const override { return true; }
    Ref<VirtualCamera> VCam() const override { return vCam; }
    void OnConversationStarted() override { RefreshStatus(); }
    void OnConversationCompleted() override { RefreshStatus(); }

    // Switches its object off, and answers false, once it has served.
    bool RefreshStatus();

    static void Describe(TypeBuilder<ConversationTrigger>& type);

private:
    void OnFirstFrame() override { RefreshStatus(); }
};

} // namespace murkwell
