/*
 * Keeps components sorted while they come and go during a run: new ones wait in a second list, and
 * stopped ones are skipped until the next DropStopped.
 */
#include "engine/objects/update_list.h"

#include <algorithm>

namespace engine {

void UpdateList::Add(Component& component) {
    // The bit stands for a place in either list, so a component that stops and restarts before the
    // cleanup is not listed twice.
    if (component.listedIn & callback) return;
    component.listedIn |= callback;
    added.push_back({component.type->component.order, component.age, &component});
}

void UpdateList::DropStopped() {
    if (!hasStopped) return;
    hasStopped = false;
    const auto stopped = [this](const Entry& entry) {
        if (entry.component->isRunning) return false;
        entry.component->listedIn &= ~callback;
        return true;
    };
    std::erase_if(entries, stopped);
    std::erase_if(added, stopped);
}

void UpdateList::MergeAdded() {
    if (added.empty()) return;
    std::sort(added.begin(), added.end());
    const auto oldCount = static_cast<std::ptrdiff_t>(entries.size());
    entries.insert(entries.end(), added.begin(), added.end());
    added.clear();
    // Both parts are sorted already, so merging them is enough.
    std::inplace_merge(entries.begin(), entries.begin() + oldCount, entries.end());
}

} // namespace engine
