#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "ui/ui_enums.h"

namespace murkwell {

class BaseDestination;

// The screen of a destination.
class BaseDestinationUI : public Component {
public:
    UIWindowType windowType = UIWindowType::NONE;
    bool hasFinishedLoading = false; // it is open and takes input

    void Show(Ref<BaseDestination> newDestination);
    void Hide();

    static void Describe(TypeBuilder<BaseDestinationUI>& type);
};

} // namespace murkwell
