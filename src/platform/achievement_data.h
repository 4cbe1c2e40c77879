#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/shared.h"
#include "items/item_enums.h"
#include "platform/achievement_id.h"

namespace murkwell {

// Something that must be so before an achievement is earned.
class AchievementCondition {
public:
    virtual ~AchievementCondition() = default;

    virtual bool Evaluate() const = 0;
    std::string Print() const; // "HullCondition: False [1 / 3]"

    static void Describe(TypeBuilder<AchievementCondition>& type);

protected:
    // How far it is, and how far it has to be.
    virtual std::string Progress() const = 0;
};

// Its name and text stand in the table "Achievements", by the asset's name.
class AchievementData final : public DataAsset {
public:
    MurkwellAchievementId id{};
    std::string steamId; // the achievements are ordered by it
    int playStationId = 0;
    std::string xboxId;
    std::string eosId;
    std::string androidId; // the one that is reported
    std::string iOSId;
    ContentPack dlc = ContentPack::NONE;
    bool hidden = false;                                            // until it is earned
    std::vector<Shared<AchievementCondition>> evaluationConditions; // none: something in the game awards it

    bool Evaluate() const;
    void Print() const;

    LocalisedString Title() const { return {"Achievements", name, {}}; }
    LocalisedString Text() const { return {"Achievements", name + ".text", {}}; }

    static void Describe(TypeBuilder<AchievementData>& type);
};

} // namespace murkwell
