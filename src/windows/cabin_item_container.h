/*
 * Declares a component whose entries live from OnEnabled to OnDisabled; in between, the input, the
 * progress of books and the entries' own events call its private handlers.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/button.h"
#include "engine/canvas/scroll_view.h"
#include "engine/objects/shared.h"

namespace murkwell {

class NonSpatialGridEntryUI;
class NonSpatialItemInstance;
class ResearchableItemInstance;

// The list of what the player keeps in his cabin. There he chooses the book that he reads.
class CabinItemContainer final : public Component {
public:
    static void Describe(TypeBuilder<CabinItemContainer>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override { Clear(); }

    void PopulateGrid();
    void Clear();
    void AddEntry(const Shared<NonSpatialItemInstance>& item);
    void LinkButtons();
    void OnBookChanged(Shared<ResearchableItemInstance> book);
    void OnEntrySubmitted(Ref<NonSpatialGridEntryUI> entry);
    void OnEntrySelected(Ref<NonSpatialGridEntryUI> entry);
    void OnInputChanged();
    void SelectFirstGridEntry();

    Ref<Button> messagesButton;
    Ref<Button> encyclopediaButton;
    Ref<Button> journalButton;
    Ref<Button> mapButton;
    Asset<ObjectTemplate> itemEntryTemplate;
    Asset<ObjectTemplate> researchableItemEntryTemplate;
    // Clear destroys the children of this, so nothing but entries should be put under it.
    Ref<RectTransform> itemEntryContainer;
    Ref<ScrollView> scrollRect;

    // In the order shown; LinkButtons and SelectFirstGridEntry rely on the front being the top
    // one.
    std::vector<Ref<NonSpatialGridEntryUI>> nonSpatialGridEntries;
    // The scroll under way; it is stopped before another starts and when the input changes.
    RoutineHandle lerpCoroutine;
};

} // namespace murkwell
