#pragma once

#include <vector>

#include "engine/objects/component.h"

namespace engine {

// The running components that want one kind of update, by order value, then age.
class UpdateList {
public:
    explicit constexpr UpdateList(ComponentTraits::Callbacks callback) : callback(callback) {}

    void Add(Component& component);
    void MarkChanged() { hasStopped = true; }
    // Before components are freed, and before each run.
    void DropStopped();

    // Calls update for each. Those that are added meanwhile wait for the next run.
    template <class Update>
    void Run(Update update) {
        DropStopped();
        MergeAdded();
        for (const Entry& entry : entries) {
            if (entry.component->isRunning) update(*entry.component);
        }
    }

private:
    struct Entry {
        int order;
        std::uint64_t age;
        Component* component;
        bool operator<(const Entry& other) const {
            return order != other.order ? order < other.order : age < other.age;
        }
    };
    void MergeAdded();

    ComponentTraits::Callbacks callback;
    std::vector<Entry> entries;
    std::vector<Entry> added;
    bool hasStopped = false;
};

} // namespace engine
