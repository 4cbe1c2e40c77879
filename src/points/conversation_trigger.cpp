/*
 * Retires a trigger whose talk has been visited. RefreshStatus runs on the first frame and when
 * the talk starts and completes, so a node visited earlier also counts.
 */
#include "points/conversation_trigger.h"

#include "core/managers.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

bool ConversationTrigger::RefreshStatus() {
    const MurkwellDialogueRunner& runner = Runner();
    // The other nodes count only with their flag set; one visited node among them is enough.
    const bool isOver = runner.GetHasVisitedNode(conversationNodeName) ||
                        (shouldDisableOnOtherNodeVisit && runner.GetHasVisitedAnyNodes(otherNodeNames));
    if (isOver) object->SetActive(false);
    return !isOver;
}

void ConversationTrigger::Describe(TypeBuilder<ConversationTrigger>& type) {
    type.Base<Component>();
    type.Fields<&ConversationTrigger::conversationNodeName, &ConversationTrigger::vCam,
                &ConversationTrigger::shouldDisableOnOtherNodeVisit, &ConversationTrigger::otherNodeNames>();
}

} // namespace murkwell
