#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"

namespace murkwell {

class GridConfiguration;
class MapMarkerData;
class QuestData;
class QuestGridConfig;
class QuestStepData;
class WeatherData;
class WorldEventData;

// The content of a game that has no manager of its own, from its loading to its end.
class DataLoader final : public Component {
public:
    std::string questDataAssetLabelReference;
    std::string weatherDataAssetLabelReference;
    std::string gridConfigDataAssetLabelReference;
    std::string worldEventDataAssetLabelReference;
    std::string mapMarkerDataAssetLabelReference;
    std::string questGridDataAssetLabelReference;

    std::vector<Asset<WeatherData>> allWeather;
    Dictionary<std::string, Asset<QuestData>> allQuests; // this and the next two by the names of the assets
    Dictionary<std::string, Asset<GridConfiguration>> allGridConfigs;
    Dictionary<std::string, Asset<QuestStepData>> allQuestSteps;
    std::vector<Asset<WorldEventData>> allWorldEvents;
    std::vector<Asset<MapMarkerData>> allMapMarkers;
    std::vector<Asset<QuestGridConfig>> allQuestGrids;

    // Ends when everything is there, with an error when something can't be loaded.
    Task<void> Load();
    bool HasLoaded() const { return hasLoaded; }

    static void Describe(TypeBuilder<DataLoader>& type);

private:
    void OnCreated() override;
    void OnGameEnded();

    void Forget();
    Task<void> LoadQuests();
    Task<void> LoadGridConfigs();
    template <class T>
    Task<void> LoadList(std::string label, std::vector<Asset<T>> DataLoader::*list);
    void AddQuest(const Asset<QuestData>& quest);

    bool hasLoaded = false;
};

} // namespace murkwell
