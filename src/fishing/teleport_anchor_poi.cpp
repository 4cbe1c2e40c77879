#include "fishing/teleport_anchor_poi.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "fishing/poi_manager.h"

namespace murkwell {

void TeleportAnchorPOI::OnEnabled() { GameManager::Instance->POIManager->AddPOI(POIType::TeleportAnchor, this); }

void TeleportAnchorPOI::Describe(TypeBuilder<TeleportAnchorPOI>& type) { type.Base<POI>(); }

} // namespace murkwell
