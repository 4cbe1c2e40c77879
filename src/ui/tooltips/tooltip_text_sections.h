/*
 * Declares four text sections of a tooltip: the header, the description, the additional note and
 * what a book is about. Each is filled through an Init for its kind of source; the header and the
 * description have overloads for an item, an upgrade and two kinds of requester, so the caller's
 * argument type picks the path. Each hands its class to the reflection builder in Describe.
 */
#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_string.h"
#include "engine/localisation/localised_text.h"
#include "ui/tooltips/tooltip_section.h"

namespace murkwell {

// References to these classes need no full definition here, but code that reads their members must
// include their headers.
class AbilityTooltipRequester;
class ItemData;
class ResearchableItemInstance;
class TextTooltipRequester;
class UpgradeData;

// The name of the thing, with or without its icon.
class TooltipSectionHeader final : public TooltipSection {
public:
    // Takes an Asset, the type of the itemData field, where the description's Init takes a plain
    // ItemData.
    void Init(const Asset<ItemData>& item, bool isObscured); // whose name may be a secret
    void Init(const TextTooltipRequester& requester);
    void Init(const AbilityTooltipRequester& requester);
    void Init(const UpgradeData& upgrade);

    void SetObscured(bool isObscured);
    void RefreshString(); // of an item

    static void Describe(TypeBuilder<TooltipSectionHeader>& type);

private:
    Ref<Text> headerTextField;
    Ref<LocalisedText> headerLocalizedString;
    LocalisedString obscuredHeaderKey;
    Ref<Image> iconImage; // may be absent
    bool obscured = false;
    Asset<ItemData> itemData;
};

// What the thing is.
class TooltipSectionDescription final : public TooltipSection {
public:
    void Init(const ItemData& item);
    void Init(const TextTooltipRequester& requester);
    void Init(const AbilityTooltipRequester& requester);
    void Init(const UpgradeData& upgrade);

    static void Describe(TypeBuilder<TooltipSectionDescription>& type);

private:
    // The colour is passed along with the text, so no caller can give one without the other.
    void Show(LocalisedString text, const Colour& colour);

    Ref<Text> descriptionTextField;
    Ref<LocalisedText> localizedDescriptionField;
    // All four parts are 1 until another value is set.
    Colour insaneTextColor{1, 1, 1, 1};
};

class TooltipSectionAdditionalNote final : public TooltipSection {
public:
    void Init(const ItemData& item);

    static void Describe(TypeBuilder<TooltipSectionAdditionalNote>& type);

private:
    Ref<LocalisedText> localizedDescriptionField;
};

// What a book is about; a secret until it has been read.
class TooltipSectionResearchableDescription final : public TooltipSection {
public:
    void Init(const ResearchableItemInstance& book);

    static void Describe(TypeBuilder<TooltipSectionResearchableDescription>& type);

private:
    Ref<Text> descriptionTextField;
    Ref<LocalisedText> localizedDescriptionField;
    LocalisedString unreadDescriptionKey;
};

} // namespace murkwell
