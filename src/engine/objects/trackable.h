#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

namespace engine {

// Thrown when an empty reference is used.
class NullReference : public std::runtime_error {
public:
    explicit NullReference(const char* kind);
    [[noreturn]] static void Throw(const char* kind); // smaller than a throw wherever something is used
};

// What references and kept callbacks need to know about their target. Scene objects, components, data assets and
// plain records that listen to events derive from it.
class Trackable : public std::enable_shared_from_this<Trackable> {
public:
    Trackable() = default;
    Trackable(const Trackable&) : std::enable_shared_from_this<Trackable>() {}
    Trackable& operator=(const Trackable&) { return *this; }
    virtual ~Trackable();

    bool IsAlive() const { return !ended; }

protected:
    // Empties every Ref to this object, wherever it is kept.
    void EndLife();

    // Somebody keeps its memory.
    bool IsPinned() const { return life && life->pins > 0; }

private:
    friend class Lifecycle;
    template <class T>
    friend class Ref;
    friend class KeepAlive;

    struct Life {
        bool alive = true;
        std::uint32_t holders = 0;
        std::uint32_t pins = 0;
    };

    Life* ShareLife() const;
    static void Release(Life* life) {
        if (--life->holders == 0) Free(life);
    }
    static void Free(Life* life);

    mutable Life* life = nullptr;
    bool ended = false;
};

// Holds a scene object, a component or another trackable weakly: empty as soon as its target is destroyed.
// T may be an interface that the target implements.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target(target) {
        if (target) Hold(AsTrackable(target)->ShareLife());
    }
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& other) : target(other.target) { Hold(other.life); }
    Ref(Ref&& other) noexcept
        : target(std::exchange(other.target, nullptr)), life(std::exchange(other.life, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}
    ~Ref() {
        if (life) Trackable::Release(life);
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(target, other.target);
        std::swap(life, other.life);
        return *this;
    }

    T* Get() const { return life && life->alive ? target : nullptr; }
    explicit operator bool() const { return life && life->alive; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) NullReference::Throw("a reference");
        return *target;
    }

    // The same object seen as another type, or empty when it is none.
    template <class U>
    Ref<U> As() const {
        return Ref<U>(dynamic_cast<U*>(Get()));
    }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        return *this ? life == other.life : !other;
    }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    template <class U>
    friend class Ref;

    static const Trackable* AsTrackable(T* target) {
        if constexpr (std::is_base_of_v<Trackable, T>) {
            return target;
        } else {
            auto* trackable = dynamic_cast<const Trackable*>(target);
            if (!trackable) NullReference::Throw("an interface without a trackable object");
            return trackable;
        }
    }
    void Hold(Trackable::Life* shared) {
        life = shared;
        if (life) ++life->holders;
    }

    T* target = nullptr;
    Trackable::Life* life = nullptr;
};

// Keeps the memory of an owner while one of its own functions still runs or waits: a plain record lives on, a
// component's memory is not freed before the last one has gone. Whoever owns another kind of trackable may still
// delete it meanwhile.
class KeepAlive {
public:
    explicit KeepAlive(Trackable& owner);
    KeepAlive(KeepAlive&& other) noexcept : record(std::move(other.record)), life(std::exchange(other.life, nullptr)) {}
    KeepAlive& operator=(KeepAlive&&) = delete;
    ~KeepAlive();

private:
    std::shared_ptr<Trackable> record;
    Trackable::Life* life = nullptr;
};

} // namespace engine
