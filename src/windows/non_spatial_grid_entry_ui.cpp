/*
 * Shows one owned item in a grid, and for books the state of reading as well. Init stores the item
 * and calls the virtual RefreshUI, so a book fills in its own fields through the same call. Input
 * marks the item as seen and refreshes the entry again.
 */
#include "windows/non_spatial_grid_entry_ui.h"

#include <cmath>

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "items/item_instance.h"
#include "items/item_manager.h"
#include "texts/language_manager.h"
#include "ui/tooltips/tooltip_requester.h"

namespace murkwell {

void NonSpatialGridEntryUI::Init(Shared<NonSpatialItemInstance> itemInstance) {
    ItemInstance = std::move(itemInstance);
    tooltipRequester->NonSpatialItemInstance = ItemInstance;
    // Set before the data is looked up, so the icon is right even for an item without data, which
    // gets no name and no further refresh.
    unseenItemIcon->SetEnabled(ItemInstance->isNew);
    const auto data = ItemInstance->GetItemData();
    if (!data) return;
    localizedNameTextField->SetReference(data->itemNameKey);
    RefreshUI();
}

void NonSpatialGridEntryUI::RefreshUI() { unseenItemIcon->SetEnabled(ItemInstance->isNew); }

void NonSpatialGridEntryUI::MarkSeen() {
    Items().MarkNonSpatialItemAsSeen(ItemInstance);
    RefreshUI();
}

void NonSpatialGridEntryUI::OnSubmit(const CanvasEvent&) {
    // Comes before the event, as this entry may be gone once the listeners have run.
    MarkSeen();
    OnEntrySubmitted.Raise(this); // may open a window and so close the list
}

void NonSpatialGridEntryUI::OnSelect(const CanvasEvent&) {
    // Raised first here, so listeners run before this call marks the item as seen.
    OnEntrySelected.Raise(this);
    MarkSeen();
}

void ResearchableGridEntryUI::RefreshUI() {
    // Keeps the unseen icon right even if the item turns out not to be a book and the rest is
    // skipped.
    NonSpatialGridEntryUI::RefreshUI();
    const auto book = ItemInstance.As<ResearchableItemInstance>();
    const auto data = book ? book->GetItemData<ResearchableItemData>() : nullptr;
    if (!data) return;
    // Neutral stands for a book not being read, warning for the active one and positive for a
    // finished one.
    MurkwellColorTypeEnum role = MurkwellColorTypeEnum::NEUTRAL;
    if (book->IsResearchComplete()) {
        role = MurkwellColorTypeEnum::POSITIVE;
        localizedStatusTextField->SetReference(completeStatusStringRef);
        localizedDescriptionTextField->SetReference(data->completedDescriptionKey);
    } else {
        if (book->isActive) role = MurkwellColorTypeEnum::WARNING;
        // Rounds down, so progress of 0.999 shows 99 and an unfinished book doesn't claim 100
        // percent.
        const int percent = static_cast<int>(std::floor(book->progress * 100));
        localizedStatusTextField->SetReference(
            (book->isActive ? activeStatusStringRef : inactiveStatusStringRef).With({percent}));
        localizedDescriptionTextField->SetReference(book->isActive ? activeDescriptionStringRef
                                                                   : inactiveDescriptionStringRef);
    }
    achievedImage->SetSprite(book->IsResearchComplete() ? achievedSprite : unachievedSprite);
    // The text and the background share one colour, chosen by the state above.
    const Colour colour = ColourOf(role);
    statusTextField->SetColour(colour);
    backgroundImage->SetColour(colour);
}

void NonSpatialGridEntryUI::Describe(TypeBuilder<NonSpatialGridEntryUI>& type) {
    using Me = NonSpatialGridEntryUI;
    type.Base<Component>();
    type.Field<&Me::Button>("button");
    type.Fields<&Me::tooltipRequester, &Me::unseenItemIcon, &Me::localizedNameTextField,
                &Me::localizedDescriptionTextField>();
}

void ResearchableGridEntryUI::Describe(TypeBuilder<ResearchableGridEntryUI>& type) {
    using Me = ResearchableGridEntryUI;
    // Brings in the base class, whose fields, among them the description, belong to this entry
    // too.
    type.Base<NonSpatialGridEntryUI>();
    type.Fields<&Me::localizedStatusTextField, &Me::backgroundImage, &Me::achievedImage, &Me::achievedSprite,
                &Me::unachievedSprite, &Me::statusTextField, &Me::completeStatusStringRef, &Me::activeStatusStringRef,
                &Me::inactiveStatusStringRef, &Me::activeDescriptionStringRef, &Me::inactiveDescriptionStringRef>();
}

} // namespace murkwell
