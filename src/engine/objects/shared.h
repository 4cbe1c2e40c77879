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
    explicit Shared(std::shared_ptr<T> record) : record(std::move(record)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Shared(const Shared<U>& other) : record(other.Pointer()) {}

    T* Get() const { return record.get(); }
    explicit operator bool() const { return record != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!record) throw NullReference("a shared record");
        return *record;
    }
    const std::shared_ptr<T>& Pointer() const { return record; }

    // The same record seen as another type, or empty when it is none.
    template <class U>
    Shared<U> As() const {
        return Shared<U>(std::dynamic_pointer_cast<U>(record));
    }

    template <class U>
    bool operator==(const Shared<U>& other) const {
        return record == other.Pointer();
    }
    bool operator==(std::nullptr_t) const { return !record; }

private:
    std::shared_ptr<T> record;
};

template <class T, class... Arguments>
Shared<T> MakeShared(Arguments&&... arguments) {
    return Shared<T>(std::make_shared<T>(std::forward<Arguments>(arguments)...));
}

} // namespace engine
