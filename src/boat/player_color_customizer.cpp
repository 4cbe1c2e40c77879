/*
 * Dresses the boat from the indices in the save record. Events say that something has changed, but
 * the refresh methods read the record again rather than the event's arguments, so the record must
 * be up to date before an event is raised. Enabling runs all three refreshes, and a new hull may
 * first write default colours into the record and then repaint.
 */
#include "boat/player_color_customizer.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/mesh_renderer.h"
#include "saves/save_data.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

// An index from a save may be any number.
template <class T>
const T* Find(const std::vector<T>& list, int index) {
    // The pointer goes into the list itself, so it holds only while the list isn't changed. With
    // five entries, 0 to 4 are found, while 5 or -1 is logged and gives null, which callers must
    // check.
    if (index >= 0 && index < static_cast<int>(list.size())) return &list[static_cast<std::size_t>(index)];
    CustomDebug::LogError("[PlayerColorCustomizer] has no style " + std::to_string(index));
    return nullptr;
}

// A material is shared by all that wear it.
void Paint(const std::vector<Ref<MeshRenderer>>& renderers, const char* value, const Colour& colour) {
    for (const auto& renderer : renderers) renderer->materials.at(0)->SetColour(value, colour);
}

} // namespace

void PlayerColorCustomizer::OnEnabled() {
    GameEvents& events = Events();
    Listen(events.OnBoatColorsChanged, &PlayerColorCustomizer::OnBoatColorsChanged);
    Listen(events.OnBoatBuntingChanged, &PlayerColorCustomizer::OnBoatBuntingChanged);
    Listen(events.OnBoatFlagChanged, &PlayerColorCustomizer::OnBoatFlagChanged);
    Listen(events.OnUpgradesChanged, &PlayerColorCustomizer::OnUpgradesChanged);
    // The events tell of later changes only, so what the save already holds is put on here.
    RefreshBoatColors();
    RefreshBoatBunting();
    RefreshBoatFlag();
}

void PlayerColorCustomizer::RefreshBoatColors() {
    CustomDebug::EditorLog("[PlayerColorCustomizer] RefreshBoatColors()");
    const Colour* roof = Find(playerCustomizationData->roofColors, Record().RoofColorIndex());
    const Colour* hull = Find(playerCustomizationData->hullColors, Record().HullColorIndex());
    // Bunting is painted even while it is hidden, so that it has the right colours when shown. A
    // roof or hull index that wasn't found leaves that part as it was, and the other is still
    // painted.
    for (const auto* renderers : {&meshRenderers, &buntingMeshRenderers}) {
        if (roof) Paint(*renderers, "_Roof_Color", *roof);
        if (hull) Paint(*renderers, "_Hull_Color", *hull);
    }
}

void PlayerColorCustomizer::RefreshBoatBunting() {
    CustomDebug::EditorLog("[PlayerColorCustomizer] RefreshBoatBunting()");
    for (const auto& bunting : buntingObjects) bunting->SetActive(Record().IsBoatBuntingEnabled());
}

void PlayerColorCustomizer::RefreshBoatFlag() {
    CustomDebug::EditorLog("[PlayerColorCustomizer] RefreshBoatFlag()");
    const int style = Record().BoatFlagStyle();
    for (const auto& flag : flagObjects) flag->SetActive(style != 0);
    // 0 means no flag, and the styles from 1 on are shifted down by one: style 3 takes
    // flagMaterials[2]. A style with no material leaves the flag up in the material it had.
    if (style == 0) return;
    const auto* material = Find(playerCustomizationData->flagMaterials, style - 1);
    if (!material) return;
    for (const auto& renderer : flagMeshRenderers) renderer->materials = {*material};
}

void PlayerColorCustomizer::OnBoatColorsChanged(int area, int index) {
    CustomDebug::EditorLog("[PlayerColorCustomizer] OnBoatColorChanged(" + std::to_string(area) + ", " +
                           std::to_string(index) + ")");
    RefreshBoatColors();
}

void PlayerColorCustomizer::OnBoatBuntingChanged(bool enabled) {
    CustomDebug::EditorLog(std::string("[PlayerColorCustomizer] OnBoatBuntingChanged(") + (enabled ? "true" : "false") +
                           ")");
    RefreshBoatBunting();
}

void PlayerColorCustomizer::OnBoatFlagChanged(int index) {
    CustomDebug::EditorLog("[PlayerColorCustomizer] OnBoatFlagChanged(" + std::to_string(index) + ")");
    RefreshBoatFlag();
}

// A new hull comes in its own colours until the player has chosen some.
void PlayerColorCustomizer::OnUpgradesChanged(Asset<UpgradeData> upgrade) {
    CustomDebug::EditorLog("[PlayerColorCustomizer] OnUpgradesChanged(" + (upgrade ? upgrade->name : "") + ")");
    const auto hull = upgrade.As<HullUpgradeData>();
    // Other upgrades change nothing here, and neither does a hull once the player has picked
    // colours.
    if (!hull || Record().HasChangedBoatColors()) return;
    const PlayerCustomizationData& data = *playerCustomizationData;
    // A tier with no default keeps the index already recorded. If tier 2 maps to 4, the record
    // gets 4; if tier 2 is missing and the record holds 1, it stays 1.
    Record().SetRoofColorIndex(data.defaultRoofColorIndices.GetOr(hull->tier, Record().RoofColorIndex()));
    Record().SetHullColorIndex(data.defaultHullColorIndices.GetOr(hull->tier, Record().HullColorIndex()));
    RefreshBoatColors();
}

void PlayerCustomizationData::Describe(TypeBuilder<PlayerCustomizationData>& type) {
    type.Base<DataAsset>();
    type.Fields<&PlayerCustomizationData::roofColors, &PlayerCustomizationData::hullColors,
                &PlayerCustomizationData::defaultRoofColorIndices, &PlayerCustomizationData::defaultHullColorIndices,
                &PlayerCustomizationData::flagMaterials>();
}

void PlayerColorCustomizer::Describe(TypeBuilder<PlayerColorCustomizer>& type) {
    type.Base<Component>();
    type.Fields<&PlayerColorCustomizer::playerCustomizationData, &PlayerColorCustomizer::meshRenderers,
                &PlayerColorCustomizer::buntingObjects, &PlayerColorCustomizer::buntingMeshRenderers,
                &PlayerColorCustomizer::flagObjects, &PlayerColorCustomizer::flagMeshRenderers>();
}

} // namespace murkwell
