/*
 * Switches objects and their replacers by distance band and visibility. When the game has loaded,
 * the cullables are gathered into a list for each group type, and a type with distances gets a
 * culling group. RefreshCullables turns a list into spheres, and the group reports changes by
 * sphere index, which leads back to the same place in the list. A change to a list therefore needs
 * a refresh, or reports would reach the wrong objects.
 */
#include "places/culling_brain.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/navigation/navigation.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "places/mesh_generator.h"
#include "start/game_scene_initializer.h"

namespace murkwell {

void CullingBrain::OnCreated() {
    Game().CullingBrain = this;
    ApplicationEvents::Instance->OnGameLoaded.Add(this, &CullingBrain::OnGameLoaded);
}

// Lets go of the groups, whose events call back into this brain.
void CullingBrain::OnDestroyed() { cullingGroups.Clear(); }

void CullingBrain::OnGameLoaded() {
    Navigation::Sample({0, 0, 0}, 0); // makes the mesh while all lands are there for creatures to go around
    for (const auto& generator : Scenes::FindAll<MeshGenerator>(true)) generator->Generate();
    // The lists must be filled before the groups are made, because MakeGroup refreshes from them
    // straight away.
    GatherCullables();
    cullingGroups.Clear();
    using enum CullingGroupType;
    for (const auto groupType : {STATIC_LONG_RANGE, STATIC_SHORT_RANGE, DYNAMIC}) MakeGroup(groupType);
}

void CullingBrain::GatherCullables() {
    cullables.Clear();
    for (const auto& cullable : Scenes::FindAll<Cullable>(true)) {
        cullables[cullable->cullingGroupType].push_back(cullable);
    }
}

void CullingBrain::MakeGroup(CullingGroupType groupType) {
    const auto* limits = boundingDistances.Find(groupType);
    // Cullables of a type without distances stay in their list, but no group reports on them.
    if (!limits) return CustomDebug::LogError("[CullingBrain] has no distances for " + NameOf(groupType));
    const auto group = std::make_shared<CullingGroup>();
    group->camera = Camera::Main();
    group->limits = *limits;
    // A report holds an index but not the list it counts in, so the handler is given the type as
    // well.
    group->changed.Add(this,
                       [this, groupType](const SphereState& state) { OnCullingGroupStateChanged(state, groupType); });
    // Stored before the refresh, which looks the group up here.
    cullingGroups[groupType] = group;
    RefreshCullables(groupType);
}

void CullingBrain::AddCullable(Ref<Cullable> cullable) {
    // Read first, because the reference is moved away on the next line.
    const CullingGroupType groupType = cullable->cullingGroupType;
    cullables[groupType].push_back(std::move(cullable));
    RefreshCullables(groupType);
}

void CullingBrain::AddMade(const SceneObject& made) {
    const auto& brain = Game().CullingBrain;
    const auto cullable = made.Get<Cullable>();
    if (brain && cullable) brain->AddCullable(cullable);
}

// One that has never been active goes without a word.
void CullingBrain::RemoveCullable(const Ref<Cullable>& cullable) {
    auto& list = cullables[cullable->cullingGroupType];
    // Entries that have become null are swept out too. Taking A out of A, B, C moves B to index 0,
    // so the spheres have to be set again; if nothing was erased, the indices still hold.
    const auto hasGone = [&cullable](const Ref<Cullable>& one) { return !one || one == cullable; };
    if (std::erase_if(list, hasGone) > 0) RefreshCullables(cullable->cullingGroupType);
}

void CullingBrain::RefreshCullables(CullingGroupType groupType) {
    const auto* group = cullingGroups.Find(groupType);
    const auto& scene = GameSceneInitializer::Instance;
    // Until the scene is done, the group is left alone and the list keeps its entries for a later
    // refresh.
    if (!group || !scene || !scene->IsDone()) return;
    const auto& list = cullables[groupType];
    // A null entry keeps a default sphere instead of being left out, so that the indices after it
    // still match the list.
    std::vector<BoundingSphere> spheres(list.size());
    for (std::size_t index = 0; index < list.size(); ++index) {
        const auto& cullable = list[index];
        if (cullable) {
            spheres[index] = {cullable->Position() + cullable->sphereOffset, cullable->sphereRadius};
        } else {
            CustomDebug::LogWarning("[CullingBrain] RefreshCullables(" + NameOf(groupType) + ") cullable at index " +
                                    std::to_string(index) + " is null!");
        }
    }
    (*group)->SetSpheres(std::move(spheres));
}

void CullingBrain::OnCullingGroupStateChanged(const SphereState& state, CullingGroupType groupType) const {
    ProcessCullable(cullables.Find(groupType)->at(state.index), state.isVisible, state.band);
}

void CullingBrain::ProcessCullable(const Ref<Cullable>& cullable, bool isVisible, int distanceBand) const {
    if (!cullable) return CustomDebug::LogWarning("[CullingBrain] ProcessCullable() cullable is null.");
    if (distanceBand < 0) return;
    const auto replacer = cullable->replacerObject;
    // In band 0 the object is on, seen or not. In band 1 it is on while in view. From band 2 on it
    // is off, and the replacer shows while in view. A negative band has returned above and changes
    // neither.
    cullable->object->SetActive(distanceBand == 0 || (distanceBand == 1 && isVisible));
    if (replacer) replacer->SetActive(distanceBand >= 2 && isVisible);
}

// Applies the present state of the groups to their lists without waiting for a change to be
// reported.
void CullingBrain::QueryAllCullables() const {
    for (const auto& [groupType, group] : cullingGroups) {
        const auto& list = *cullables.Find(groupType);
        for (std::size_t index = 0; index < list.size(); ++index) {
            ProcessCullable(list[index], group->IsVisible(index), group->BandOf(index));
        }
    }
}

void Cullable::OnDestroyed() {
    // Both are checked because the game or its brain may be gone before this cullable when things
    // are torn down.
    const auto& game = GameManager::Instance;
    if (game && game->CullingBrain) game->CullingBrain->RemoveCullable(this);
}

void Cullable::Describe(TypeBuilder<Cullable>& type) {
    type.Base<Component>();
    type.Fields<&Cullable::sphereRadius, &Cullable::sphereOffset, &Cullable::replacerObject,
                &Cullable::cullingGroupType>();
}
void CullingBrain::Describe(TypeBuilder<CullingBrain>& type) {
    type.Base<Component>();
    type.Fields<&CullingBrain::boundingDistances>();
}

} // namespace murkwell
