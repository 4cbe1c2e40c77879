/*
 * Connects the clock to the game's save: time is read and written there under one name, and
 * without a save reads give a fixed backup and writes are dropped.
 */
#include "sea/time_proxy.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

Shared<SaveData> CurrentSave() {
    const auto& game = GameManager::Instance;
    // The manager and its SaveManager are tested first, so SaveData() is asked only once both
    // exist.
    return game && game->SaveManager ? game->SaveData() : nullptr;
}

} // namespace

Decimal SaveDataTimeProxy::GetTimeAndDay() {
    const auto save = CurrentSave();
    return save ? save->GetDecimalVariable("time", 0) : _backupTimeAndDay;
}

void SaveDataTimeProxy::SetTimeAndDay(const Decimal& timeAndDay) {
    if (const auto save = CurrentSave()) save->SetDecimalVariable("time", timeAndDay);
}

// Staging 0.9 changes just the shown time of day; GetTimeAndDay() still gives the save's.
Decimal SaveDataTimeProxy::GetTimeOfDay() { return stagedTime < 0 ? TimeProxy::GetTimeOfDay() : Decimal(stagedTime); }

void TimeProxy::Describe(TypeBuilder<TimeProxy>& type) { type.Base<Component>(); }
void SaveDataTimeProxy::Describe(TypeBuilder<SaveDataTimeProxy>& type) {
    type.Base<TimeProxy>();
    type.Fields<&SaveDataTimeProxy::_backupTimeAndDay>();
}
void DummyTimeProxy::Describe(TypeBuilder<DummyTimeProxy>& type) {
    type.Base<TimeProxy>();
    type.Fields<&DummyTimeProxy::fakeTime>();
}

} // namespace murkwell
