/*
 * Declares a row that turns canvas input into two events, one for selecting and one for
 * submitting. Its owner instantiates it, subscribes and calls Init, which must come before
 * anything that reads the message.
 */
#pragma once

#include "core/prelude.h"
#include "engine/canvas/button.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class MessageItemData;
class NonSpatialItemInstance;

// A letter in the list, with its first words. To open it is to have read it.
class MessageListEntry final : public Component,
                               public SelectHandler,
                               public SubmitHandler,
                               public PointerClickHandler {
public:
    Ref<engine::Button> Button;
    // The member has the same name as the class, so the type has to be written with its namespace.
    Asset<murkwell::MessageItemData> MessageItemData;
    Event<Ref<MessageListEntry>> OnEntrySelected;
    Event<Ref<MessageListEntry>> OnEntrySubmitted;

    void Init(Shared<NonSpatialItemInstance> message);

    void OnSelect(const CanvasEvent& /*event*/) override { OnEntrySelected.Raise(this); }
    void OnSubmit(const CanvasEvent& event) override;
    // A click takes the same way as a submit, so both mark the letter as seen.
    void OnPointerClick(const PointerEvent& event) override { OnSubmit(event); }

    static void Describe(TypeBuilder<MessageListEntry>& type);

private:
    void OnEnabled() override;
    void RefreshUnseenImage();

    Ref<LocalisedText> localizedTitleField;
    Ref<LocalisedText> localizedDescriptionField;
    Ref<SceneObject> unseenImage;
    // Shared with the item's other holders, so isNew is read fresh at each refresh and not copied.
    Shared<NonSpatialItemInstance> messageItemInstance;
};

} // namespace murkwell
