#include "engine/events/event.h"

#include <algorithm>

namespace engine {

bool AnyCallback::operator==(const AnyCallback& other) const {
    return owner == other.owner && called.object == other.called.object && called.method == other.called.method &&
           invoke == other.invoke;
}

AnyEvent::List& AnyEvent::Changeable() {
    if (!callbacks) {
        callbacks = std::make_shared<List>();
    } else if (callbacks.use_count() > 1) {
        callbacks = std::make_shared<List>(*callbacks);
    }
    return *callbacks;
}

void AnyEvent::Keep(AnyCallback callback) {
    // Before the list grows, those whose owners are gone make room.
    if (callbacks && callbacks->size() == callbacks->capacity())
        std::erase_if(Changeable(), [](const auto& one) { return !one; });
    Changeable().push_back(std::move(callback));
}

void AnyEvent::Remove(const AnyCallback& callback) {
    if (!callbacks) return;
    const auto found = std::find(callbacks->rbegin(), callbacks->rend(), callback);
    if (found == callbacks->rend()) return;
    const auto index = callbacks->rend() - found - 1;
    auto& list = Changeable();
    list.erase(list.begin() + index);
}

bool AnyEvent::HasListeners() const {
    return callbacks &&
           std::any_of(callbacks->begin(), callbacks->end(), [](auto& callback) { return bool(callback); });
}

AnyEvent::Listeners::Listeners(const std::shared_ptr<List>& callbacks) : list(callbacks) {
    if (!list) return;
    running.reserve(list->size());
    for (const AnyCallback& callback : *list) {
        if (callback) running.emplace_back(*callback.Owner());
    }
}

} // namespace engine
