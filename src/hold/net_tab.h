#pragma once

#include "ui/tab_show_query.h"

namespace murkwell {

class Ability;
class AbilityData;
class GridObject;
class ItemCounterUI;

bool IsInNet(const GridObject& gridObject); // or lifted there

// The net's tab is there once the player can trawl, and leads somewhere while a net is installed.
class NetTabShowQuery final : public TabShowQuery {
public:
    Asset<AbilityData> dependentAbility;

    bool GetCanNavigate() override;
    bool GetCanShow() override;

    static void Describe(TypeBuilder<NetTabShowQuery>& type);

private:
    void OnEnabled() override;
    void OnItemInventoryChanged();

    bool cachedCanNavigate = false;
};

// How many things are in the net, on its tab.
class NetTabUI final : public Component {
public:
    static void Describe(TypeBuilder<NetTabUI>& type);

private:
    void OnEnabled() override;
    void OnItemCountChanged(int count);

    Ref<murkwell::ItemCounterUI> itemCounterUI;
    Asset<AbilityData> abilityData;
    Ref<Ability> ability;
};

} // namespace murkwell
