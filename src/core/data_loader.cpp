/*
 * Fills the loader's lists and dictionaries with the assets found under six labels, and empties
 * them when the game ends. Load clears what is there, awaits the six loads together and only then
 * raises hasLoaded. Quests, their steps and grid configurations are filed by asset name; the other
 * families stay plain lists.
 */
#include "core/data_loader.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "dangers/world_event_data.h"
#include "engine/reflection/type_builder.h"
#include "items/grid_configuration.h"
#include "sea/weather_data.h"
#include "story/quest_data.h"
#include "story/quest_grid_config.h"
#include "windows/map_marker_data.h"

namespace murkwell {
namespace {

// Refuses a second asset of the same name instead of replacing the first. The exception leaves
// through the awaiting load.
template <class T>
void AddByName(Dictionary<std::string, Asset<T>>& assets, const Asset<T>& asset) {
    if (assets.Contains(asset->name)) throw std::runtime_error("Two assets of a family are called " + asset->name);
    assets[asset->name] = asset;
}

} // namespace

void DataLoader::OnCreated() { Game().OnGameEnded.Add(this, &DataLoader::OnGameEnded); }

Task<void> DataLoader::Load() {
    CustomDebug::EditorLog("[DataLoader] Load()");
    // Without this a second Load would throw in AddByName, as the names of the first are still
    // filed.
    Forget();
    std::vector<Task<void>> loads;
    loads.push_back(LoadQuests());
    loads.push_back(LoadList(weatherDataAssetLabelReference, &DataLoader::allWeather));
    loads.push_back(LoadGridConfigs());
    loads.push_back(LoadList(worldEventDataAssetLabelReference, &DataLoader::allWorldEvents));
    loads.push_back(LoadList(mapMarkerDataAssetLabelReference, &DataLoader::allMapMarkers));
    loads.push_back(LoadList(questGridDataAssetLabelReference, &DataLoader::allQuestGrids));
    const auto all = WhenAll(std::move(loads));
    co_await all;
    // Reached only when no load has thrown, so after a failure HasLoaded stays false.
    hasLoaded = true;
}

Task<void> DataLoader::LoadQuests() {
    const std::string label = questDataAssetLabelReference;
    const auto quests = co_await Assets::LoadLabelled<QuestData>(label);
    for (const auto& quest : quests) AddQuest(quest);
}

void DataLoader::AddQuest(const Asset<QuestData>& quest) {
    AddByName(allQuests, quest);
    // Steps of all quests share one dictionary, so two quests that list the same step count as a
    // duplicate and throw.
    for (const auto& step : quest->steps) AddByName(allQuestSteps, step);
    const auto& offer = quest->onOfferedQuestStep;
    // The offered step may also be among the quest's steps. The check keeps that from counting as
    // a duplicate.
    if (offer && !allQuestSteps.Contains(offer->name)) AddByName(allQuestSteps, offer);
}

Task<void> DataLoader::LoadGridConfigs() {
    const std::string label = gridConfigDataAssetLabelReference;
    const auto configurations = co_await Assets::LoadLabelled<GridConfiguration>(label);
    for (const auto& configuration : configurations) AddByName(allGridConfigs, configuration);
}

// The member pointer names the list to fill, which is replaced whole once the assets are there.
// The label comes by value, so the coroutine keeps its own copy while it waits.
template <class T>
Task<void> DataLoader::LoadList(std::string label, std::vector<Asset<T>> DataLoader::*list) {
    auto assets = co_await Assets::LoadLabelled<T>(label);
    this->*list = std::move(assets);
}

void DataLoader::OnGameEnded() {
    CustomDebug::EditorLog("[DataLoader] OnGameEnded()");
    Forget();
}

void DataLoader::Forget() {
    allWeather.clear();
    allQuests.Clear();
    allGridConfigs.Clear();
    allQuestSteps.Clear();
    allWorldEvents.clear();
    allMapMarkers.clear();
    allQuestGrids.clear();
    hasLoaded = false;
}

void DataLoader::Describe(TypeBuilder<DataLoader>& type) {
    type.Base<Component>();
    type.Fields<&DataLoader::questDataAssetLabelReference, &DataLoader::weatherDataAssetLabelReference,
                &DataLoader::gridConfigDataAssetLabelReference, &DataLoader::worldEventDataAssetLabelReference,
                &DataLoader::mapMarkerDataAssetLabelReference, &DataLoader::questGridDataAssetLabelReference>();
    type.Property<&DataLoader::HasLoaded>("HasLoaded");
}

} // namespace murkwell
