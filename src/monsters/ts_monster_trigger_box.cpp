/*
 * Reports when a collider tagged Player enters or leaves, with solid contacts and trigger overlaps
 * handled alike by passing the former on to the trigger methods.
 */
#include "monsters/ts_monster_trigger_box.h"

#include "engine/physics/contact.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void TSMonsterTriggerBox::OnCollisionEntered(const Contact& contact) { OnTriggerEntered(contact.other); }
void TSMonsterTriggerBox::OnTriggerEntered(Collider& other) {
    // The box hands itself over so that one listener can serve many boxes and still know which was
    // entered.
    if (other.HasTag("Player")) OnPlayerDetected.Raise(this);
}
void TSMonsterTriggerBox::OnCollisionLeft(const Contact& contact) { OnTriggerLeft(contact.other); }
void TSMonsterTriggerBox::OnTriggerLeft(Collider& other) {
    if (other.HasTag("Player")) OnPlayerExitDetected.Raise();
}

void TSMonsterTriggerBox::Describe(TypeBuilder<TSMonsterTriggerBox>& type) {
    type.Base<Component>();
    type.Field<&TSMonsterTriggerBox::SpawnPointCandidates>("spawnPointCandidates");
    type.Field<&TSMonsterTriggerBox::AssociatedMonsterId>("associatedMonsterId");
}

} // namespace murkwell
