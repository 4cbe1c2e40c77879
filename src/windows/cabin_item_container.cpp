/*
 * Builds the list of things in the cabin afresh when it is enabled. PopulateGrid sorts the owned
 * items, makes an entry for each one that is to be shown and then links the buttons for moving
 * about. While the list is open, events refresh the entries where they stand, and submitting a
 * book that isn't finished makes it the one being read. The entry refs and the children of
 * itemEntryContainer must go together, which Clear sees to.
 */
#include "windows/cabin_item_container.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "core/engine_extensions.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/canvas/event_system.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "items/item_instance.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "windows/non_spatial_grid_entry_ui.h"

namespace murkwell {
namespace {

// The book that is being read, then what is new, then books by how near they are to their end, and those that have been
// read.
auto Rank(const Shared<NonSpatialItemInstance>& item) {
    // Sorted from greatest to least, part by part. A book half read gives (false, false, 0.5) and
    // goes before a thing that isn't a book, with (false, false, 0); a finished book, with -1,
    // goes behind both, unless it is still marked new or active.
    const auto book = item.As<ResearchableItemInstance>();
    float reading = 0;
    if (book) reading = book->IsResearchComplete() ? -1 : book->progress;
    return std::tuple(book && book->isActive, item->isNew, reading);
}

} // namespace

void CabinItemContainer::OnEnabled() {
    PopulateGrid();
    itemEntryContainer->SetAnchoredPosition({itemEntryContainer->AnchoredPosition().x, 0});
    Listen(Events().OnBookReadProgressed, &CabinItemContainer::OnBookChanged);
    Listen(Events().OnBookReadCompleted, &CabinItemContainer::OnBookChanged);
    Listen(Input().OnInputChanged, &CabinItemContainer::OnInputChanged);
}

void CabinItemContainer::Clear() {
    nonSpatialGridEntries.clear();
    DestroyChildrenNow(*itemEntryContainer->object);
}

void CabinItemContainer::PopulateGrid() {
    Clear();
    // A copy, so that sorting for display leaves the order in the save alone.
    auto items = Record().ownedNonSpatialItems;
    std::ranges::stable_sort(items, std::greater(), &Rank);
    for (const auto& item : items) AddEntry(item);
    LinkButtons();
}

void CabinItemContainer::AddEntry(const Shared<NonSpatialItemInstance>& item) {
    const auto data = item->GetItemData<NonSpatialItemData>();
    if (!data || !data->showInCabin) return;
    const bool isBook = bool(item.As<ResearchableItemInstance>());
    const auto entry = Instantiate<NonSpatialGridEntryUI>(isBook ? researchableItemEntryTemplate : itemEntryTemplate,
                                                          itemEntryContainer->object);
    entry->Init(item);
    entry->OnEntrySelected.Add(this, &CabinItemContainer::OnEntrySelected);
    entry->OnEntrySubmitted.Add(this, &CabinItemContainer::OnEntrySubmitted);
    nonSpatialGridEntries.push_back(entry);
}

void CabinItemContainer::LinkButtons() {
    Ref<Selectable> first;
    for (const auto& entry : nonSpatialGridEntries) {
        entry->Button->navigation.mode = first ? SelectionLinks::VERTICAL : SelectionLinks::EXPLICIT;
        if (!first) first = entry->Button;
    }
    // The first entry has its links set by hand, as up from it must lead to the journal button;
    // its way down must then be given as well. With an empty list, first is empty, and the four
    // buttons lead down to nothing.
    if (first) first->navigation.up = journalButton;
    if (nonSpatialGridEntries.size() > 1) first->navigation.down = nonSpatialGridEntries[1]->Button;
    for (const auto& button : {messagesButton, encyclopediaButton, journalButton, mapButton}) {
        button->navigation.down = first;
    }
}

void CabinItemContainer::OnBookChanged(Shared<ResearchableItemInstance> book) {
    for (const auto& entry : nonSpatialGridEntries) {
        if (entry->ItemInstance == book) entry->RefreshUI();
    }
}

// Nothing moves under the player's hands: the list has its new order when it is opened again.
void CabinItemContainer::OnEntrySubmitted(Ref<NonSpatialGridEntryUI> entry) {
    const auto book = entry->ItemInstance.As<ResearchableItemInstance>();
    if (!book || book->IsResearchComplete()) return;
    Items().SetActiveResearchableItem(book);
    // All entries, because the book that was active before has to change its look too.
    for (const auto& one : nonSpatialGridEntries) one->RefreshUI();
}

void CabinItemContainer::OnEntrySelected(Ref<NonSpatialGridEntryUI> entry) {
    if (!Input().IsUsingController()) return;
    // Two scrolls at once would pull the list to two places.
    lerpCoroutine.Stop();
    lerpCoroutine = StartRoutine(EngineExtensions::ScrollIntoView(scrollRect, entry->transform));
}

void CabinItemContainer::OnInputChanged() {
    lerpCoroutine.Stop();
    if (!EventSystem::Selected()) SelectFirstGridEntry();
}

void CabinItemContainer::SelectFirstGridEntry() {
    if (nonSpatialGridEntries.empty()) return;
    const auto& first = nonSpatialGridEntries.front();
    EventSystem::Select(first->Button->object);
    // With a controller OnEntrySelected does the scrolling; for other input it returns early, so
    // the position is set here at once.
    if (!Input().IsUsingController()) {
        const auto& row = static_cast<const RectTransform&>(*first->transform);
        itemEntryContainer->SetAnchoredPosition(
            EngineExtensions::GetSnapToPositionToBringChildIntoView(*scrollRect, row));
    }
}

void CabinItemContainer::Describe(TypeBuilder<CabinItemContainer>& type) {
    using Me = CabinItemContainer;
    type.Base<Component>();
    type.Fields<&Me::messagesButton, &Me::encyclopediaButton, &Me::journalButton, &Me::mapButton,
                &Me::itemEntryTemplate, &Me::researchableItemEntryTemplate, &Me::itemEntryContainer, &Me::scrollRect>();
}

} // namespace murkwell
