/*
 * Gives controls of the settings a common row with title and tooltip, and turns the canvas's
 * callbacks into events. The two classes don't refer to each other: a control inherits from
 * SettingsRow, while the notifier is a component of its own that others listen to.
 */
#pragma once

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"

namespace murkwell {

class SKUSpecificLocalizedString;
class TextTooltipRequester;

// Base of the controls that have a row to themselves, with a title and a tooltip that explains it.
class SettingsRow : public Component {
public:
    static void Describe(TypeBuilder<SettingsRow>& type);

protected:
    // A derived class that overrides this must call it, or its title and tooltip are never filled
    // in.
    void OnCreated() override;

    Ref<TextTooltipRequester> textTooltipRequester;

private:
    LocalisedString localizedString;
    // When it is empty after any replacement, the row has no tooltip.
    LocalisedString tooltipDescriptionString;
    // Optional, like the one for the description: without it the row's own text is used.
    Ref<SKUSpecificLocalizedString> SKUSpecificLocalizedTitleString;
    Ref<SKUSpecificLocalizedString> SKUSpecificLocalizedDescriptionString;
    Ref<LocalisedText> localizedStringField; // the title's label
    bool showTooltip = true;
};

// Tells others what the player does with a row.
class SettingsUIComponentEventNotifier final : public Component,
                                               public PointerClickHandler,
                                               public SubmitHandler,
                                               public SelectHandler,
                                               public PointerEnterHandler,
                                               public PointerExitHandler {
public:
    using Notifier = Ref<SettingsUIComponentEventNotifier>;
    Event<> OnComponentSubmitted; // also by a click
    // This event and the pointer ones carry the notifier itself, so one listener can serve several
    // rows and tell them apart.
    Event<Notifier> OnComponentSelected;
    Event<Notifier> OnPointerEntered;
    Event<Notifier> OnPointerExited;

    void OnPointerClick(const PointerEvent&) override { OnComponentSubmitted.Raise(); }
    void OnSubmit(const CanvasEvent&) override { OnComponentSubmitted.Raise(); }
    void OnSelect(const CanvasEvent&) override { OnComponentSelected.Raise(this); }
    void OnPointerEnter(const PointerEvent&) override { OnPointerEntered.Raise(this); }
    void OnPointerExit(const PointerEvent&) override { OnPointerExited.Raise(this); }

    static void Describe(TypeBuilder<SettingsUIComponentEventNotifier>& type);
};

} // namespace murkwell
