#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/transform.h"

namespace murkwell {

// Where the player is, which is the middle of the fog.
class PlayerProxy : public Component {
public:
    virtual Vector3 GetPlayerPosition() = 0;

    static void Describe(TypeBuilder<PlayerProxy>& type);
};

class RealPlayerProxy final : public PlayerProxy {
public:
    Vector3 GetPlayerPosition() override;

    static void Describe(TypeBuilder<RealPlayerProxy>& type);

private:
    Ref<Transform> _backupPlayerPos;
};

// For scenes without a boat.
class DummyPlayerProxy final : public PlayerProxy {
public:
    Ref<Transform> fakePlayerTransform;

    Vector3 GetPlayerPosition() override { return fakePlayerTransform->Position(); }

    static void Describe(TypeBuilder<DummyPlayerProxy>& type);
};

} // namespace murkwell
