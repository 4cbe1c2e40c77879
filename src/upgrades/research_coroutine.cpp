/*
 * Turns the game time that passes between two checks into progress on the active book.
 * ResearchLoop measures the time and AdjustResearchProgress applies it, raising an event for each
 * step and another when the book is finished.
 */
#include "upgrades/research_coroutine.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/reflection/type_builder.h"
#include "items/item_instance.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {

// Nobody reads while he sleeps or works on the boat.
Routine ResearchCoroutine::ResearchLoop() {
    while (Game().IsPlaying) {
        const float before = Clock().TimeAndDay();
        const TimePassageMode modeBefore = Clock().CurrentTimePassageMode;
        co_await Seconds(secondsBetweenChecks);
        // The mode is compared on both sides of the wait, so a stretch that starts or ends in
        // another mode isn't counted.
        const bool isOrdinaryTime =
            modeBefore == TimePassageMode::NONE && Clock().CurrentTimePassageMode == TimePassageMode::NONE;
        if (isOrdinaryTime) AdjustResearchProgress(Clock().TimeAndDay() - before);
    }
}

void ResearchCoroutine::AdjustResearchProgress(float proportionOfDayJustElapsed) {
    if (proportionOfDayJustElapsed <= 0) return;
    const auto book = Record().GetActiveResearchItem();
    const auto data = book ? book->GetItemData<ResearchableItemData>() : nullptr;
    if (!data) return;
    const bool wasComplete = book->IsResearchComplete();
    // With 2 days to research, 0.05 of a day adds 0.025; with 0 days the step is 1, which avoids
    // the division and finishes the book at once.
    const float step = data->daysToResearch > 0 ? proportionOfDayJustElapsed / data->daysToResearch : 1;
    book->progress = std::clamp(book->progress + step, 0.0f, 1.0f);
    Events().TriggerBookReadProgressed(book);
    if (wasComplete || !book->IsResearchComplete()) return;
    // Cleared before the event, so listeners already find the book inactive.
    book->isActive = false;
    Events().TriggerBookReadCompleted(book);
}

void ResearchCoroutine::Describe(TypeBuilder<ResearchCoroutine>& type) {
    type.Base<Component>();
    type.Fields<&ResearchCoroutine::secondsBetweenChecks>();
}

} // namespace murkwell
