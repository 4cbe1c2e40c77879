#pragma once

#include <memory>

#include "engine/objects/trackable.h"

namespace engine {

// Holds a plain record that others point at too. The record lives as long as somebody holds it.
template <class T>
class Shared {
public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    explicit Shared(const std::shared_ptr<T>& record) : Shared(record, record.get()) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Shared(const Shared<U>& other) : Shared(other.record, other.Get()) {}

    T* Get() const { return static_cast<T*>(record.get()); }
    explicit operator bool() const { return record != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!record) NullReference::Throw("a shared record");
        return *Get();
    }

    // The same record seen as another type, or empty when it is none.
    template <class U>
    Shared<U> As() const {
        auto* other = dynamic_cast<U*>(Get());
        return other ? Shared<U>(record, other) : Shared<U>();
    }

    template <class U>
    bool operator==(const Shared<U>& other) const {
        return Get() == other.Get();
    }
    bool operator==(std::nullptr_t) const { return !record; }

private:
    template <class U>
    friend class Shared;

    Shared(const std::shared_ptr<void>& owner, T* record) : record(owner, record) {}

    std::shared_ptr<void> record; // its address is that of the T; one kind of pointer for all keeps programs small
};

template <class T, class... Arguments>
Shared<T> MakeShared(Arguments&&... arguments) {
    return Shared<T>(std::make_shared<T>(std::forward<Arguments>(arguments)...));
}

} // namespace engine
