#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/render/texture.h"
#include "items/item_enums.h"

namespace engine {
class Image;
}

// What a scene shows or leaves out when it starts, as the build and the save say.
namespace murkwell {

enum class BuildEnvironment { NONE = 0, PROD = 1, STAGE = 2, ALL = -1 };
inline EnumTable Describe(BuildEnvironment) {
    using enum BuildEnvironment;
    return EnumTable::Of<NONE, PROD, STAGE, ALL>(EnumTable::FLAGS);
}

// Takes its object away in builds that it is not for.
class SKUSpecificDisabler final : public Component {
public:
    Platform supportedPlatforms = Platform::NONE;
    BuildEnvironment supportedBuilds = BuildEnvironment::NONE;
    bool destroyIfUnavailable = true; // else it is only switched off

    static void Describe(TypeBuilder<SKUSpecificDisabler>& type);

private:
    void OnCreated() override;
};

// Shows one of two pictures, as a mark in the save says.
class BoolImageSwitcher final : public Component {
public:
    Ref<Image> image;
    std::string boolKey;
    Asset<Sprite> trueSprite;
    Asset<Sprite> falseSprite;

    static void Describe(TypeBuilder<BoolImageSwitcher>& type);

private:
    void OnEnabled() override;
};

// Shows one of two objects, as a mark in the save says.
class BoolObjectEnabler final : public Component {
public:
    std::string boolKey;
    Ref<SceneObject> trueObject;
    Ref<SceneObject> falseObject;

    static void Describe(TypeBuilder<BoolObjectEnabler>& type);

private:
    void OnEnabled() override;
};

// Shows objects after a talk has been heard, or until then.
class ToggleObjectByDialogueNodeVisit final : public Component {
public:
    std::string dialogueNode;
    bool stateIfVisited = false;
    std::vector<Ref<SceneObject>> gameObjects;

    static void Describe(TypeBuilder<ToggleObjectByDialogueNodeVisit>& type);

private:
    void OnEnabled() override;
    void Refresh();
};

} // namespace murkwell
