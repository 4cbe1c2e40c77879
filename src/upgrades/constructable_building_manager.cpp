/*
 * Answers whether a building tier stands or may be built, and keeps the state in the record, not
 * in the component. A change goes through SetIsBuildingConstructed, which writes the record and
 * then, if asked, raises an event. A BuildingStateResponder that hears its own tier reads the
 * state again through the manager and shows or hides its models. The manager must be enabled
 * before responders are created, or their first refresh finds none and leaves the models as they
 * are.
 */
#include "upgrades/constructable_building_manager.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "story/quest_data.h"
#include "story/quest_manager.h"

namespace murkwell {
namespace {

// "factory-tier-2" names FACTORY_TIER_2.
std::optional<BuildingTierId> TierCalled(std::string name) {
    // Works on its own copy: 'f' becomes 'F' and '-' becomes '_', while digits, capitals and
    // underscores pass unchanged, so FACTORY_TIER_2 is understood as well.
    for (char& letter : name) {
        if (letter == '-') letter = '_';
        if (letter >= 'a' && letter <= 'z') letter += 'A' - 'a';
    }
    // Empty when no tier has that name, so callers test the result before they use it.
    return ParseEnum<BuildingTierId>(name);
}

} // namespace

void ConstructableBuildingManager::OnEnabled() {
    Game().ConstructableBuildingManager = this;
    Console::Add(this,
                 {{"construct", &ConstructableBuildingManager::Construct, 2, 2,
                   "Constructs or destructs a building e.g. construct factory-tier-2 1"},
                  {"construct.eligible", &ConstructableBuildingManager::CheckEligibility, 1, 1,
                   "Checks the eligibility of a building for construction e.g. construct.eligible factory-tier-2"}});
}

// RefreshState tests this pointer, so a responder that refreshes after the manager has gone does
// nothing.
void ConstructableBuildingManager::OnDisabled() { Game().ConstructableBuildingManager = nullptr; }

bool ConstructableBuildingManager::GetIsBuildingConstructed(BuildingTierId buildingTierId) const {
    return Record().GetIsBuildingConstructed(buildingTierId);
}

bool ConstructableBuildingManager::GetCanBuildingBeConstructed(BuildingTierId buildingTierId) const {
    const std::string name = NameOf(buildingTierId);
    // Logs the reason and gives false, so that a failed check below ends the method in one line.
    const auto refuse = [&name](const char* reason) {
        CustomDebug::EditorLog("[ConstructableBuildingManager] " + name + reason);
        return false;
    };
    CustomDebug::EditorLog("[ConstructableBuildingManager] GetCanBuildingBeConstructed(" + name + ")");
    // The checks stop at the first failure, so the log gives one reason even when several apply.
    if (GetIsBuildingConstructed(buildingTierId)) return refuse(" is already built.");

    const auto entry = std::find_if(config->data.begin(), config->data.end(),
                                    [&](const auto& one) { return one.tierId == buildingTierId; });
    // A tier without requirements still needs an entry, with empty lists and phase 0, or it is
    // refused here.
    if (entry == config->data.end()) return refuse(" not found in config data.");
    // The phase is a minimum: if 2 is required, 1 is refused while 2 and 3 pass.
    if (Record().VEXWorldPhase() < entry->dependentVexWorldPhase) return refuse(" not at sufficient VEX world phase.");
    for (const BuildingTierId needed : entry->dependentTierIds) {
        // Asks whether the needed tier stands, not whether that tier's own requirements are met.
        if (!GetIsBuildingConstructed(needed)) return refuse(" missing dependent buildings.");
    }
    for (const auto& step : entry->dependentQuestSteps) {
        if (!Quests().GetIsQuestStepCompleted(step->name)) return refuse(" missing dependent quest steps.");
    }
    return true;
}

// Doesn't check the requirements; a caller that must respect them asks GetCanBuildingBeConstructed
// first.
void ConstructableBuildingManager::SetIsBuildingConstructed(BuildingTierId buildingTierId, bool isConstructed,
                                                            bool immediate) {
    // Must come before the event, because responders read the record again when they hear it.
    Record().SetIsBuildingConstructed(buildingTierId, isConstructed);
    // Raised for a destructed building too; it carries just the tier, so listeners have to look up
    // the new state.
    if (immediate) Events().TriggerBuildingConstructed(buildingTierId);
}

void ConstructableBuildingManager::SetIsBuildingConstructed(const std::string& buildingIdString, bool isConstructed,
                                                            bool immediate) {
    // An unknown name changes nothing and raises no event.
    if (const auto tier = TierCalled(buildingIdString)) SetIsBuildingConstructed(*tier, isConstructed, immediate);
}

void ConstructableBuildingManager::Construct(const ConsoleArguments& arguments) {
    const auto tier = TierCalled(arguments[0].Text());
    // Exactly 1 constructs; 0 or another number destructs. The event is always asked for here, so
    // the models follow the command.
    tier ? SetIsBuildingConstructed(*tier, arguments[1].Int() == 1, true)
         : Console::PrintMissing("building", arguments[0]);
}

void ConstructableBuildingManager::CheckEligibility(const ConsoleArguments& arguments) {
    // The result can be dropped, since GetCanBuildingBeConstructed logs the reason for a refusal
    // itself.
    if (const auto tier = TierCalled(arguments[0].Text())) GetCanBuildingBeConstructed(*tier);
}

void BuildingStateResponder::OnEnabled() {
    if (!GameEvents::Instance) return; // nobody builds on the title's picture
    Listen(Events().OnBuildingConstructed, &BuildingStateResponder::OnBuildingConstructed);
}

void BuildingStateResponder::RefreshState() {
    const auto& manager = Game().ConstructableBuildingManager;
    if (!manager) return;
    const bool isConstructed = manager->GetIsBuildingConstructed(tierId);
    // Sets the models both ways, so the same call hides them again after a destruct.
    for (const auto& model : mainModels) model->SetActive(isConstructed);
}

void BuildingStateResponder::OnBuildingConstructed(BuildingTierId constructedTierId) {
    if (constructedTierId == tierId) RefreshState();
}

void ConstructableBuildingDependencyData::Describe(TypeBuilder<ConstructableBuildingDependencyData>& type) {
    type.Fields<&ConstructableBuildingDependencyData::tierId, &ConstructableBuildingDependencyData::dependentTierIds,
                &ConstructableBuildingDependencyData::dependentVexWorldPhase,
                &ConstructableBuildingDependencyData::dependentQuestSteps>();
}

void ConstructableBuildingDependencyConfig::Describe(TypeBuilder<ConstructableBuildingDependencyConfig>& type) {
    type.Base<DataAsset>();
    type.Fields<&ConstructableBuildingDependencyConfig::data>();
}

void ConstructableBuildingManager::Describe(TypeBuilder<ConstructableBuildingManager>& type) {
    type.Base<Component>();
    type.Fields<&ConstructableBuildingManager::config>();
}

void BuildingStateResponder::Describe(TypeBuilder<BuildingStateResponder>& type) {
    type.Base<Component>();
    type.Fields<&BuildingStateResponder::tierId, &BuildingStateResponder::mainModels>();
}

} // namespace murkwell
