/*
 * Picks the music and the ambience of the dock where the boat lies and moves the mixer between the
 * docked and undocked snapshots. Docking stores the dock and refreshes the sounds; a change of the
 * world phase refreshes them too, since other overrides may have become valid. Casting off empties
 * the stored dock, after which a refresh does nothing.
 */
#include "sound/dock_audio.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"

namespace murkwell {
namespace {

// All three conditions have to hold. An empty list counts as met, so an override without nodes and
// keys depends on the phase alone, and a key that isn't saved counts as false. The phase is a
// lower bound: an entry with 2 is valid in phases 2 and 3 but not in 1.
bool IsValid(const AssetReferenceOverride& entry) {
    const SaveData& save = Record();
    return std::ranges::all_of(entry.nodesVisited,
                               [&](const auto& node) { return save.visitedNodes.Contains(node); }) &&
           std::ranges::all_of(entry.boolValues, [&](const auto& key) { return save.GetBoolVariable(key, false); }) &&
           save.VEXWorldPhase() >= entry.vexWorldPhase;
}

// The first valid override wins, so their order in the list is their priority. The result refers
// into the arguments, which have to outlive it.
const AssetReference<AudioClip>& Choose(const AssetReference<AudioClip>& usual,
                                        const std::vector<AssetReferenceOverride>& others) {
    const auto valid = std::ranges::find_if(others, IsValid);
    return valid == others.end() ? usual : valid->assetReference;
}

} // namespace

void DockAudio::OnEnabled() {
    Listen(Events().OnPlayerDockedToggled, &DockAudio::OnPlayerDockedToggled);
    Listen(Events().OnVEXWorldPhaseChanged, &DockAudio::RefreshDockAudio);
}

void DockAudio::OnDestroyed() {
    for (const auto& source : {audioSourceDockAmbienceDay, audioSourceDockAmbienceNight})
        if (source) source->Stop();
    // Tested here instead of going through Game(), as the game or its audio player may be gone
    // before this component is.
    const auto& game = GameManager::Instance;
    if (game && game->AudioPlayer) game->AudioPlayer->RequestMusicStop();
}

void DockAudio::OnPlayerDockedToggled(Ref<Dock> dock) {
    AudioPlayer& player = *Game().AudioPlayer;
    currentDock = dock;
    if (!dock) {
        player.RequestMusicStop();
        return player.TransitionToSnapshot(SnapshotType::UNDOCKED, fadeOutDuration);
    }
    // PlayWorldMusic asks for this too, but only once a clip has loaded. At a dock without music
    // the stinger would otherwise play on.
    player.RequestStingerStop();
    RefreshDockAudio();
    player.TransitionToSnapshot(SnapshotType::DOCKED_OUTDOORS, fadeInDuration);
}

void DockAudio::RefreshDockAudio() {
    if (!currentDock) return;
    const DockData& dock = *currentDock->dockData;
    // A refresh that picks the piece already playing doesn't start it over, because PlayWorldMusic
    // lets it go on.
    Game().AudioPlayer->PlayMusic(Choose(dock.musicAssetReference, dock.musicAssetOverrides), AudioLayer::MUSIC_WORLD);
    PlayAmbience(audioSourceDockAmbienceDay, Choose(dock.ambienceDayAssetReference, dock.ambienceDayAssetOverrides));
    PlayAmbience(audioSourceDockAmbienceNight,
                 Choose(dock.ambienceNightAssetReference, dock.ambienceNightAssetOverrides));
}

void DockAudio::PlayAmbience(Ref<AudioSource> source, const AssetReference<AudioClip>& clip) {
    // Without this stop, the ambience of the dock before would go on at a dock that has none.
    if (!clip.IsSet()) return source->Stop();
    Assets::Load<AudioClip>(clip, {this, [source](Asset<AudioClip> loaded) {
                                       if (!loaded || !source) return;
                                       source->clip = loaded;
                                       source->Play();
                                   }});
}

void DockAudio::Describe(TypeBuilder<DockAudio>& type) {
    type.Base<Component>();
    type.Fields<&DockAudio::fadeInDuration, &DockAudio::fadeOutDuration, &DockAudio::audioSourceDockAmbienceDay,
                &DockAudio::audioSourceDockAmbienceNight>();
}

} // namespace murkwell
