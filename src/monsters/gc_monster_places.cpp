/*
 * Turns touches into calls on the GCMonsterManager: the boat at a spawn trigger asks for a hunter,
 * a monster in a hole asks for rocks. The tag of the other collider decides who counts, and the
 * manager decides whether anything follows.
 */
#include "monsters/gc_monster_places.h"

#include "core/game_manager.h"
#include "engine/physics/contact.h"
#include "engine/reflection/type_builder.h"
#include "monsters/gc_monster_manager.h"
#include "monsters/monster_manager.h"

namespace murkwell {
namespace {

// The whole chain down to the manager has to exist before the first touch.
GCMonsterManager& Manager() { return *Game().MonsterManager->GaleCliffsMonsterManager(); }

} // namespace

// Solid contacts and trigger overlaps end in the same request. Once a monster is out, the manager
// ignores further ones, so repeated touches do no harm.
void GCMonsterSpawnTrigger::OnCollisionEntered(const Contact& contact) { OnTriggerEntered(contact.other); }

void GCMonsterSpawnTrigger::OnTriggerEntered(Collider& other) {
    if (other.HasTag("Player")) Manager().TrySpawnFromTrigger(spawnRoute, Direction);
}

void GCMonsterHole::OnTriggerEntered(Collider& other) {
    if (other.HasTag("Monster")) Manager().OnMonsterReachedHole(linkedHole, linkedIsland);
}

void EntityPath::Describe(TypeBuilder<EntityPath>& type) {
    type.Base<Component>();
    type.Fields<&EntityPath::route>();
}
void GCMonsterRouteReference::Describe(TypeBuilder<GCMonsterRouteReference>& type) {
    type.Base<Component>();
    type.Field<&GCMonsterRouteReference::Routes>("routes");
    type.Field<&GCMonsterRouteReference::ExitRoutes>("exitRoutes");
}
void GCMonsterSpawnTrigger::Describe(TypeBuilder<GCMonsterSpawnTrigger>& type) {
    type.Base<Component>();
    type.Fields<&GCMonsterSpawnTrigger::spawnRoute>();
    type.Field<&GCMonsterSpawnTrigger::Direction>("direction");
}
void GCMonsterHole::Describe(TypeBuilder<GCMonsterHole>& type) {
    type.Base<Component>();
    type.Fields<&GCMonsterHole::linkedHole, &GCMonsterHole::linkedIsland>();
}

} // namespace murkwell
