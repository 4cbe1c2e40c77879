/*
 * Declares a grid entry for an owned item and a variant of it for books. Canvas events reach the
 * handlers of the base class, which mark the item as seen, and selecting and submitting also raise
 * events for the owner. The variant changes nothing but RefreshUI, which the base calls after each
 * change.
 */
#pragma once

#include "core/prelude.h"
#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class NonSpatialItemInstance;
class NonSpatialItemTooltipRequester;

// Something that the player keeps in his cabin. Whatever he does with it, it isn't new any more.
class NonSpatialGridEntryUI : public Component,
                              public SelectHandler,
                              public SubmitHandler,
                              public PointerClickHandler,
                              public DeselectHandler,
                              public PointerEnterHandler {
public:
    Ref<engine::Button> Button;
    // Set by Init, which has to run before any input or refresh, since these read the item.
    Shared<NonSpatialItemInstance> ItemInstance;
    Event<Ref<NonSpatialGridEntryUI>> OnEntrySelected;
    Event<Ref<NonSpatialGridEntryUI>> OnEntrySubmitted;

    void OnSubmit(const CanvasEvent& event) override;
    void OnSelect(const CanvasEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override { OnSubmit(event); }
    // Leaving an entry counts as having seen it, just as entering it with the pointer does.
    void OnDeselect(const CanvasEvent&) override { MarkSeen(); }
    void OnPointerEnter(const PointerEvent&) override { MarkSeen(); }

    void Init(Shared<NonSpatialItemInstance> itemInstance);
    // Runs again after each input, so an override must bear repeated calls and should call this
    // one for the unseen icon.
    virtual void RefreshUI();

    static void Describe(TypeBuilder<NonSpatialGridEntryUI>& type);

protected:
    // Open to derived classes because the base doesn't fill it: the book's refresh chooses the
    // text.
    Ref<LocalisedText> localizedDescriptionTextField;

private:
    void MarkSeen();

    Ref<NonSpatialItemTooltipRequester> tooltipRequester;
    Ref<Image> unseenItemIcon;
    Ref<LocalisedText> localizedNameTextField;
};

// A book, with how far the player has read it.
class ResearchableGridEntryUI final : public NonSpatialGridEntryUI {
public:
    void RefreshUI() override;

    static void Describe(TypeBuilder<ResearchableGridEntryUI>& type);

private:
    Ref<LocalisedText> localizedStatusTextField;
    Ref<Image> backgroundImage;
    Ref<Image> achievedImage;
    Asset<Sprite> achievedSprite;
    Asset<Sprite> unachievedSprite;
    Ref<Text> statusTextField;
    // Takes no percentage, unlike the two below.
    LocalisedString completeStatusStringRef;
    LocalisedString activeStatusStringRef; // with the percentage, as the next
    LocalisedString inactiveStatusStringRef;
    LocalisedString activeDescriptionStringRef;
    LocalisedString inactiveDescriptionStringRef;
};

} // namespace murkwell
