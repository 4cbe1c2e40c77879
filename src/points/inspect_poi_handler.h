#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "points/conversation_starter.h"

namespace murkwell {

class ConversationPOI;
class MurkwellPlayerActionPress;

// Offers to have a look at something, which starts a talk. In some parts of the sea talks start by themselves.
class InspectPOIHandler final : public Component {
public:
    Ref<IConversationStarter> ConversationStarter;
    bool IsHandlerActive = false;

    void Activate(Ref<ConversationPOI> poi);
    void Deactivate();

    static void Describe(TypeBuilder<InspectPOIHandler>& type);

private:
    void OnCreated() override;
    void OnTriggerEntered(Collider& other) override;

    void OnPressComplete();
    void StartDialogue();
    void OnDialogueComplete();
    Routine OfferAgain();

    Shared<MurkwellPlayerActionPress> inspectAction;
    Ref<IConversationStarter> talking; // the boat may drift to another one meanwhile
};

} // namespace murkwell
