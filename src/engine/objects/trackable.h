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
    friend class AnyRef;
    friend class KeepAlive;
    friend class Lifecycle;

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

// What every Ref is in memory.
class AnyRef {
public:
    AnyRef() = default;
    // The address is that of the owner's part which the reference is about.
    AnyRef(void* address, const Trackable& owner) : address(address), life(owner.ShareLife()) { ++life->holders; }
    AnyRef(const AnyRef& other) : address(other.address), life(other.life) {
        if (life) ++life->holders;
    }
    AnyRef(AnyRef&& other) noexcept
        : address(std::exchange(other.address, nullptr)), life(std::exchange(other.life, nullptr)) {}
    ~AnyRef() {
        if (life) Trackable::Release(life);
    }
    AnyRef& operator=(AnyRef other) noexcept {
        std::swap(address, other.address);
        std::swap(life, other.life);
        return *this;
    }

    void* Address() const { return *this ? address : nullptr; }
    explicit operator bool() const { return life && life->alive; }

protected:
    bool IsSame(const AnyRef& other) const { return *this ? life == other.life : !other; }

private:
    void* address = nullptr;
    Trackable::Life* life = nullptr;
};

// Holds a scene object, a component or another trackable weakly: empty as soon as its target is destroyed.
// T may be an interface that the target implements.
template <class T>
class Ref : public AnyRef {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) {
        if (target) AnyRef::operator=(AnyRef(target, *AsTrackable(target)));
    }
    Ref(T& target) : AnyRef(&target, *AsTrackable(&target)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return static_cast<T*>(Address()); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* target = Get();
        if (!target) NullReference::Throw("a reference");
        return *target;
    }

    // The same object seen as another type, or empty when it is none.
    template <class U>
    Ref<U> As() const {
        return Ref<U>(dynamic_cast<U*>(Get()));
    }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        return IsSame(other);
    }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    static const Trackable* AsTrackable(T* target) {
        if constexpr (std::is_base_of_v<Trackable, T>) {
            return target;
        } else {
            auto* trackable = dynamic_cast<const Trackable*>(target);
            if (!trackable) NullReference::Throw("an interface without a trackable object");
            return trackable;
        }
    }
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
