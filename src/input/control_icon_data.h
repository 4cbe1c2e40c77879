#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/input/control.h"
#include "engine/math/dictionary.h"
#include "engine/render/texture.h"
#include "input/interaction_type_enum.h"

namespace murkwell {

// The picture of a key, a mouse button or a controller's button.
struct ControlIconData {
    Asset<Sprite> upSprite;
    Asset<Sprite> downSprite; // while it is pressed
    std::string upSpriteName; // in texts
    std::string downSpriteName;

    void TakeNames(); // from the sprites

    static void Describe(TypeBuilder<ControlIconData>& type);
};

class BaseControlIconData : public DataAsset {
public:
    static void Describe(TypeBuilder<BaseControlIconData>& type);
};

// The pictures of one family of devices, by the names of its controls.
class ControlIconTable : public BaseControlIconData {
public:
    Dictionary<Control, ControlIconData> controlIcons;

    const ControlIconData* Find(const Control& control) const; // nullptr when there is none
    void GenerateNames();

    static void Describe(TypeBuilder<ControlIconTable>& type);
};

class DeviceControlIconData final : public ControlIconTable {
public:
    static void Describe(TypeBuilder<DeviceControlIconData>& type);
};
class KeyboardControlIconData final : public ControlIconTable {
public:
    Dictionary<std::string, ControlIconData> prints; // on keyboards of other countries, but for A to Z

    const ControlIconData* FindPrinted(const Control& key) const; // as the player's keyboard looks

    static void Describe(TypeBuilder<KeyboardControlIconData>& type);
};
class MouseControlIconData final : public ControlIconTable {
public:
    static void Describe(TypeBuilder<MouseControlIconData>& type);
};

// Names the text sprites of the on-screen controls.
class TouchSpecialIconData final : public BaseControlIconData {
public:
    Dictionary<InteractionTypeEnum, std::string> controlIcons;

    static void Describe(TypeBuilder<TouchSpecialIconData>& type);
};

} // namespace murkwell
