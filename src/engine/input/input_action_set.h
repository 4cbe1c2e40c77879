#pragma once

#include <string_view>

#include "engine/events/event.h"
#include "engine/input/input_action.h"
#include "engine/input/input_device.h"

namespace engine {

// All that the player can do, and the way in which he does it now. A game derives its own set, makes its actions in
// the constructor and keeps them as members.
class InputActionSet : public Trackable {
public:
    InputActionSet();
    ~InputActionSet() override;

    // A name that is taken is an error of ours.
    Shared<InputAction> Add(std::string name, std::vector<Binding> defaults);
    Shared<InputAction> Find(std::string_view name) const;                      // empty when there is none
    const std::vector<Shared<InputAction>>& Actions() const { return actions; } // in the order in which they were made

    // What worked any of its actions last. Mouse movement does not count. Raises the notice when it changes.
    InputSourceKind LastSource() const { return lastSource; }
    DeviceStyle LastStyle() const { return lastStyle; }
    void SetLastSource(InputSourceKind kind, DeviceStyle style);
    Event<InputSourceKind, DeviceStyle> sourceChanged;

    // The player's bindings as a text. Loading starts from the defaults; what the text doesn't say, or says in a way
    // that can't be read, stays so.
    std::string SaveBindings() const;
    void LoadBindings(std::string_view text);

    // One input may be bound to several actions. While an action listens, nobody else hears of what is pressed.
    bool IsListening() const { return bool(listening); }
    ListenOptions listenOptions;
    Event<Shared<InputAction>> bindingAdded;
    Event<Shared<InputAction>> listeningEnded; // with a binding or without

    // What was pressed in this frame on any device, whether an action has it or not.
    static Control FirstPressed(const ListenOptions& options = {});

    static void RunFrame(); // the frame's step

protected:
    // Whether an input that was pressed while the action listens becomes its binding. If not, listening ends.
    virtual bool Accepts(const InputAction& /*action*/, const Binding& /*found*/) { return true; }

private:
    friend class InputAction;
    void RecordSource();
    void Listen();
    void EndListening();

    std::vector<Shared<InputAction>> actions;
    Shared<InputAction> listening;
    InputSourceKind lastSource = InputSourceKind::NONE;
    DeviceStyle lastStyle = DeviceStyle::GENERIC;
};

} // namespace engine
