#pragma once

#include <string>

#include "engine/events/event.h"
#include "engine/input/control.h"

namespace engine {

// What is printed on the player's keyboard. Controls go by their place, whatever stands there.
class Keyboard {
public:
    // In the layout that is in use, such as "Z" on the key W in France. Empty where it is the control's own name.
    static const std::string& PrintOn(Control key);
    static inline Event<> layoutChanged;

    static void SetPrint(Control key, std::string print);
    static void ReadLayout(); // of the machine
    static void Forget();     // the engine stops
};

} // namespace engine
