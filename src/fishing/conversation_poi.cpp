#include "fishing/conversation_poi.h"

#include "core/game_manager.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "fishing/poi_manager.h"

namespace murkwell {

void ConversationPOI::OnFirstFrame() { GameManager::Instance->POIManager->AddPOI(POIType::Conversation, this); }
void AutoMovePOI::OnFirstFrame() { GameManager::Instance->POIManager->AddPOI(POIType::AutoMove, this); }
void ExplosivePOI::OnFirstFrame() { GameManager::Instance->POIManager->AddPOI(POIType::Explosive, this); }

bool ConversationPOI::CanBeGhostWindTarget() const {
    return canBeGhostWindTarget && interactCollider && interactCollider->IsEnabled();
}

void ConversationPOI::Describe(TypeBuilder<ConversationPOI>& type) {
    type.Base<POI>();
    type.Fields<&ConversationPOI::interactCollider>();
}
void AutoMovePOI::Describe(TypeBuilder<AutoMovePOI>& type) { type.Base<ConversationPOI>(); }
void ExplosivePOI::Describe(TypeBuilder<ExplosivePOI>& type) { type.Base<ConversationPOI>(); }
void InspectPOI::Describe(TypeBuilder<InspectPOI>& type) { type.Base<ConversationPOI>(); }

} // namespace murkwell
