#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class MurkwellPlayerActionBase;

// Binds an element of the screen to the actions that it stands for.
class UIElementActionActivator final : public Component {
public:
    std::vector<std::string> promptKeys;

    bool MatchesAction(const MurkwellPlayerActionBase& inAction) const;

    static void Describe(TypeBuilder<UIElementActionActivator>& type);
};

} // namespace murkwell
