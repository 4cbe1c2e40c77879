#pragma once

#include "harvest/poi.h"

namespace murkwell {

// Starts a talk when the player looks at it.
class ConversationPOI : public POI {
public:
    static void Describe(TypeBuilder<ConversationPOI>& type);
};

class AutoMovePOI final : public ConversationPOI {
public:
    static void Describe(TypeBuilder<AutoMovePOI>& type);
};

class ExplosivePOI final : public ConversationPOI {
public:
    static void Describe(TypeBuilder<ExplosivePOI>& type);
};

class InspectPOI final : public ConversationPOI {
public:
    static void Describe(TypeBuilder<InspectPOI>& type);
};

} // namespace murkwell
