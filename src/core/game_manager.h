#pragma once

#include <string>

#include "core/managers.h"
#include "engine/assets/asset.h"
#include "engine/async/task.h"
#include "engine/console/console.h"
#include "engine/events/event.h"
#include "engine/math/decimal.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class AudioClip;
class Canvas;
class ObjectTemplate;
} // namespace engine

namespace murkwell {

class AchievementManager;
class AdpfDeviceScalerProfileScalerScriptableObject;
class AdpfProfileManager;
class AnalyticsManager;
class AudioPlayer;
class BuildInfo;
class ChromaManager;
class ConsoleManager;
class ConstructableBuildingManager;
class CullingBrain;
class DataLoader;
class DialogManager;
class GameConfigData;
class GridManager;
class HarvestValidator;
class ItemLogicHandler;
class ItemManager;
class LanguageManager;
class MapWindow;
class MonsterManager;
class MurkwellDialogueRunner;
class MurkwellInputManager;
class OnScreenControlManager;
class OozePatchManager;
class POIManager;
class PauseListener;
class Player;
class PlayerAbilityManager;
class PlayerCamera;
class PlayerStats;
class QuestManager;
class ResearchHelper;
class SaveData;
class SaveManager;
class SceneLoader;
class ScreenSideSwitcher;
class SettingsSaveData;
class ShortcutResponder;
class SignInManager;
class TimeController;
class TooltipUI;
class UIController;
class UIElementBridge;
class UIFocusObject;
class UpgradeManager;
class VibrationManager;
class WaveController;
class WeatherController;
class WorldEventManager;

enum class GameOverMode { DEATH };

// Where every part of the game finds the managers and the state of the run. It lives from the first scene to the end.
class GameManager final : public Component {
public:
    static constexpr int order = -1000;
    static inline Ref<GameManager> Instance;

    // Set by the first scene.
    Asset<murkwell::GameConfigData> GameConfigData;
    Ref<murkwell::SaveManager> SaveManager;
    Ref<murkwell::VibrationManager> VibrationManager;
    Ref<murkwell::ConsoleManager> ConsoleManager;
    Ref<SceneLoader> Loader;
    Ref<murkwell::LanguageManager> LanguageManager;
    Ref<murkwell::ItemManager> ItemManager;
    Ref<murkwell::DataLoader> DataLoader;
    Ref<murkwell::UpgradeManager> UpgradeManager;
    Ref<MurkwellInputManager> Input;
    Ref<murkwell::ScreenSideSwitcher> ScreenSideSwitcher;
    Ref<Canvas> canvasScaler;

    // Set by the managers themselves while they live.
    Ref<murkwell::PauseListener> PauseListener;
    Ref<MurkwellDialogueRunner> DialogueRunner;
    Ref<murkwell::MonsterManager> MonsterManager;
    Ref<murkwell::AudioPlayer> AudioPlayer;
    Ref<murkwell::QuestManager> QuestManager;
    Ref<murkwell::PlayerCamera> PlayerCamera;
    Ref<murkwell::WorldEventManager> WorldEventManager;
    Ref<murkwell::CullingBrain> CullingBrain;
    Ref<murkwell::AchievementManager> AchievementManager;
    Ref<murkwell::AnalyticsManager> AnalyticsManager;
    Ref<murkwell::ItemLogicHandler> ItemLogicHandler;
    Ref<UIController> UI;
    Ref<murkwell::DialogManager> DialogManager;
    Ref<murkwell::GridManager> GridManager;
    Ref<murkwell::ResearchHelper> ResearchHelper;
    Ref<TimeController> Time;
    Ref<murkwell::Player> Player;
    Ref<murkwell::PlayerStats> PlayerStats;
    Ref<murkwell::WaveController> WaveController;
    Ref<PlayerAbilityManager> PlayerAbilities;
    Ref<murkwell::WeatherController> WeatherController;
    Ref<HarvestValidator> HarvestPOIManager;
    Ref<murkwell::ChromaManager> ChromaManager;
    Ref<murkwell::OozePatchManager> OozePatchManager;
    Ref<murkwell::ConstructableBuildingManager> ConstructableBuildingManager;
    Ref<murkwell::OnScreenControlManager> OnScreenControlManager;
    Ref<murkwell::UIElementBridge> UIElementBridge;
    Ref<TooltipUI> Tooltip;
    Ref<MapWindow> Map;
    Ref<ShortcutResponder> Shortcuts;
    Ref<murkwell::UIFocusObject> UIFocusObject;

    // Made while the game starts. There is no AdpfProfileManager on devices without adaptive performance.
    Asset<murkwell::BuildInfo> BuildInfo;
    Shared<murkwell::SignInManager> SignInManager;
    Shared<murkwell::POIManager> POIManager;
    Shared<murkwell::AdpfProfileManager> AdpfProfileManager;

    bool IsRunnningOnSteamDeck = false;
    bool HasLoadedAsyncManagers = false;
    bool IsPaused = false;
    bool IsPlaying = false;
    bool CanPause = false;
    bool CanUnpause = false;
    float gameTime = 0;     // scaled seconds, from 0 to 1000 and round again
    float unscaledTime = 0; // likewise
    Event<> OnGameStarted;
    Event<> OnGameEnded;

    // The active records; empty until they are loaded or made.
    Shared<murkwell::SaveData> SaveData() const;
    Shared<murkwell::SettingsSaveData> SettingsSaveData() const;
    Asset<AudioClip> DefaultSubmitAudio() const; // none without an audio player

    float ScaleFactor() const; // pixels of the screen a unit of the interface

    void BeginGame();
    void EndGame();
    void GameOver(GameOverMode endMode);

    void Save(); // the game and the settings
    void SaveSettings();

    // A full pause, with the settings open. It needs CanPause, and CanUnpause to end.
    void PauseAndShowSettings();
    void UnpauseAndDismissSettings();
    // Stops time and sound only, for popups.
    void PauseLite();
    void UnpauseLite();
    static void StopTimeAndSound(bool stop);

    // Rounded to two decimals, a half to the even neighbour.
    void AddFunds(const Decimal& changeAmount);

    // The player chose an activity of the game outside it. While the game starts, that leads straight into the last
    // one.
    void OnActivityCardSelected(const std::string& activityId);
    bool hasBankedId() const { return !bankedID.empty(); }

    static void Describe(TypeBuilder<GameManager>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnApplicationFocus(bool focused) override;

    void MakeAudioPlayer();
    void TakeBuildInfo(Asset<murkwell::BuildInfo> loaded);
    Task<void> WaitForAllAsyncManagers();
    Task<bool> StartSaveManager();
    Task<void> StartOptionalManagers();
    float FrameTime() const;

    void AddTerminalCommands();
    void AllowAdvancedMap(const ConsoleArguments& arguments);
    void AllowPhotoMode(const ConsoleArguments& arguments);
    void ForceSaveCrash(const ConsoleArguments& arguments);
    void ForceBadSave(const ConsoleArguments& arguments);
    void ForceBadLoad(const ConsoleArguments& arguments);
    void SetFeature(bool murkwell::BuildInfo::*feature, const ConsoleArguments& arguments);

    AssetReference<murkwell::BuildInfo> buildInfoReference;
    AssetReference<ObjectTemplate> managerAudioAssetRef;
    Asset<AdpfDeviceScalerProfileScalerScriptableObject> adpfDeviceScalerProfileScaler;
    std::string bankedID;
};

} // namespace murkwell
