/*
 * Supplies values that localised texts can show, and turns colour tags in texts into rich text. On
 * creation the helper adds itself to localisation as a source, and Describe gives each value a
 * name and a getter. The getters compute from the save record or settings on each read, so nothing
 * is cached here. ColorSwappedString works apart from them and needs the game's LanguageManager
 * for the colour codes.
 */
#include "texts/murkwell_string_lookup_helper.h"

#include <algorithm>
#include <array>

#include "core/game_manager.h"
#include "engine/localisation/localisation.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "settings/settings_save_data.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

// The position is the number in the tag, so C0 means EMPHASIS and C3 CRITICAL; reordering the list
// recolours existing texts.
constexpr std::array tagRoles{MurkwellColorTypeEnum::EMPHASIS, MurkwellColorTypeEnum::POSITIVE,
                              MurkwellColorTypeEnum::NEGATIVE, MurkwellColorTypeEnum::CRITICAL};

void ReplaceAll(std::string& text, const std::string& from, const std::string& to) {
    // The search goes on behind the inserted text, so a replacement that contains the searched
    // text cannot loop forever. The searched text must not be empty.
    for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size())) {
        text.replace(at, from.size(), to);
    }
}

// A grid that the record does not have counts as empty.
std::vector<Shared<SpatialItemInstance>> ItemsIn(GridKey key) {
    const auto grid = Record().GetGridByKey(key);
    return grid ? grid->spatialItems : std::vector<Shared<SpatialItemInstance>>();
}

// Counts items, whatever their size; CellsIn adds up the cells they take.
int Count(std::string_view itemId, GridKey key) {
    return static_cast<int>(std::ranges::count(ItemsIn(key), itemId, [](const auto& item) { return item->id; }));
}

int CellsIn(GridKey key) {
    int cells = 0;
    for (const auto& item : ItemsIn(key)) cells += item->GetItemData<SpatialItemData>()->GetSize();
    return cells;
}

// Gives 0 to 3, one for each different part. It looks at the history of owned items and not at a
// grid, so it does not matter where a part lies now.
int IcebreakerPartsOwned() {
    const auto& owned = Record().historyOfItemsOwned;
    return owned.Contains("quest-icebreaker-1") + owned.Contains("quest-icebreaker-2") +
           owned.Contains("quest-icebreaker-3");
}

} // namespace

void MurkwellStringLookupHelper::OnCreated() { Localisation::AddSource(*this); }

std::string MurkwellStringLookupHelper::ColorSwappedString(std::string text) {
    const auto& languages = *Game().LanguageManager;
    for (std::size_t tag = 0; tag < tagRoles.size(); ++tag) {
        // With tag 1, the opening mark becomes a colour tag with the code of POSITIVE, and the
        // closing mark ends that colour. Tags with other numbers than those in tagRoles stay in
        // the text as they are.
        ReplaceAll(text, "[C" + std::to_string(tag) + "]", "<color=#" + languages.GetColorCode(tagRoles[tag]) + ">");
        ReplaceAll(text, "[/C" + std::to_string(tag) + "]", "</color>");
    }
    return text;
}

void MurkwellStringLookupHelper::Describe(TypeBuilder<MurkwellStringLookupHelper>& type) {
    using Helper = MurkwellStringLookupHelper;
    using enum GridKey;
    // The property names are plain strings, so renaming one here means changing the texts that use
    // it as well.
    type.Base<Component>();
    type.Property<[](Helper&) { return Count("lumber", STEEL_POINT_MATERIALS); }>("_LumberSteelPoint");
    type.Property<[](Helper&) { return Count("scrap", STEEL_POINT_MATERIALS); }>("_ScrapSteelPoint");
    type.Property<[](Helper&) { return Count("lumber", VEX_RIG_BASE); }>("_LumberVexBase");
    type.Property<[](Helper&) { return Count("scrap", VEX_RIG_BASE); }>("_ScrapVexBase");
    type.Property<[](Helper&) { return Count("wire", VEX_RIG_BASE); }>("_WireVexBase");
    type.Property<[](Helper&) { return Count("crate", VEX_RIG_BASE); }>("_CratesVexBase");
    type.Property<[](Helper&) { return Count("glowing-octopus", RESEARCH_FIRST_SET); }>("_OctopusSB");
    type.Property<[](Helper&) { return Count("firefly-squid", RESEARCH_FIRST_SET); }>("_SquidSB");
    type.Property<[](Helper&) { return Count("aurora-jellyfish", RESEARCH_FIRST_SET); }>("_JellySB");
    type.Property<[](Helper&) { return Count("anglerfish", RESEARCH_SECOND_SET); }>("_AnglerfishSB");
    type.Property<[](Helper&) { return Count("stoplight-loosejaw", RESEARCH_SECOND_SET); }>("_LoosejawSB");
    type.Property<[](Helper&) { return Count("snailfish", RESEARCH_SECOND_SET); }>("_SnailfishSB");
    type.Property<[](Helper&) { return Count("giant-amphipod", RESEARCH_SECOND_SET); }>("_AmphipodSB");
    type.Property<[](Helper&) { return IcebreakerPartsOwned(); }>("_Icebreaker");
    type.Property<[](Helper&) { return CellsIn(DLC1_MONSTER_FEEDING_STATION_1); }>("_NarwhalFish");
    // A counter that was never written reads as 0.
    type.Property<[](Helper&) { return Record().GetIntVariable("flames-lit", 0); }>("_Flames");
    type.Property<[](Helper&) { return Record().GetIntVariable("tablets-returned", 0); }>("_TabletsReturned");
    // Any mode other than 0 is reduced to 1, so a text has just two cases to tell apart.
    type.Property<[](Helper&) { return Settings().radialTriggerMode != 0 ? 1 : 0; }>("_WheelStays");
}

} // namespace murkwell
