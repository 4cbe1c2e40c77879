#pragma once

#include "fishing/poi.h"

namespace engine {
class Collider;
}

namespace murkwell {

// Starts a talk when the player looks at it.
class ConversationPOI : public POI {
public:
    Ref<Collider> interactCollider; // on while there is something to say

    bool CanBeGhostWindTarget() const override;

    static void Describe(TypeBuilder<ConversationPOI>& type);

private:
    void OnFirstFrame() override;
};

class AutoMovePOI final : public ConversationPOI {
public:
    static void Describe(TypeBuilder<AutoMovePOI>& type);

private:
    void OnFirstFrame() override;
};

class ExplosivePOI final : public ConversationPOI {
public:
    static void Describe(TypeBuilder<ExplosivePOI>& type);

private:
    void OnFirstFrame() override;
};

class InspectPOI final : public ConversationPOI {
public:
    static void Describe(TypeBuilder<InspectPOI>& type);
};

} // namespace murkwell
