#include "core/game_manager.h"

#include <cmath>

#include "core/application_events.h"
#include "core/build_info.h"
#include "core/custom_debug.h"
#include "core/data_loader.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "docks/upgrade_manager.h"
#include "engine/audio/audio.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"
#include "input/murkwell_input_manager.h"
#include "saving/save_manager.h"
#include "settings/audio_player.h"
#include "settings/settings_save_data.h"
#include "settings/vibration_manager.h"
#include "state/item_manager.h"
#include "state/save_data.h"
#include "ui/language_manager.h"

namespace murkwell {
namespace {

constexpr float clockLength = 1000; // seconds

float Advanced(float clock, float seconds) {
    clock += seconds;
    return clock >= clockLength ? clock - clockLength : clock;
}

void StopTimeAndSound(bool stop) {
    engine::Time::scale = stop ? 0 : 1;
    Audio::isListenerPaused = stop;
}

} // namespace

void GameManager::OnCreated() {
    Instance = this;
    if (buildInfoReference.IsSet())
        Assets::Load<murkwell::BuildInfo>(buildInfoReference, {this, &GameManager::TakeBuildInfo});
}

void GameManager::OnFirstFrame() {
    Console::Add("func.map", {this, &GameManager::AllowAdvancedMap}, 1, 1,
                 "Enables or disables the advanced map functionality.");
    Console::Add("func.photo", {this, &GameManager::AllowPhotoMode}, 1, 1, "Enables or disables photo mode.");
}

void GameManager::OnFrame() {
    gameTime = Advanced(gameTime, engine::Time::delta);
    unscaledTime = Advanced(unscaledTime, engine::Time::unscaledDelta);
    GlobalShaderValues().SetFloat("_GameTime", gameTime);
    GlobalShaderValues().SetFloat("_UnscaledTime", unscaledTime);
}

void GameManager::TakeBuildInfo(Asset<murkwell::BuildInfo> loaded) {
    if (!loaded) return;
    BuildInfo = loaded;
    ApplicationEvents::Instance->TriggerBuildInfoChanged();
}

void GameManager::AllowAdvancedMap(const ConsoleArguments& arguments) {
    SetFeature(&murkwell::BuildInfo::advancedMap, arguments);
}
void GameManager::AllowPhotoMode(const ConsoleArguments& arguments) {
    SetFeature(&murkwell::BuildInfo::photoMode, arguments);
}

void GameManager::SetFeature(bool murkwell::BuildInfo::*feature, const ConsoleArguments& arguments) {
    if (IsPlaying) {
        return CustomDebug::EditorLogError(
            "Please don't run this command during gameplay! Return to the main menu and apply it there.");
    }
    if (!BuildInfo) return;
    (*BuildInfo).*feature = arguments.front().Int() == 1;
    ApplicationEvents::Instance->TriggerBuildInfoChanged();
}

Shared<SaveData> GameManager::SaveData() const { return SaveManager->activeSaveData; }

Shared<SettingsSaveData> GameManager::SettingsSaveData() const {
    return SaveManager ? SaveManager->activeSettingsData : nullptr;
}

Asset<AudioClip> GameManager::DefaultSubmitAudio() const {
    return AudioPlayer ? AudioPlayer->DefaultSubmitAudio : nullptr;
}

void GameManager::BeginGame() {
    CustomDebug::EditorLog("[GameManager] BeginGame()");
    IsPlaying = true;
    CanPause = true;
    OnGameStarted.Raise();
}

void GameManager::EndGame() {
    CustomDebug::EditorLog("[GameManager] EndGame()");
    IsPlaying = false;
    CanPause = false;
    OnGameEnded.Raise();
}

void GameManager::PauseAndShowSettings() {
    CustomDebug::EditorLog("[GameManager] PauseAndShowSettings()");
    if (IsPaused || !CanPause) return;
    StopTimeAndSound(true);
    IsPaused = true;
    CanPause = false;
    CanUnpause = true;
    GameEvents::Instance->TriggerPauseChange(true);
}

void GameManager::UnpauseAndDismissSettings() {
    CustomDebug::EditorLog("[GameManager] UnpauseAndDismissSettings()");
    if (!IsPaused || !CanUnpause) return;
    StopTimeAndSound(false);
    IsPaused = false;
    CanPause = true;
    CanUnpause = false;
    // Leaving for the title ends the game first.
    if (GameEvents::Instance) GameEvents::Instance->TriggerPauseChange(false);
}

void GameManager::PauseLite() {
    CustomDebug::EditorLog("[GameManager] PauseLite()");
    StopTimeAndSound(true);
    IsPaused = true;
}

void GameManager::UnpauseLite() {
    CustomDebug::EditorLog("[GameManager] UnpauseLite()");
    StopTimeAndSound(false);
    IsPaused = false;
}

void GameManager::AddFunds(const Decimal& changeAmount) {
    if (changeAmount == 0) return;
    const auto save = SaveData();
    save->SetFunds((save->Funds() + changeAmount).Rounded(2));
    GameEvents::Instance->TriggerPlayerFundsChanged(save->Funds(), changeAmount);
}

void GameManager::Describe(TypeBuilder<GameManager>& type) {
    type.Base<Component>();
    type.Fields<&GameManager::GameConfigData, &GameManager::SaveManager, &GameManager::VibrationManager,
                &GameManager::LanguageManager, &GameManager::ItemManager, &GameManager::DataLoader,
                &GameManager::UpgradeManager, &GameManager::Input, &GameManager::buildInfoReference>();
    type.Property<&GameManager::IsPaused>("IsPaused");
    type.Property<&GameManager::IsPlaying>("IsPlaying");
    type.Property<&GameManager::SaveData>("SaveData");
}

} // namespace murkwell
