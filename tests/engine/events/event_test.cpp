/*
 * Pins down the rules of Event: the order of calls, what a raise does when handlers change the
 * list, and when a listener's entries end. Hearers write into a shared string, so the order and
 * number of calls can be read from it. Entries belong to a Trackable owner, and each lasts until
 * it is removed or its owner dies. Ear shows the same for components, whose listening follows
 * their being enabled.
 */
#include "engine/events/event.h"

#include <gtest/gtest.h>

#include "engine/objects/scene_object.h"
#include "engine/objects/shared.h"
#include "engine/reflection/type_builder.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class Hearer : public Trackable {
public:
    // Only a reference to the string is kept, so the tests declare the string before their
    // hearers.
    explicit Hearer(std::string& heard, std::string name = "a") : heard(heard), name(std::move(name)) {}
    void Hear(int number) { heard += name + std::to_string(number) + " "; }
    void HearPlainly() { heard += name + " "; }

private:
    std::string& heard;
    std::string name;
};

class Ear final : public Component {
public:
    Event<int>* source = nullptr;
    int sum = 0;

    void OnEnabled() override {
        // The source is null when the component is first made, so it starts to listen only when it
        // is enabled again after the source is set.
        if (source) Listen(*source, &Ear::Hear);
    }
    static void Describe(TypeBuilder<Ear>& type) { type.Base<Component>(); }

private:
    void Hear(int number) { sum += number; }
};

} // namespace

TEST(Event, CallsInOrderOfSubscriptionAndRemovesTheLastEqualEntry) {
    std::string heard;
    Hearer a(heard, "a"), b(heard, "b");
    Event<int> event;
    event.Add(&a, &Hearer::Hear);
    event.Add(&b, &Hearer::HearPlainly);
    event.Add(&a, &Hearer::Hear);
    event.Raise(1);
    event.Remove(&a, &Hearer::Hear);
    // Nothing is removed here, since b was added with the other method. An entry is equal only if
    // both owner and method match.
    event.Remove(&b, &Hearer::Hear);
    event.Raise(2);
    // Removing the last entry of a leaves the one before b. Had the first gone instead, the text
    // would end in "b a2 ".
    EXPECT_EQ(heard, "a1 b a1 a2 b ");
}

TEST(Event, WorksOnTheListAsItStood) {
    std::string heard;
    Hearer first(heard, "first"), removed(heard, "removed"), added(heard, "added");
    Event<> event;
    event.Add(&first, [&] {
        // A raise calls those who were listening when it began: the removed one is still heard
        // once, and the added one not before the next raise. In that raise first adds it again,
        // and this second entry has to wait as well.
        event.Remove(&removed, &Hearer::HearPlainly);
        event.Add(&added, &Hearer::HearPlainly);
    });
    event.Add(&removed, &Hearer::HearPlainly);
    event.Raise();
    EXPECT_EQ(heard, "removed ");
    event.Raise();
    EXPECT_EQ(heard, "removed added ");
}

TEST(Event, KeepsPlainOwnersAliveWhileItRaises) {
    std::string heard;
    Hearer first(heard, "first");
    auto record = MakeShared<Hearer>(heard, "record");
    Event<> event;
    // This drops the only reference to the record. The raise holds its own until it ends, so the
    // record still hears this one, but not the next.
    event.Add(&first, [&] { record = {}; });
    event.Add(record.Get(), &Hearer::HearPlainly);
    event.Raise();
    EXPECT_EQ(heard, "record ");
    event.Raise();
    EXPECT_EQ(heard, "record ");
}

TEST(Event, AListenerMayBeDeletedWhileItHears) {
    std::string heard;
    auto first = std::make_unique<Hearer>(heard), second = std::make_unique<Hearer>(heard);
    Event<> event;
    // The handler deletes its own owner and goes on to use what it captured, so the event must
    // keep it intact until it returns. An owner held by a unique_ptr can't be kept alive, so the
    // second is skipped.
    event.Add(first.get(), [&] {
        first.reset();
        second.reset();
    });
    event.Add(second.get(), &Hearer::HearPlainly);
    event.Raise();
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(event.HasListeners());
}

TEST(Event, LetsAFailingHandlerEndTheRaise) {
    std::string heard;
    Hearer a(heard);
    Event<> event;
    event.Add(&a, [] { throw std::runtime_error("failed"); });
    event.Add(&a, &Hearer::HearPlainly);
    // The exception passes through Raise to the caller, and the handlers after the failing one are
    // not called.
    EXPECT_THROW(event.Raise(), std::runtime_error);
    EXPECT_EQ(heard, "");
}

TEST(Event, ComponentsListenWhileTheyAreEnabled) {
    TestEngine engine;
    Types::Add<Ear>();
    auto event = std::make_unique<Event<int>>();
    const auto ear = SceneObject::Make("ear")->Add<Ear>();
    ear->source = event.get();
    // Raising 100 while disabled makes a missed removal show in the sum. Listening twice after the
    // second enabling would give 3 instead of 2.
    for (const bool isEnabled : {false, true, false, true}) {
        ear->SetEnabled(isEnabled);
        event->Raise(isEnabled ? 1 : 100);
    }
    EXPECT_EQ(ear->sum, 2);
    // The event dies while the component still listens, and disabling it must then not touch the
    // event. The component's source now points to nothing, so it must not be enabled again.
    event.reset();
    ear->SetEnabled(false);
}

TEST(Event, ManyLeaveInAnyOrderAndTheOthersKeepTheirs) {
    std::string heard;
    std::vector<std::unique_ptr<Hearer>> listeners;
    Event<> event;
    for (int index = 0; index < 10; ++index) {
        listeners.push_back(std::make_unique<Hearer>(heard, std::to_string(index)));
        event.Add(listeners.back().get(), &Hearer::HearPlainly);
    }
    // Removes from the front, the back and the middle, which leaves 2, 6 and 7 in their old order.
    // The 0 added again goes to the end and does not get its old place back.
    for (const int index : {0, 9, 4, 3, 5, 1, 8}) event.Remove(listeners[index].get(), &Hearer::HearPlainly);
    event.Add(listeners[0].get(), &Hearer::HearPlainly);
    event.Raise();
    EXPECT_EQ(heard, "2 6 7 0 ");
}
