/*
 * Turns an item, or whatever a requester asks for, into an ordered list of filled tooltip
 * sections. Both public entry points empty the list, then add a header, the details that suit the
 * thing and the mode, and at the end any cost and prompts. The order of the Add calls is the order
 * from top to bottom, so moving a call moves its section. A section is filled by the Init that
 * follows its Add.
 */
#include "ui/tooltips/tooltip_contents.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "input/on_screen_control_manager.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "saves/save_data.h"
#include "ui/tooltips/tooltip_requester.h"
#include "upgrades/recipe_data.h"
#include "upgrades/upgrade_data.h"
#include "upgrades/upgrade_manager.h"

namespace murkwell {
namespace {

// A recipe that is not for an ability counts as locked, so TellOfAbility goes on showing its cost.
bool IsUnlocked(const Asset<RecipeData>& recipe) {
    const auto ability = recipe.As<AbilityRecipeData>();
    return ability && Abilities().GetIsAbilityUnlocked(ability->abilityData);
}

} // namespace

// The mode decides how much is told. Holding an item without on-screen controls gives just the
// header, a cost if there is a recipe, and the prompts, while the same hold with on-screen
// controls gives what hovering does.
void TooltipContents::TellOfItem(const Shared<SpatialItemInstance>& instance, const Asset<SpatialItemData>& item,
                                 TooltipMode mode, const Asset<RecipeData>& recipe) {
    activeTooltipSections.clear();
    Add(itemHeaderWithIcon).Init(item, mode == TooltipMode::MYSTERY);
    // Fingers have no way to point at something without holding it.
    if (mode == TooltipMode::HOVER || (mode == TooltipMode::HOLD && OnScreenControlManager::IsInUse())) {
        AddState(instance, *item);
        AddDetails(instance, item, mode);
    } else if (mode == TooltipMode::RESEARCH_PREVIEW || mode == TooltipMode::MYSTERY) {
        // Neither of these modes tells of the state of a particular item, so AddState is left out.
        AddDetails(instance, item, mode);
    } else if (const auto fish = item.As<FishItemData>(); fish && mode == TooltipMode::HINT) {
        Add(fishHarvestDetails).Init(*fish);
    }
    if (recipe) Add(upgradeCost).Init(*recipe);
    if (mode != TooltipMode::HINT) AddPrompts();
}

// Both sections here need an instance, so an item that is known by its data alone gets neither.
void TooltipContents::AddState(const Shared<SpatialItemInstance>& instance, const SpatialItemData& item) {
    if (const auto fish = instance.As<FishItemInstance>(); fish && item.itemSubtype == ItemSubtype::FISH) {
        Add(fishDetails).Init(*fish);
    }
    // Pots are equipment by type but are left out by subtype.
    if (instance && item.itemType == ItemType::EQUIPMENT && item.itemSubtype != ItemSubtype::POT) {
        Add(equipmentDetails).Init(instance);
    }
}

// The checks do not exclude one another: an item whose data matches several kinds gets a section
// for each, in this order. The instance may be null, and is handed on as it is.
void TooltipContents::AddDetails(const Shared<SpatialItemInstance>& instance, const Asset<SpatialItemData>& item,
                                 TooltipMode mode) {
    const bool isKnown = mode != TooltipMode::MYSTERY;
    if (const auto rod = item.As<RodItemData>()) Add(rodDetails).Init(*rod, instance.Get(), mode);
    if (item.As<MurkwellItemData>()) Add(murkwellDetails).Init();
    if (const auto engine = item.As<EngineItemData>(); engine && isKnown) {
        Add(engineDetails).Init(*engine, instance.Get(), mode);
    }
    if (const auto light = item.As<LightItemData>()) Add(lightDetails).Init(*light, instance.Get());
    // A net keeps this section even as a mystery, because the section then hides durability and
    // catch by itself and still shows the types that can be harvested. Other deployables are left
    // out until they are known.
    if (const auto deployable = item.As<DeployableItemData>();
        deployable && (isKnown || item->itemSubtype == ItemSubtype::NET)) {
        Add(deployableDetails).Init(deployable, instance, mode);
    }
    if (const auto durable = item.As<DurableItemData>()) Add(durability).Init(durable, instance, mode);
    if (const auto gadget = item.As<GadgetItemData>()) Add(gadgetDetails).Init(*gadget, instance.Get());
    if (isKnown) Add(description).Init(*item);
    if (item->hasAdditionalNote) Add(additionalNote).Init(*item);
}

// The first kind that matches wins. A requester of none of these kinds leaves the list empty,
// since it was cleared beforehand.
void TooltipContents::TellOfRequested(const Ref<TooltipRequester>& requester) {
    activeTooltipSections.clear();
    if (const auto book = requester.As<NonSpatialItemTooltipRequester>()) {
        TellOfBook(book->NonSpatialItemInstance);
    } else if (const auto item = requester.As<SpatialItemTooltipRequester>()) {
        // There is no instance to pass on, so no state is told and durability reads as that of a
        // new item.
        TellOfItem({}, item->SpatialItemData, item->TooltipMode, item->RecipeData);
    } else if (const auto upgrade = requester.As<UpgradeTooltipRequester>()) {
        TellOfUpgrade(*upgrade->upgradeData);
    } else if (const auto text = requester.As<TextTooltipRequester>()) {
        TellOfText(*text);
    } else if (const auto ability = requester.As<AbilityTooltipRequester>()) {
        TellOfAbility(*ability);
    }
}

// The instance must be there, as the header is filled from its item data. The description is added
// just for a researchable one.
void TooltipContents::TellOfBook(const Shared<NonSpatialItemInstance>& instance) {
    Add(itemHeaderWithoutIcon).Init(instance->GetItemData<ItemData>(), false);
    if (const auto book = instance.As<ResearchableItemInstance>()) Add(researchableItemDescription).Init(*book);
}

void TooltipContents::TellOfUpgrade(const UpgradeData& upgrade) {
    Add(itemHeaderWithIcon).Init(upgrade);
    Add(description).Init(upgrade);
    // An upgrade that is owned or outgrown can't be bought, so it ends after its description, with
    // neither cost nor prompts.
    if (Record().GetIsUpgradeOwned(upgrade) || Game().UpgradeManager->IsOutgrown(upgrade)) return;
    Add(upgradeCost).Init(upgrade);
    AddPrompts();
}

void TooltipContents::TellOfText(const TextTooltipRequester& requester) {
    Add(itemHeaderWithoutIcon).Init(requester);
    Add(description).Init(requester);
}

void TooltipContents::TellOfAbility(const AbilityTooltipRequester& requester) {
    Add(itemHeaderWithoutIcon).Init(requester);
    Add(description).Init(requester);
    // The cost goes once the ability is unlocked, but the prompts stay, unlike with an owned
    // upgrade.
    if (requester.RecipeData && !IsUnlocked(requester.RecipeData)) Add(upgradeCost).Init(*requester.RecipeData);
    AddPrompts();
}

// Exactly one of the two is added, and neither is given any data here. Callers put this last so
// that it ends up at the bottom.
void TooltipContents::AddPrompts() {
    if (OnScreenControlManager::IsInUse())
        Add(tooltipTouchButtons);
    else
        Add(controlPrompts);
}

void TooltipContents::Describe(TypeBuilder<TooltipContents>& type) {
    type.Fields<&TooltipContents::itemHeaderWithIcon, &TooltipContents::itemHeaderWithoutIcon,
                &TooltipContents::description, &TooltipContents::additionalNote, &TooltipContents::fishDetails,
                &TooltipContents::fishHarvestDetails, &TooltipContents::equipmentDetails, &TooltipContents::rodDetails,
                &TooltipContents::murkwellDetails, &TooltipContents::engineDetails, &TooltipContents::lightDetails,
                &TooltipContents::deployableDetails, &TooltipContents::upgradeCost, &TooltipContents::controlPrompts,
                &TooltipContents::researchableItemDescription, &TooltipContents::durability,
                &TooltipContents::gadgetDetails, &TooltipContents::tooltipTouchButtons>();
}

} // namespace murkwell
