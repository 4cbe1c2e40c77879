#pragma once

#include "core/prelude.h"
#include "docks/dock_enums.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

class AbilityData;
class UpgradeData;

// Decides whether a tab is there and whether the player may enter it. This one always agrees.
class TabShowQuery : public Component {
public:
    Event<bool> canNavigateChanged;
    Event<bool> canShowChanged;

    virtual bool GetCanNavigate() { return true; }
    virtual bool GetCanShow() { return true; }

    static void Describe(TypeBuilder<TabShowQuery>& type);
};

// The tab of a building that stands or could be built.
class BuildingTabShowQuery final : public TabShowQuery {
public:
    murkwell::BuildingTierId BuildingTierId{};

    bool GetCanNavigate() override;

    static void Describe(TypeBuilder<BuildingTabShowQuery>& type);
};

// The tab of things to research, which may need an ability and an upgrade first.
class ResearchTabShowQuery final : public TabShowQuery {
public:
    Asset<UpgradeData> dependentUpgrade;
    Asset<AbilityData> dependentAbility;

    bool GetCanNavigate() override;

    static void Describe(TypeBuilder<ResearchTabShowQuery>& type);
};

} // namespace murkwell
