#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/async/task.h"
#include "engine/objects/shared.h"

namespace murkwell {

class ResolveSaveConflictWindow;
class SaveData;

class IConflictResolvedHandler {
public:
    virtual ~IConflictResolvedHandler() = default;

    // Makes the save that of the slot on both sides. None deletes the device's own.
    virtual Task<void> OnConflictResolvedAsync(int slot, Shared<SaveData> selected) = 0;
};

// The saves of one slot of which the player has to choose one.
struct ConflictToResolve {
    int SlotId = 0;
    Shared<SaveData> LocalSave;
    Shared<SaveData> CloudSave; // empty when the cloud has none any more
    Ref<IConflictResolvedHandler> ConflictResolvedDelegate;
};

// Says whether two saves differ, and has the player decide, one slot after the other.
class CloudSaveConflictResolver final : public Trackable {
public:
    std::vector<ConflictToResolve> KnownConflicts;
    Ref<ResolveSaveConflictWindow> ResolveSaveConflictPopup;
    bool IsResolving = false;

    bool HasConflicts() const { return !KnownConflicts.empty(); }
    bool CheckHasConflicts(int slot, const Shared<SaveData>& localSave, const Shared<SaveData>& cloudSave) const;
    // Ends with the title anew.
    Task<void> ResolveConflicts();

private:
    Task<void> ResolveConflict(ConflictToResolve conflict);
};

} // namespace murkwell
