#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/events/callback.h"

namespace engine {

// A list of operations that are called, in the order in which they were added, when something happens.
// A raise works on the list as it stood when it began: one removed meanwhile is still called, one added is not.
// A handler that throws ends the raise, and the raiser gets the exception.
template <class... Args>
class Event {
public:
    template <class Owner, class Operation>
    void Add(Owner* owner, Operation operation) {
        Add(Callback<Args...>(owner, std::move(operation)));
    }
    void Add(Callback<Args...> callback) {
        DropEnded();
        Changeable().push_back(std::move(callback));
    }

    // Takes away the last equal entry, if there is one.
    template <class Owner, class Operation>
    void Remove(Owner* owner, Operation operation) {
        Remove(Callback<Args...>(owner, operation));
    }
    void Remove(const Callback<Args...>& callback) {
        if (!callbacks) return;
        const auto found = std::find(callbacks->rbegin(), callbacks->rend(), callback);
        if (found == callbacks->rend()) return;
        const auto index = callbacks->rend() - found - 1;
        auto& list = Changeable();
        list.erase(list.begin() + index);
    }
    void Clear() { callbacks.reset(); }

    bool HasListeners() const {
        return callbacks &&
               std::any_of(callbacks->begin(), callbacks->end(), [](auto& callback) { return bool(callback); });
    }

    std::vector<Callback<Args...>> Callbacks() const { return callbacks ? *callbacks : List(); }

    void Raise(Args... args) const {
        const auto asItStood = callbacks;
        if (!asItStood) return;
        std::vector<KeepAlive> running;
        running.reserve(asItStood->size());
        for (const auto& callback : *asItStood) {
            if (callback) running.emplace_back(*callback.Owner());
        }
        for (const auto& callback : *asItStood) {
            if (callback) callback.CallEvenIfEnded(args...);
        }
    }

private:
    using List = std::vector<Callback<Args...>>;

    // A running raise holds the list too; then the change goes into a copy.
    List& Changeable() {
        if (!callbacks) {
            callbacks = std::make_shared<List>();
        } else if (callbacks.use_count() > 1) {
            callbacks = std::make_shared<List>(*callbacks);
        }
        return *callbacks;
    }
    void DropEnded() {
        if (!callbacks || callbacks->size() < callbacks->capacity()) return;
        std::erase_if(Changeable(), [](const auto& callback) { return !callback; });
    }

    std::shared_ptr<List> callbacks;
};

} // namespace engine
