// What items are worth.
#include <algorithm>

#include "boat/player_stats.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "items/item_manager.h"

namespace murkwell {

Decimal ItemManager::GetItemValue(const SpatialItemInstance& item, BuySellMode mode, float sellValueModifier) const {
    const auto data = item.GetItemData<SpatialItemData>();
    if (!data) return 0;
    const bool isSale = mode == BuySellMode::SELL;
    const float bartering = Game().PlayerStats->ResearchedBarteringModifier;
    // Bartering helps the player both ways: at 1.1 a sale brings 1.1 times the value, and a
    // purchase costs 0.9 times.
    const Decimal haggling(isSale ? bartering : 2 - bartering);
    const auto* fish = dynamic_cast<const FishItemInstance*>(&item);
    if (fish && data->itemSubtype == ItemSubtype::FISH) {
        // Fish are priced here in full, so neither durability nor a sell override touches them.
        return (data->value * Decimal(std::max(sellValueModifier, 1.0f)) * fish->GetSaleModifierForSize() *
                fish->GetSaleModifierForFreshness() * haggling)
            .Rounded(2);
    }
    Decimal value = (isSale && data->hasSellOverride ? data->sellOverrideValue : data->value) * haggling;
    if (isSale) value *= Decimal(sellValueModifier);
    // Wear lowers the price to a tenth at worst: 2 of 10 days left give 0.2, none give 0.1. The
    // test also keeps the division away from zero.
    if (const float most = item.GetMaxDurability(); most > 0) {
        value *= Decimal(std::clamp(item.durability / most, 0.1f, 1.0f));
    }
    // Prices have as many digits as a float.
    return Decimal(std::max(value.ToFloat(), 0.0f)).Rounded(2);
}

Decimal FishItemInstance::GetSaleModifierForSize() const {
    const GameConfigData& config = Config();
    const float least = config.minSizeSaleModifier.ToFloat();
    const float most = config.maxSizeSaleModifier.ToFloat();
    // Runs in a straight line between the limits: from 0.5 to 1.5, a size of 0.25 gives 0.75.
    return Decimal(least + (most - least) * std::clamp(size, 0.0f, 1.0f));
}

Decimal FishItemInstance::GetSaleModifierForFreshness() const {
    const GameConfigData& config = Config();
    // With a maximum of 3, freshness above 2 takes the last modifier, 1 to 2 the middle one, and
    // below 1 the first.
    if (freshness > config.maxFreshness - 1) return config.freshnessSaleModifiers[2];
    return config.freshnessSaleModifiers[freshness < 1 ? 0 : 1];
}

} // namespace murkwell
