/*
 * Keeps the listeners of an event in a list that can change while it is being raised. A raise
 * shares the list through Raised, and a change made meanwhile goes into a copy. Entries carry
 * rising numbers, by which Subscriptions finds its own again. Those who leave are blanked first
 * and swept out later, together with entries whose owner is gone.
 */
#include "engine/events/event.h"

#include <algorithm>

namespace engine {

AnyCallback::AnyCallback() = default;
AnyCallback::AnyCallback(const AnyCallback& other) = default;
AnyCallback::AnyCallback(AnyCallback&& other) noexcept = default;
AnyCallback& AnyCallback::operator=(const AnyCallback& other) = default;
AnyCallback& AnyCallback::operator=(AnyCallback&& other) noexcept = default;
AnyCallback::~AnyCallback() = default;

void AnyCallback::Take(Trackable* newOwner, void* object, const void* method, std::size_t size, void (*toInvoke)()) {
    owner = Ref<Trackable>(newOwner);
    called.object = object;
    // Only size bytes are written and the rest stay zero, so operator== can compare the whole
    // array.
    std::memcpy(called.method.data(), method, size);
    invoke = toInvoke;
}

// For a function the method is empty, and the object is its shared address. That makes copies
// equal, but not two callbacks made from the same lambda.
bool AnyCallback::operator==(const AnyCallback& other) const {
    return owner == other.owner && called.object == other.called.object && called.method == other.called.method &&
           invoke == other.invoke;
}

AnyEvent::AnyEvent(const AnyEvent& other)
    : listeners(other.listeners ? std::make_shared<Listeners>(*other.listeners) : nullptr) {}

AnyEvent::~AnyEvent() = default;

AnyEvent& AnyEvent::operator=(const AnyEvent& other) {
    // The copy is made before the old list is let go, so assigning an event to itself works.
    // Subscriptions to the old list don't carry over.
    listeners = AnyEvent(other).listeners;
    return *this;
}

AnyEvent::List& AnyEvent::Listeners::Changeable() {
    if (list.use_count() > 1) list = std::make_shared<List>(*list);
    return *list;
}

void AnyEvent::Listeners::Keep(AnyCallback callback) {
    // Sweeping at this point keeps the list from growing without end when owners come and go but
    // nobody calls Remove.
    if (list->size() == list->capacity()) DropEmpty(); // before it grows
    Changeable().push_back({std::move(callback), ++lastNumber});
}

void AnyEvent::Listeners::DropEmpty() {
    std::erase_if(Changeable(), [](const Entry& entry) { return !entry.callback; });
    leftCount = 0;
}

// The entry stays behind empty for a while, so that many can leave one after the other.
void AnyEvent::Listeners::Leave(std::uint64_t number) {
    // The numbers rise along the list, so a binary search will do. A number that was swept out
    // already is not found, and nothing happens.
    const auto found = std::ranges::lower_bound(*list, number, {}, &Entry::number);
    if (found == list->end() || found->number != number) return;
    // Kept as an index, because Changeable may replace the list and the iterator would point into
    // the old one.
    const auto place = found - list->begin();
    Changeable()[static_cast<std::size_t>(place)].callback = {};
    // Sweeps once more than half have left: of 4 entries, the third to leave gives 6 > 4.
    if (++leftCount * 2 > list->size()) DropEmpty();
}

void AnyEvent::Keep(AnyCallback callback) {
    if (!listeners) listeners = std::make_shared<Listeners>();
    listeners->Keep(std::move(callback));
}

void AnyEvent::Remove(const AnyCallback& callback) {
    if (!listeners) return;
    const List& list = *listeners->list;
    const auto found =
        std::find_if(list.rbegin(), list.rend(), [&](const Entry& entry) { return entry.callback == callback; });
    if (found != list.rend()) listeners->Leave(found->number);
}

std::vector<AnyCallback> AnyEvent::Callbacks() const {
    std::vector<AnyCallback> callbacks;
    for (const Entry& entry : Raised(listeners)) {
        if (entry.callback) callbacks.push_back(entry.callback);
    }
    return callbacks;
}

bool AnyEvent::HasListeners() const {
    return listeners && std::ranges::any_of(*listeners->list, [](const Entry& entry) { return bool(entry.callback); });
}

AnyEvent::Raised::Raised(const std::shared_ptr<Listeners>& listeners) : list(listeners ? listeners->list : nullptr) {
    if (!list) return;
    running.reserve(list->size());
    for (const Entry& entry : *list) {
        // Owners already gone are passed over. Those alive now stay in memory until the raise
        // ends, even if a handler destroys them.
        if (entry.callback) running.emplace_back(*entry.callback.Owner());
    }
}

AnyEvent::Raised::~Raised() = default;

void Subscriptions::Keep(AnyEvent& event, const AnyCallback& callback) {
    event.Keep(callback);
    // Keep has just given out lastNumber, so it is the number of this entry.
    places.push_back({event.listeners, event.listeners->lastNumber});
}

void Subscriptions::End() {
    // The places are emptied first, so calling End again, even from within, does nothing.
    for (const Place& place : std::exchange(places, {})) {
        if (const auto listeners = place.listeners.lock()) listeners->Leave(place.number);
    }
}

} // namespace engine
