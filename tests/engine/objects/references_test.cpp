/*
 * Checks how weak Refs and owning Shareds behave when they see an object through an interface that
 * is no Component. A Door ends with the scene object it was added to, while a Key lasts until its
 * last Shared lets go. Once the target is gone, a reference reads as empty and throws when used.
 */
#include "engine/objects/scene.h"
#include "engine/objects/shared.h"
#include "support/recorder.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class Lockable {
public:
    virtual ~Lockable() = default;
    virtual bool IsLocked() const = 0;
};

class Door final : public Component, public Lockable {
public:
    bool IsLocked() const override { return true; }
    static void Describe(TypeBuilder<Door>& type) { type.Base<Component>(); }
};

struct Key final : Trackable, Lockable {
    bool IsLocked() const override { return false; }
};

} // namespace

TEST(References, SeeAComponentThroughAnInterface) {
    TestEngine engine;
    Types::Add<Door>();
    auto object = SceneObject::Make("door");
    const Ref<Door> door = object->Add<Door>();
    const Ref<Lockable> lockable = object->Get<Lockable>();
    EXPECT_TRUE(lockable->IsLocked());
    // Door's Lockable part and its Component part lie at different addresses, yet both references
    // have to count as the same object.
    EXPECT_EQ(lockable, door);
    EXPECT_EQ(lockable.As<Component>(), door);
    EXPECT_FALSE(lockable.As<Transform>());
    EXPECT_EQ(Scenes::FindFirst<Lockable>(), lockable);
    DestroyNow(object);
    EXPECT_FALSE(lockable);
    EXPECT_EQ(lockable, nullptr);
    EXPECT_THROW(lockable->IsLocked(), NullReference);
}

TEST(References, ARecordLivesWhileItIsShared) {
    auto key = MakeShared<Key>();
    const Ref<Key> weak = key.Get();
    Shared<Lockable> other = key;
    EXPECT_EQ(other, key);
    key = {};
    EXPECT_TRUE(weak);
    EXPECT_EQ(other.As<Key>().Get(), weak.Get());
    other = {};
    EXPECT_FALSE(weak);
    EXPECT_THROW(other->IsLocked(), NullReference);
}
