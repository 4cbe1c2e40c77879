/*
 * Keeps the ooze patches in step with the rig's phase, answers where ooze lies, and turns gathered
 * ooze into canisters. Enabling flattens the patches of all areas into one list, switches them off
 * and then opens the areas that the saved phase allows. The position queries and console commands
 * walk that flat list, while refilling goes by area. A patch's fill is held both in the save
 * record and in the patch, and the methods differ in which one they read. Gathered amounts add up
 * in one saved number until it passes 1, when a canister goes into the net.
 */
#include "ooze/ooze_patch_manager.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "items/item_manager.h"
#include "items/serializable_grid.h"
#include "ooze/ooze_patch.h"
#include "platform/achievement_manager.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"

namespace murkwell {
namespace {

constexpr float oozeCheckSensitivity = 0.5f;
constexpr double oozeGatheringCooldownTimeSec = 1;

void Trace(const std::string& text) { CustomDebug::EditorLog("[OozePatchManager] " + text); }
void LogFill(const OozePatch& patch) {
    CustomDebug::EditorLog(patch.oozePatchId + ": " + std::to_string(patch.GetProportionFilled()));
}
// A fill exactly at the minimum is not empty here, yet it also fails the greater-than tests that
// look for ooze.
bool IsEmpty(float fill) { return fill < Config().oozePatchProportionMinimum; }

} // namespace

void OozePatchManager::OnCreated() {
    totalOozeCollected = Record().GetFloatVariable(CURRENT_OOZE_FILL_SAVE_KEY, 0);
    Game().OozePatchManager = this;
}

void OozePatchManager::OnDestroyed() {
    // The game manager may already be gone at this point. If another patch manager has since put
    // itself in this place, it must stay there.
    if (GameManager::Instance && Game().OozePatchManager.Get() == this) Game().OozePatchManager = {};
}

void OozePatchManager::OnEnabled() {
    // This has to come before the phase is applied, because it switches every patch off. The phase
    // is then applied by hand, so that the patches need not wait for its next change.
    Initialize();
    OnVexWorldPhaseChanged(Record().VEXWorldPhase());
    Listen(Events().OnVEXWorldPhaseChanged, &OozePatchManager::OnVexWorldPhaseChanged);
    Console::Add(this,
                 {{"ooze.clearall", &OozePatchManager::ClearAll, 0, 0, "Completely empties all ooze patches."},
                  {"ooze.list", &OozePatchManager::List, 0, 0, "Lists the ids of all ooze patches."},
                  {"ooze.get", &OozePatchManager::Get, 1, 1, "Get ooze patch fullness by ooze patch id."},
                  {"ooze.set", &OozePatchManager::Set, 2, 2, "Get ooze patch fullness by ooze patch id <id> <0-1>"}});
}

void OozePatchManager::Initialize() {
    // Without this a second enabling would list each patch twice, and SampleOozeAtPosition would
    // count its ooze double.
    allOozePatches.clear();
    for (const auto& area : oozePatches) {
        for (const auto& patch : area) {
            allOozePatches.push_back(patch);
            patch->object->SetActive(false);
        }
    }
}

// A patch that is there already keeps its mask, and what was wiped away of it.
void OozePatchManager::OnVexWorldPhaseChanged(int phase) {
    Trace("OnVexWorldPhaseChanged(" + std::to_string(phase) + ")");
    for (int area = 0; area <= LastArea(); ++area) {
        for (const auto& patch : oozePatches[static_cast<std::size_t>(area)]) {
            // Phase 2 opens areas 0 and 1. All areas are gone through each time, so a lower phase
            // would close the later ones again.
            const bool isOpen = area < phase;
            if (isOpen && !patch->IsInitialised()) {
                patch->SetProportionFilled(Record().GetOozePatchFillAmount(patch->oozePatchId));
                patch->InitialiseOoze(false);
            }
            patch->object->SetActive(isOpen);
        }
    }
}

// Adds up all patches, so where two overlap the result can be more than either has.
float OozePatchManager::SampleOozeAtPosition(const Vector3& position) const {
    float ooze = 0;
    for (const auto& patch : allOozePatches) ooze += patch->OozeAmountAtPosition(position);
    return ooze;
}

// Asks each patch by itself and not for the sum. Where two patches overlap with 0.3 each,
// SampleOozeAtPosition gives 0.6, but neither passes 0.5 and the answer here is no.
bool OozePatchManager::IsPositionInOoze(const Vector3& position) const {
    return std::ranges::any_of(allOozePatches, [&](const auto& patch) {
        return patch->OozeAmountAtPosition(position) > oozeCheckSensitivity;
    });
}

// Goes by the bounds alone, whether or not ooze is left at that spot. Where bounds overlap the
// earlier patch in the list wins, and outside all of them the Ref is empty.
Ref<OozePatch> OozePatchManager::TryGetOozePatchAtPosition(const Vector3& position) const {
    const auto found = std::ranges::find_if(allOozePatches,
                                            [&](const auto& patch) { return patch->PositionIsWithinBounds(position); });
    return found != allOozePatches.end() ? *found : Ref<OozePatch>();
}

std::vector<Ref<OozePatch>> OozePatchManager::GetAllActiveOozePatches() const {
    std::vector<Ref<OozePatch>> active;
    for (const auto& patch : allOozePatches) {
        // The saved amount decides here, while GetAreaIndexWithOozePresent asks the patch itself.
        const float fill = Record().GetOozePatchFillAmount(patch->oozePatchId);
        if (fill > Config().oozePatchProportionMinimum && patch->object->IsActiveSelf()) active.push_back(patch);
    }
    return active;
}

int OozePatchManager::GetAreaIndexWithOozePresent() const {
    Trace("GetAreaIndexWithOozePresent()");
    const auto hasOoze = [](const auto& patch) {
        return patch->GetProportionFilled() > Config().oozePatchProportionMinimum;
    };
    // Starts at the newest open area and goes down. With four areas, phase 2 starts at 1 and phase
    // 6 at 3. Phase 0 starts at -1, and the loop does not run.
    int area = std::min(Record().VEXWorldPhase() - 1, LastArea());
    while (area >= 0 && std::ranges::none_of(oozePatches[static_cast<std::size_t>(area)], hasOoze)) --area;
    // A negative phase would leave -2 or less, but -1 is the one value that means none.
    return std::max(area, -1);
}

int OozePatchManager::RepopulateRandomAreaWithOoze() {
    Trace("RepopulateRandomAreaWithOoze()");
    const int phase = Record().VEXWorldPhase();
    if (phase < 1 || oozePatches.empty()) return -1;
    // Takes the newest open area as long as the list has one for the phase. With four areas phase
    // 3 gives area 2, but phase 5 would give 4, past the last index 3, so an area is drawn at
    // random.
    const int area = phase - 1 > LastArea() ? Random::Range(0, LastArea() + 1) : phase - 1;
    // Each round looks for depleted patches anew. One that was just filled is saved as 1 and drops
    // out, so up to three different patches fill up. The area is returned even if none was
    // depleted.
    for (int i = 0; i < 3; ++i) RepopulateRandomDepletedOozePatchByAreaIndex(area);
    return area;
}

void OozePatchManager::RepopulateRandomDepletedOozePatchByAreaIndex(int area) {
    Trace("RepopulateRandomDepletedOozePatchByAreaIndex(" + std::to_string(area) + ")");
    std::vector<Ref<OozePatch>> depleted;
    // An area outside the list makes at() throw.
    for (const auto& patch : oozePatches.at(static_cast<std::size_t>(area))) {
        if (IsEmpty(Record().GetOozePatchFillAmount(patch->oozePatchId))) depleted.push_back(patch);
    }
    if (depleted.empty()) return;
    OozePatch& patch = *Random::Pick(depleted);
    Record().SetOozePatchFillAmount(patch.oozePatchId, 1);
    Refill(patch, 1);
}

void OozePatchManager::Refill(OozePatch& patch, float fill) {
    patch.SetProportionFilled(fill);
    patch.InitialiseOoze(true);
}

// What finds no room in the net stays in the canister.
void OozePatchManager::NotifyOozeGathered(float amount) {
    amount *= Config().oozeCollectionCoefficient;
    // An amount that comes to nothing must not renew the gathering time either.
    if (amount <= 0) return;
    timeOfLastOozeGathering = Time::now;
    totalOozeCollected += amount;
    // From 0.95 a gathered 0.1 makes 1.05: with a canister stowed the count starts again at 0 and
    // the extra 0.05 is dropped. With a full net it is held at 1, so the next bit gathered tries
    // again.
    if (totalOozeCollected > 1) totalOozeCollected = TryAddOozeCanister() ? 0 : 1;
    Record().SetFloatVariable(CURRENT_OOZE_FILL_SAVE_KEY, totalOozeCollected);
}

bool OozePatchManager::TryAddOozeCanister() {
    Trace("TryAddOozeCanister()");
    SerializableGrid& net = Record().TrawlNet();
    IntVector3 place;
    // The place is looked for before the item is made, so a full net leaves no stray canister
    // behind.
    if (!net.FindPositionForObject(oozeCanisterItemData.Get(), place)) return false;
    const auto canister = Items().CreateItem<SpatialItemInstance>(oozeCanisterItemData.Get());
    net.AddObjectToGridData(canister, place, true);
    Items().SetItemSeen(canister);
    Record().AdjustIntVariable("canisters-caught", 1);
    Events().TriggerTrawlNetCatch(canister);
    Game().AchievementManager->EvaluateAchievement(MurkwellAchievementId::DLC_4_7);
    Game().AudioPlayer->PlaySFX(oozeCatchSFX, AudioLayer::SFX_PLAYER);
    return true;
}

bool OozePatchManager::GetIsCurrentlyGatheringOoze() const {
    // A time of 0 means nothing was gathered yet. Without that test the first second of the clock
    // would count as gathering.
    return timeOfLastOozeGathering > 0 && Time::now < timeOfLastOozeGathering + oozeGatheringCooldownTimeSec;
}

void OozePatchManager::ClearAll() {
    for (const auto& patch : allOozePatches) {
        // The save is emptied along with the patch, since some methods read the one and some the
        // other.
        Record().SetOozePatchFillAmount(patch->oozePatchId, 0);
        Refill(*patch, 0);
    }
}

void OozePatchManager::List() {
    for (const auto& patch : allOozePatches) LogFill(*patch);
}

// The id must match exactly. An unknown one gives an empty Ref, on which Get and Set do nothing.
Ref<OozePatch> OozePatchManager::Find(const ConsoleArgument& id) const {
    const auto found =
        std::ranges::find(allOozePatches, id.Text(), [](const auto& patch) { return patch->oozePatchId; });
    return found != allOozePatches.end() ? *found : Ref<OozePatch>();
}

void OozePatchManager::Get(const ConsoleArguments& arguments) {
    if (const auto patch = Find(arguments[0])) LogFill(*patch);
}

void OozePatchManager::Set(const ConsoleArguments& arguments) {
    const auto patch = Find(arguments[0]);
    if (!patch) return;
    Refill(*patch, arguments[1].Float());
    LogFill(*patch);
}

void OozePatchManager::Describe(TypeBuilder<OozePatchManager>& type) {
    type.Base<Component>();
    type.Fields<&OozePatchManager::oozeCanisterItemData, &OozePatchManager::oozePatches,
                &OozePatchManager::oozeCatchSFX>();
    type.Property<&OozePatchManager::isOozeNearToPlayer>("isOozeNearToPlayer");
    type.Property<&OozePatchManager::isOozeFarToPlayer>("isOozeFarToPlayer");
    type.Property<&OozePatchManager::totalOozeCollected>("totalOozeCollected");
}

} // namespace murkwell
