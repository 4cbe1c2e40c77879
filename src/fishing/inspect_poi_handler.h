#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class ConversationPOI;

// Offers to have a look at something, which starts a talk.
class InspectPOIHandler final : public Component {
public:
    bool IsHandlerActive = false;

    void Activate(Ref<ConversationPOI> poi);
    void Deactivate();

    static void Describe(TypeBuilder<InspectPOIHandler>& type);
};

} // namespace murkwell
