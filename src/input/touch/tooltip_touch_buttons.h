#pragma once

#include <string>
#include <string_view>

#include "core/prelude.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace murkwell {

// What fingers press in the tooltip of an item, by the prompts of the actions.
class TooltipTouchButtonManager final : public Component {
public:
    void SetButtonVisiblity(std::string_view key, bool visibility);

    static void Describe(TypeBuilder<TooltipTouchButtonManager>& type);

private:
    Dictionary<std::string, Ref<SceneObject>> buttons;
};

// The same for shops: with something in his hands the player buys nothing.
class StoreTooltipButtonController final : public Component {
public:
    void SetButtonVisibility(std::string_view key, bool visibility);

    static void Describe(TypeBuilder<StoreTooltipButtonController>& type);

private:
    Dictionary<std::string, Ref<SceneObject>> buttons;
};

} // namespace murkwell
