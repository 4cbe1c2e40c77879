/*
 * Decides whether the local and the cloud save of a slot differ, and puts the differing ones
 * before the player one at a time. Others fill KnownConflicts; ResolveConflicts takes the list
 * over, waits for the window's answer to each entry and passes the chosen save to the entry's
 * delegate. When all are through, it reloads the title.
 */
#include "saves/cloud_save_conflict_resolver.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/console/log.h"
#include "engine/reflection/enum_table.h"
#include "saves/resolve_save_conflict_window.h"
#include "saves/save_data.h"
#include "start/scene_loader.h"

namespace murkwell {
namespace {

constexpr double pause = 0.25; // seconds from one question to the next

void Trace(const std::string& message) { CustomDebug::Log("[CloudSaveConflictResolver] " + message); }

int RelicsOf(const SaveData& save) { return save.GetIntVariable("relics-handed-in", 0); }
// Rounded up to whole days: times of 3.2 and 3.9 are both day 4, while 4.1 is day 5.
Decimal DayOf(const SaveData& save) { return save.Time().Ceiling(); }

std::string Side(bool isLocal) { return isLocal ? "local" : "Cloud"; }

} // namespace

bool CloudSaveConflictResolver::CheckHasConflicts(int slot, const Shared<SaveData>& localSave,
                                                  const Shared<SaveData>& cloudSave) const {
    Trace("Reviewing SaveData[" + std::to_string(slot) + "] for conflicts.");
    // With a save missing, this is true if the other exists and false if both are missing.
    if (!localSave || !cloudSave) return localSave != cloudSave;
    const SaveData &own = *localSave, &cloud = *cloudSave;
    if (RelicsOf(own) != RelicsOf(cloud)) {
        Trace("The most relics : " + Side(RelicsOf(own) > RelicsOf(cloud)));
        return true;
    }
    if (DayOf(own) != DayOf(cloud)) {
        Trace("The most game days : " + Side(DayOf(own) > DayOf(cloud)));
        return true;
    }
    // Equal progress is not enough: saves from different moments still count as a conflict, only
    // without a trace of which side leads.
    return own.lastSavedTime != cloud.lastSavedTime;
}

Task<void> CloudSaveConflictResolver::ResolveConflicts() {
    if (IsResolving || !HasConflicts()) co_return;
    IsResolving = true;
    Trace("Show Conflicts : Count " + std::to_string(KnownConflicts.size()));
    // The list is emptied before the loop, because ResolveConflict may put an entry back on it
    // while the loop is still running.
    for (const ConflictToResolve& conflict : std::exchange(KnownConflicts, {})) {
        try {
            const auto resolving = ResolveConflict(conflict);
            co_await resolving;
        } catch (...) {
            engine::Log::Caught("[CloudSaveConflictResolver] ResolveConflict()"); // the next comparison finds it again
        }
        co_await RealSeconds(pause);
    }
    IsResolving = false;
    Game().Loader->ReloadTitle();
}

Task<void> CloudSaveConflictResolver::ResolveConflict(ConflictToResolve conflict) {
    using enum ResolveSaveConflictResult;
    // The window can vanish during the wait, which is why the reference is tested again in each
    // round and after the loop.
    const auto window = ResolveSaveConflictPopup;
    if (window) window->Ask(conflict);
    while (window && window->Result == NONE) co_await NextFrame();
    if (!window) {
        KnownConflicts.push_back(conflict); // the next title asks
        co_return;
    }
    // Reset to NONE along with reading it, or the next question would take this answer as its own.
    const auto result = std::exchange(window->Result, NONE);
    Trace("Result given [" + NameOf(result) + "].");
    window->Hide(WindowHideMode::CLOSE);
    if (result == SKIP) co_return;
    // A cloud save that is empty is passed on as null too, so choosing that side has the same
    // effect as DELETE.
    const auto selected = result == LOCAL ? conflict.LocalSave : result == DELETE ? nullptr : conflict.CloudSave;
    const auto applying = conflict.ConflictResolvedDelegate->OnConflictResolvedAsync(conflict.SlotId, selected);
    co_await applying;
}

} // namespace murkwell
