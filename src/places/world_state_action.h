#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/objects/scene_object.h"

namespace murkwell {

// What changes in the world when a WorldStateChangerConfig fires.
class WorldStateAction {
public:
    virtual ~WorldStateAction() = default;
    virtual void Do() = 0;

    static void Describe(TypeBuilder<WorldStateAction>& type);
};

class GameObjectToggleWorldStateAction final : public WorldStateAction {
public:
    std::vector<Ref<SceneObject>> gameObjects;
    bool enabledIfMet = false;

    void Do() override;

    static void Describe(TypeBuilder<GameObjectToggleWorldStateAction>& type);
};

// Sets a mark in the save.
class BooleanSetWorldStateAction final : public WorldStateAction {
public:
    std::string boolName;
    bool enabledIfMet = false;

    void Do() override;

    static void Describe(TypeBuilder<BooleanSetWorldStateAction>& type);
};

} // namespace murkwell
