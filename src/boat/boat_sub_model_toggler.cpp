/*
 * Switches parts of the boat's model on and off to match the save: equipment, nets, fish
 * containers, hull damage and icebreaker. Each refresh works out its state from scratch and keeps
 * no count of its own, so it can be repeated at will. OnEnabled first listens to the events and
 * then runs the refreshes once, because events only tell of later changes.
 */
#include "boat/boat_sub_model_toggler.h"

#include <algorithm>
#include <cmath>

#include "abilities/ability_data.h"
#include "boat/boat_model_proxy.h"
#include "boat/net.h"
#include "boat/player_stats.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/mesh_renderer.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

void ShowFirst(const std::vector<Ref<SceneObject>>& objects, int count) {
    // Of five objects, a count of 2 shows the first two and hides three. A count beyond the size
    // shows all, and 0 hides all.
    for (int index = 0; index < static_cast<int>(objects.size()); ++index) objects[index]->SetActive(index < count);
}

// Nets of a kind share the grid that they fill.
NetType TypeOf(GridKey catchOfNet) {
    // Any key but these two gives a regular net, so the type alone does not tell whether a net is
    // installed.
    if (catchOfNet == GridKey::VEX_NET_1) return NetType::SIPHON;
    return catchOfNet == GridKey::VEX_NET_2 ? NetType::MATERIAL : NetType::REGULAR;
}

int CountInstalled(const BoatSubModelConfig& config) {
    const auto items = Hold().GetAllItemsOfType(ItemType::EQUIPMENT, config.itemSubtype);
    return static_cast<int>(std::count_if(items.begin(), items.end(), [&](const auto& item) {
        // An item on a damaged cell counts only where the config asks for it, so damage can make
        // equipment vanish from the model.
        return config.showDamagedItems || !item->GetIsOnDamagedCell();
    }));
}

} // namespace

void BoatSubModelToggler::OnEnabled() {
    // Read before RefreshEquipment needs it below. Later on it is only ever switched on, by
    // OnPlayerAbilitiesChanged.
    hasAdvancedLights = Record().HasUnlockedAbility(AbilityData::ADVANCED_LIGHTS);
    GameEvents& events = Events();
    Listen(events.OnPlayerStatsChanged, &BoatSubModelToggler::RefreshEquipment);
    Listen(events.OnPlayerAbilitiesChanged, &BoatSubModelToggler::OnPlayerAbilitiesChanged);
    Listen(events.OnPlayerDamageChanged, &BoatSubModelToggler::RefreshHullDamage);
    Listen(events.OnIcebreakerEquipChanged, &BoatSubModelToggler::RefreshIcebreaker);
    // Has to be set before RefreshFishContainers, which reads the grid without a test.
    inventory = Record().GetGridByKey(GridKey::INVENTORY);
    Listen(inventory->OnContentsUpdated, &BoatSubModelToggler::RefreshFishContainers);
    RefreshFishContainers();
    RefreshEquipment();
    RefreshHullDamage();
    RefreshIcebreaker();
}

void BoatSubModelToggler::RefreshFishContainers() {
    const float filled =
        inventory->GetFillProportional(ItemSubtype::FISH) + inventory->GetFillProportional(ItemSubtype::TRINKET);
    // Rounded up, so that even a small catch shows: 0.1 of five containers is 0.5, which shows
    // one. An empty hold shows none.
    ShowFirst(fishContainers, static_cast<int>(std::ceil(filled * static_cast<float>(fishContainers.size()))));
}

void BoatSubModelToggler::RefreshEquipment() {
    for (const BoatSubModelConfig& config : subModelConfigs) {
        // For nets the config serves only as a sign to refresh them. Its objects and its rule for
        // damage are not used, as the kind of net decides and not the number.
        if (config.itemSubtype == ItemSubtype::NET) {
            RefreshNets();
            continue;
        }
        const int installed = CountInstalled(config);
        ShowFirst(config.gameObjects, installed);
        // The advanced lamps are shown by the same count, in addition to the ordinary objects.
        if (config.itemSubtype == ItemSubtype::LIGHT && hasAdvancedLights) ShowFirst(advancedLightModels, installed);
    }
}

void BoatSubModelToggler::RefreshNets() {
    const bool hasNet = bool(Record().EquippedTrawlNetInstance());
    // The catch grid of this key is also the one that TrawlNetAbility watches, so the net on show
    // and its fullness belong together.
    const NetType type = TypeOf(Record().GetCurrentTrawlNetGridKey());
    for (const auto& net : boatModelProxy->AllNets) net->object->SetActive(hasNet && net->netType == type);
}

void BoatSubModelToggler::RefreshHullDamage() {
    const auto& meshes = boatModelProxy->DamageStateMeshes;
    const int damage = Record().GetNumberOfDamagedSlots();
    const int last = static_cast<int>(meshes.size()) - 1;
    // The test for damage above 0 keeps an unharmed hull from counting as critical when the
    // threshold is 0.
    const bool isCritical = damage > 0 && damage == Game().PlayerStats->DamageThreshold;
    // Every second damaged slot brings the next mesh: 0 gives the first, 1 and 2 the second, 3 and
    // 4 the third, up to the last. Critical damage goes straight to the last. The list must not be
    // empty, or the lookup throws.
    hull->SetMesh(meshes.at(isCritical ? last : std::min((damage + 1) / 2, last)));
    hullCriticalEffects->SetActive(isCritical);
}

void BoatSubModelToggler::RefreshIcebreaker() { icebreaker->SetActive(Record().GetIsIcebreakerEquipped()); }

void BoatSubModelToggler::OnPlayerAbilitiesChanged(Asset<AbilityData> abilityData) {
    if (!abilityData || abilityData->name != AbilityData::ADVANCED_LIGHTS) return;
    hasAdvancedLights = true;
    // Needed at once, since the lamps may already be installed when the ability is gained.
    RefreshEquipment();
}

void BoatSubModelConfig::Describe(TypeBuilder<BoatSubModelConfig>& type) {
    type.Fields<&BoatSubModelConfig::itemSubtype, &BoatSubModelConfig::gameObjects,
                &BoatSubModelConfig::showDamagedItems>();
}

void BoatSubModelToggler::Describe(TypeBuilder<BoatSubModelToggler>& type) {
    type.Base<Component>();
    type.Fields<&BoatSubModelToggler::subModelConfigs, &BoatSubModelToggler::advancedLightModels,
                &BoatSubModelToggler::fishContainers, &BoatSubModelToggler::boatModelProxy, &BoatSubModelToggler::hull,
                &BoatSubModelToggler::hullCriticalEffects, &BoatSubModelToggler::icebreaker>();
}

} // namespace murkwell
