#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "engine/events/callback.h"

namespace engine {

// What all events have in common: the list of callbacks and its rules.
class AnyEvent {
public:
    AnyEvent() = default;
    AnyEvent(const AnyEvent& other);
    AnyEvent& operator=(const AnyEvent& other);
    ~AnyEvent();

    // Takes away the last equal entry, if there is one.
    void Remove(const AnyCallback& callback);
    void Clear() { listeners.reset(); }

    bool HasListeners() const;
    std::vector<AnyCallback> Callbacks() const;

protected:
    friend class Subscriptions;

    struct Entry {
        AnyCallback callback;
        std::uint64_t number; // grows along the list
    };
    using List = std::vector<Entry>;
    struct Listeners {
        std::shared_ptr<List> list = std::make_shared<List>();
        std::uint64_t lastNumber = 0;
        std::size_t leftCount = 0; // empty entries of those who left

        // A running raise holds the list too; then the change goes into a copy.
        List& Changeable();
        void Keep(AnyCallback callback);
        void Leave(std::uint64_t number);
        void DropEmpty();
    };

    // The list as it stood when a raise began, with its owners kept alive until the end.
    class Raised {
    public:
        explicit Raised(const std::shared_ptr<Listeners>& listeners);
        ~Raised();
        List::const_iterator begin() const { return list ? list->begin() : List::const_iterator(); }
        List::const_iterator end() const { return list ? list->end() : List::const_iterator(); }

    private:
        std::shared_ptr<const List> list;
        std::vector<KeepAlive> running;
    };

    void Keep(AnyCallback callback);
    template <class... Args>
    static void Call(const Entry& entry, Args... args) {
        if (entry.callback) entry.callback.Call<Args...>(args...);
    }

    std::shared_ptr<Listeners> listeners;
};

// A list of operations that are called, in the order in which they were added, when something happens.
// A raise works on the list as it stood when it began: one removed meanwhile is still called, one added is not.
// A handler that throws ends the raise, and the raiser gets the exception.
// A callback ends with its owner by itself. What a component hears only while it is enabled, it hears by
// Component::Listen. Who listens from one moment to another keeps Subscriptions, or calls Remove.
template <class... Args>
class Event : public AnyEvent {
public:
    template <class Owner, class Operation>
    void Add(Owner* owner, Operation operation) {
        Keep(Callback<Args...>(owner, std::move(operation)));
    }
    void Add(Callback<Args...> callback) { Keep(std::move(callback)); }

    using AnyEvent::Remove;
    template <class Owner, class Operation>
    void Remove(Owner* owner, Operation operation) {
        AnyEvent::Remove(Callback<Args...>(owner, std::move(operation)));
    }

    void Raise(Args... args) const {
        for (const Entry& entry : Raised(listeners)) Call<Args...>(entry, args...);
    }
};

// Entries of several events, which end together. The events may be gone by then.
class Subscriptions {
public:
    template <class... Args, class Owner, class Operation>
    void Add(Event<Args...>& event, Owner* owner, Operation operation) {
        Keep(event, Callback<Args...>(owner, std::move(operation)));
    }
    void End();

private:
    struct Place {
        std::weak_ptr<AnyEvent::Listeners> listeners;
        std::uint64_t number;
    };

    void Keep(AnyEvent& event, const AnyCallback& callback);

    std::vector<Place> places;
};

} // namespace engine
