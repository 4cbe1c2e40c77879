/*
 * Tells the type system what each class builds on: ConversationPOI on POI, the other three on
 * ConversationPOI. These must match the bases in the header.
 */
#include "harvest/conversation_poi.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void ConversationPOI::Describe(TypeBuilder<ConversationPOI>& type) { type.Base<POI>(); }
void AutoMovePOI::Describe(TypeBuilder<AutoMovePOI>& type) { type.Base<ConversationPOI>(); }
void ExplosivePOI::Describe(TypeBuilder<ExplosivePOI>& type) { type.Base<ConversationPOI>(); }
void InspectPOI::Describe(TypeBuilder<InspectPOI>& type) { type.Base<ConversationPOI>(); }

} // namespace murkwell
