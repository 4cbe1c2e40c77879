#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/localisation/locale.h"
#include "engine/math/dictionary.h"
#include "engine/text/text.h"

// What follows the player's language besides the texts themselves.
namespace murkwell {

// Takes the font of the language from a table of assets. A language without one keeps the text's own.
class LocalizeFontBypass final : public Component {
public:
    Ref<Text> textField;
    std::string tableString;
    std::string tableEntryString;

    void RefreshFont();

    static void Describe(TypeBuilder<LocalizeFontBypass>& type);

private:
    void OnEnabled() override;
    void OnLocaleChanged(Asset<Locale>) { RefreshFont(); }
};

// Shows another picture in some languages.
class LocalizedSprite final : public Component {
public:
    Ref<Image> image;
    Asset<Sprite> defaultSprite;
    Dictionary<Asset<Locale>, Asset<Sprite>> spriteOverrides;

    void OnLocaleChanged(Asset<Locale> locale);

    static void Describe(TypeBuilder<LocalizedSprite>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
