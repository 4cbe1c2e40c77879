/*
 * Plays occasional music while the player is away from a dock. A countdown leads to a check of the
 * hour, the weather and whether a stinger is already playing; a passed check sets a flag, and the
 * next frame that may update picks a piece for the current zone. The countdown then starts again.
 * Docking, death and cutscenes hold all of this still, and since canUpdate starts as false,
 * nothing happens before the first undocking.
 */
#include "sound/stinger_audio.h"

#include "boat/player.h"
#include "boat/player_zone_detector.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "sea/time_controller.h"
#include "sea/weather_controller.h"
#include "sound/audio_player.h"
#include "ui/ui_controller.h"

namespace murkwell {

void StingerAudio::OnEnabled() {
    Listen(Events().OnPlayerDockedToggled, &StingerAudio::OnPlayerDockedToggled);
    Listen(Events().OnPlayerDeath, &StingerAudio::OnPlayerDeath);
    timeUntilNextCheck = DrawDelay();
}

void StingerAudio::OnDestroyed() {
    // The game manager or its audio player may be gone before this component when everything is
    // torn down, so both are checked.
    const auto& game = GameManager::Instance;
    if (game && game->AudioPlayer) game->AudioPlayer->RequestStingerStop();
}

void StingerAudio::OnPlayerDockedToggled(Ref<Dock> dock) {
    canUpdate = !dock;
    // Leaving a dock replaces whatever was left of the countdown.
    if (canUpdate) timeUntilNextCheck = minTimeAfterUndockingToPlay;
}

void StingerAudio::OnPlayerDeath() {
    canUpdate = false;
    Game().AudioPlayer->RequestStingerStop();
}

void StingerAudio::OnFrame() {
    if (!canUpdate || Screens().IsInCutscene) return;
    // The flag splits the work: one frame checks, and a later one plays.
    shouldQueueNextTrack ? PlayNext() : CheckForNext();
}

void StingerAudio::CheckForNext() {
    timeUntilNextCheck -= Time::delta;
    if (timeUntilNextCheck > 0) return;
    shouldQueueNextTrack = MayPlayNow();
    // After a refusal the next check comes after this shorter cycle, not after a newly drawn delay
    // between stingers.
    if (!shouldQueueNextTrack) timeUntilNextCheck = timeBetweenChecksSec;
}

bool StingerAudio::MayPlayNow() const {
    const GameManager& game = Game();
    const float time = game.Time->Time();
    // Without a weather controller or weather data, nothing is forbidden.
    const auto weather = game.WeatherController ? game.WeatherController->CurrentWeatherData : nullptr;
    const bool isForbidden = weather && weather->parameters.forbidStingers;
    return !game.AudioPlayer->IsPlayingStinger() && time >= gameTimeMin && time <= gameTimeMax && !isForbidden;
}

void StingerAudio::PlayNext() {
    const ZoneEnum zone = Game().Player->PlayerZoneDetector->GetCurrentZone();
    const auto* pieces = PiecesFor(zone);
    // The flag stays set here, so each following frame tries again until a zone has pieces.
    if (!pieces || pieces->empty()) return;
    // An index only means something within its zone. After a change -1 matches no draw, so any
    // piece may come first.
    if (zone != lastZone) lastIndex = -1;
    const int count = static_cast<int>(pieces->size());
    int index = Random::Range(0, count);
    // Avoids the same index twice in a row. Of 3 pieces, a repeated 2 becomes 0; a single piece
    // gives (0 + 1) % 1 = 0 and repeats.
    if (index == lastIndex) index = (index + 1) % count;
    lastZone = zone;
    lastIndex = index;
    Game().AudioPlayer->PlayMusic((*pieces)[index], AudioLayer::MUSIC_STINGER);
    shouldQueueNextTrack = false;
    // The delay should begin after the piece, whose length is assumed and not measured. With 60
    // assumed and a draw of 200, the next check is 260 seconds away.
    timeUntilNextCheck = assumedStingerDuration + DrawDelay();
}

const std::vector<AssetReference<AudioClip>>* StingerAudio::PiecesFor(ZoneEnum zone) const {
    const auto* usual = stingerAssetReferences.Find(zone);
    // A zone without usual pieces has no music, even if it has an entry among the others.
    if (!usual) return nullptr;
    const auto* others = vexStingerAssetReferences.Find(zone);
    return Random::Value() < weightingTowardsVexStingers && others ? others : usual;
}

float StingerAudio::DrawDelay() const { return Random::Range(delayBetweenStingersMinSec, delayBetweenStingersMaxSec); }

void StingerAudio::Describe(TypeBuilder<StingerAudio>& type) {
    type.Base<Component>();
    type.Fields<&StingerAudio::stingerAssetReferences, &StingerAudio::vexStingerAssetReferences,
                &StingerAudio::delayBetweenStingersMinSec, &StingerAudio::delayBetweenStingersMaxSec,
                &StingerAudio::assumedStingerDuration, &StingerAudio::gameTimeMin, &StingerAudio::gameTimeMax,
                &StingerAudio::timeBetweenChecksSec, &StingerAudio::minTimeAfterUndockingToPlay,
                &StingerAudio::weightingTowardsVexStingers>();
}

} // namespace murkwell
