#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace murkwell {

class HarvestPOI;
class ItemPOI;

// Knows every fixed spot of the scene that it was loaded with, by its id too.
class HarvestValidator final : public Component {
public:
    static constexpr int order = -600;

    std::vector<Ref<HarvestPOI>> allHarvestPOIs;
    std::vector<Ref<ItemPOI>> allItemPOIs;
    Dictionary<std::string, Ref<HarvestPOI>> harvestPOILookup;

    std::vector<std::string> GetIdsForItem(const std::string& id) const; // of spots that it stands for

    static void Describe(TypeBuilder<HarvestValidator>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    void OnFinaleVoyageStarted();
    void TeleportPlayerToHarvestSpot(const ConsoleArguments& arguments);
    void RestockHarvestSpot(const ConsoleArguments& arguments);
    void DepleteHarvestSpots();
    Ref<HarvestPOI> FindSpot(const std::string& id, const char* operation) const;
};

} // namespace murkwell
