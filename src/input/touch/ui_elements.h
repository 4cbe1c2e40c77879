#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/rect_transform.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace murkwell {

// Names elements of the game's screens for the touch controls, which outlive them.
class UIElementBridge final : public Component {
public:
    Ref<RectTransform> GetElementByID(const std::string& id) const { return mappedUIElements.GetOr(id, {}); }

    static void Describe(TypeBuilder<UIElementBridge>& type);

private:
    void OnCreated() override;

    Dictionary<std::string, Ref<RectTransform>> mappedUIElements;
};

// Lays the touch control beside it over such an element.
class UIElementFinder final : public Component {
public:
    static void Describe(TypeBuilder<UIElementFinder>& type);

private:
    void OnEnabled() override;

    std::string elementID;
};

} // namespace murkwell
