/*
 * Keeps one list of components for each exact class. A component remembers its place in that list,
 * so removal needs no search but upsets the order; Matching therefore sorts by age.
 */
#include "engine/objects/component_index.h"

#include <algorithm>
#include <typeindex>
#include <unordered_map>

namespace engine {
namespace {

std::unordered_map<std::type_index, std::vector<Component*>> byClass;

} // namespace

void ComponentIndex::Add(Component& component) {
    auto& sameClass = byClass[typeid(component)];
    component.placeInClass = static_cast<std::uint32_t>(sameClass.size());
    sameClass.push_back(&component);
}

void ComponentIndex::Remove(Component& component) {
    const auto found = byClass.find(typeid(component));
    if (found == byClass.end()) return;
    auto& sameClass = found->second;
    const auto place = component.placeInClass;
    // A component that was never added still has place 0, which may be another's: only the pointer
    // tells.
    if (place >= sameClass.size() || sameClass[place] != &component) return;
    // The last one fills the gap: removing A from A, B, C leaves C, B, with C's place now 0.
    sameClass[place] = sameClass.back();
    sameClass[place]->placeInClass = place;
    sameClass.pop_back();
}

std::vector<Component*> ComponentIndex::Matching(const std::function<bool(Component&)>& matches) {
    std::vector<Component*> found;
    for (const auto& [type, components] : byClass) {
        // All in a list share their class, so the first answers for the rest.
        if (!components.empty() && matches(*components.front())) {
            found.insert(found.end(), components.begin(), components.end());
        }
    }
    std::sort(found.begin(), found.end(), [](const Component* a, const Component* b) { return a->age < b->age; });
    return found;
}

std::vector<Component*> ComponentIndex::All() {
    return Matching([](Component&) { return true; });
}

} // namespace engine
