#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/render/texture.h"

namespace engine {
class Button;
class Image;
class LocalisedText;
} // namespace engine

namespace murkwell {

class TabShowQuery;
class TabbedPanel;

// The button of a tab. Its picture says whether the tab is the current one and whether it can be entered.
class TabUI final : public Component {
public:
    Ref<Button> button;
    Ref<TabShowQuery> tabShowQuery;
    Asset<Sprite> selectedSprite;
    Asset<Sprite> unselectedSprite;
    Asset<Sprite> lockedSprite;
    Ref<Image> tabImage; // its icon
    Ref<LocalisedText> tabLocalizedString;

    static void Describe(TypeBuilder<TabUI>& type);
};

struct TabConfig {
    Ref<TabbedPanel> panel;
    Ref<TabUI> tab;

    static void Describe(TypeBuilder<TabConfig>& type);
};

} // namespace murkwell
