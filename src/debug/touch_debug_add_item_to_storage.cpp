/*
 * Lets a tester pick an id from a dropdown and runs the console line that adds it. OnCreated sorts
 * the ids into one list per kind button, and a click on such a button puts its list into the
 * dropdown. The add button, heard from OnEnabled on, then hands the selected id to
 * AddSelectedItem.
 */
#include "debug/touch_debug_add_item_to_storage.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/managers.h"
#include "docks/dock_enums.h"
#include "engine/canvas/dropdown.h"
#include "engine/console/console.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "items/item_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {
namespace {

// The names come from the table of the enum, so a new tier is listed without a change here, and
// AddSelectedItem can parse them back.
std::vector<std::string> BuildingIds() {
    std::vector<std::string> ids;
    for (const auto& tier : EnumTableOf<BuildingTierId>().members) {
        if (tier.value != static_cast<int>(BuildingTierId::NONE)) ids.emplace_back(tier.name);
    }
    return ids;
}

} // namespace

void TouchDebugAddItemToStorage::OnCreated() {
    std::vector<std::pair<Ref<BasicButtonWrapper>, std::vector<std::string>>> lists{
        {buildingButton, BuildingIds()}, {fishButton, {}}, {miscButton, {}}};
    for (const Kind& kind : kinds) lists.push_back({kind.button, {}});
    for (const auto& item : Items().GetAllItemsOfType<ItemData>()) {
        // Fish are told by their type and everything else by how its id begins.
        const auto button = item.As<FishItemData>() ? fishButton : ButtonFor(item->id);
        for (auto& [listed, ids] : lists) {
            if (listed == button) ids.push_back(item->id);
        }
    }
    for (const auto& [button, ids] : lists) {
        // The callback holds its own copy of the ids, since lists is gone when OnCreated returns.
        button->OnClick.Add(Callback<>(this, [this, ids = ids] { RepopulateDropdown(ids); }));
    }
}

Ref<BasicButtonWrapper> TouchDebugAddItemToStorage::ButtonFor(const std::string& itemId) const {
    for (const Kind& kind : kinds) {
        const auto fits = [&](const std::string& beginning) { return itemId.starts_with(beginning); };
        // The first kind that fits wins, so the order of kinds matters where one beginning
        // includes another.
        if (std::ranges::any_of(kind.beginnings, fits)) return kind.button;
    }
    return miscButton;
}

void TouchDebugAddItemToStorage::OnEnabled() {
    Listen(addItemButton->OnClick, &TouchDebugAddItemToStorage::AddSelectedItem);
}

void TouchDebugAddItemToStorage::RepopulateDropdown(const std::vector<std::string>& ids) {
    ItemListDropdown->SetOptions(ids);
    // Back to the first entry, because the former index may lie beyond a shorter list.
    ItemListDropdown->SetValueWithoutNotice(0);
}

void TouchDebugAddItemToStorage::AddSelectedItem() {
    const auto& options = ItemListDropdown->Options();
    // Nothing is in the list to add, and at() below would throw.
    if (options.empty()) return;
    const std::string& id = options.at(static_cast<std::size_t>(ItemListDropdown->Value()));
    // An id that names a building tier is built, any other is stored: one called X gives
    // "construct X 1" or "item.addstore X".
    const std::string line = ParseEnum<BuildingTierId>(id) ? "construct " + id + " 1" : "item.addstore " + id;
    CustomDebug::LogWarning("[TouchDebugAddItemToStorage] \"" + line + "\"");
    Console::Run(line);
}

void TouchDebugAddItemToStorage::Kind::Describe(TypeBuilder<Kind>& type) {
    type.Fields<&Kind::button, &Kind::beginnings>();
}

void TouchDebugAddItemToStorage::Describe(TypeBuilder<TouchDebugAddItemToStorage>& type) {
    type.Base<Component>();
    type.Fields<&TouchDebugAddItemToStorage::addItemButton, &TouchDebugAddItemToStorage::ItemListDropdown,
                &TouchDebugAddItemToStorage::kinds, &TouchDebugAddItemToStorage::fishButton,
                &TouchDebugAddItemToStorage::miscButton, &TouchDebugAddItemToStorage::buildingButton>();
}

} // namespace murkwell
