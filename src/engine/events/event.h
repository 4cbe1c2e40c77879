#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/events/callback.h"

namespace engine {

// What all events have in common: the list of callbacks and its rules.
class AnyEvent {
public:
    // Takes away the last equal entry, if there is one.
    void Remove(const AnyCallback& callback);
    void Clear() { callbacks.reset(); }

    bool HasListeners() const;
    std::vector<AnyCallback> Callbacks() const { return callbacks ? *callbacks : List(); }

protected:
    using List = std::vector<AnyCallback>;

    // The list as it stood when a raise began, with its owners kept alive until the end.
    class Listeners {
    public:
        explicit Listeners(const std::shared_ptr<List>& callbacks);
        List::const_iterator begin() const { return list ? list->begin() : List::const_iterator(); }
        List::const_iterator end() const { return list ? list->end() : List::const_iterator(); }

    private:
        std::shared_ptr<const List> list;
        std::vector<KeepAlive> running;
    };

    void Keep(AnyCallback callback);
    template <class... Args>
    static void Call(const AnyCallback& callback, Args... args) {
        if (callback) callback.Call<Args...>(args...);
    }

    std::shared_ptr<List> callbacks;

private:
    // A running raise holds the list too; then the change goes into a copy.
    List& Changeable();
};

// A list of operations that are called, in the order in which they were added, when something happens.
// A raise works on the list as it stood when it began: one removed meanwhile is still called, one added is not.
// A handler that throws ends the raise, and the raiser gets the exception.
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
        for (const AnyCallback& callback : Listeners(callbacks)) Call<Args...>(callback, args...);
    }
};

} // namespace engine
