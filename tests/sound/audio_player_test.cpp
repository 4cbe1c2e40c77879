/*
 * Lets engine time run and checks which piece sounds, how loud it is and how far it has played.
 * Music that is asked for while another piece plays waits until that one has faded out, and only
 * the latest request is kept. Stingers don't wait: with music still sounding they are dropped.
 * Volume2D is tested apart from the player, with a boat moved to set distances from a bell.
 */
#include "sound/audio_player.h"

#include "boat/player.h"
#include "engine/audio/audio.h"
#include "engine/objects/transform.h"
#include "sound/volume_2d.h"
#include "support/saloon.h"

using namespace murkwell;

namespace {

// The audio player as players get it: its music fades out in 1.5 s.
class Band : public Saloon {
public:
    // The sources below are looked up through the player, so it has to be declared before them:
    // members are initialised in the order of their declaration.
    Ref<murkwell::AudioPlayer> player = Instantiate<AudioPlayer>(Assets::Get<ObjectTemplate>("sounds/audio_player"));
    Ref<AudioSource> music = player->object->FindChild("Music")->Get<AudioSource>();
    Ref<AudioSource> stinger = player->object->FindChild("Stinger")->Get<AudioSource>();

    Band() {
        engine.RunFrames(2);
        EXPECT_TRUE(player->IsMixerLoaded);
    }

    void Play(const std::string& piece, AudioLayer layer = AudioLayer::MUSIC_WORLD) {
        player->PlayMusic(Assets::Get<AudioClip>("sounds/music/" + piece), layer);
    }
    // What sounds now, at its full loudness.
    std::string Heard(const Ref<AudioSource>& source) {
        // The loudness must be exactly 0.7, so a piece in the middle of its fade gives an empty
        // name, as silence does.
        return source->IsPlaying() && source->volume == 0.7f ? source->clip->name : "";
    }
};

} // namespace

TEST(AudioPlayer, PlaysTheLatestPieceOnceTheOneBeforeHasFadedOut) {
    Band band;
    band.Play("harbour");
    EXPECT_EQ(band.Heard(band.music), "harbour");
    band.Play("day");
    band.engine.RunSeconds(1);
    // Replaces the waiting "day" while "harbour" is still fading, so "harbour" must remain the
    // clip for now.
    band.Play("night");
    EXPECT_EQ(band.music->clip->name, "harbour");
    EXPECT_LT(band.music->volume, 0.7f);
    band.engine.RunSeconds(2);
    EXPECT_EQ(band.Heard(band.music), "night");
    // Three seconds have passed since the first request. A start after 1.5 s would put "night" at
    // 1.5; counted from the second request the fade ends at 2.5 s, which puts it at 0.5.
    EXPECT_LT(band.music->PlaybackPosition(), 1);
    band.engine.RunSeconds(3);
    EXPECT_EQ(band.Heard(band.music), "night");
}

TEST(AudioPlayer, StopsAlsoThePieceThatWaits) {
    Band band;
    band.Play("harbour");
    band.Play("day");
    band.engine.RunSeconds(1);
    // One second into the fade "day" is still waiting. The stop has to drop it too, or it would
    // start once "harbour" is gone.
    band.player->RequestMusicStop();
    band.engine.RunSeconds(4);
    EXPECT_FALSE(band.music->IsPlaying());
}

TEST(AudioPlayer, GoesOnWithAPieceThatIsWantedAgain) {
    Band band;
    band.Play("harbour");
    band.engine.RunSeconds(1);
    band.player->RequestMusicStop();
    band.engine.RunSeconds(0.5);
    // The second stop comes during the fade of the first. One second after the first stop
    // "harbour" is still fading, so asking for it again can save it.
    band.player->RequestMusicStop();
    band.engine.RunSeconds(0.5);
    band.Play("harbour");
    band.engine.RunSeconds(3);
    EXPECT_EQ(band.Heard(band.music), "harbour");
    // 1 + 0.5 + 0.5 + 3 seconds make 5, so the piece has played on through the fade and wasn't
    // started anew.
    EXPECT_NEAR(band.music->PlaybackPosition(), 5, 0.1);

    band.player->RequestMusicStop();
    // Just longer than the fade of 1.5 s: a stop must work again after an earlier one was taken
    // back.
    band.engine.RunSeconds(1.6);
    EXPECT_FALSE(band.music->IsPlaying());
}

TEST(AudioPlayer, DoesNotEndAPieceWithAStopBeforeIt) {
    Band band;
    band.player->RequestMusicStop(); // as a game does that ends at sea
    band.Play("harbour");
    // Longer than a fade, so a stop that was still remembered would have silenced the piece by
    // now.
    band.engine.RunSeconds(2);
    EXPECT_EQ(band.Heard(band.music), "harbour");
}

TEST(AudioPlayer, PlaysStingersOnlyWhileThereIsNoMusic) {
    Band band;
    band.Play("harbour");
    // Dropped because "harbour" plays. The next try comes one second into the fade and is dropped
    // as well, so nothing sounds once the music has gone.
    band.Play("title", AudioLayer::MUSIC_STINGER);
    band.player->RequestMusicStop();
    band.engine.RunSeconds(1);
    band.Play("title", AudioLayer::MUSIC_STINGER);
    band.engine.RunSeconds(1);
    EXPECT_FALSE(band.player->IsPlayingStinger());

    band.Play("title", AudioLayer::MUSIC_STINGER);
    EXPECT_EQ(band.Heard(band.stinger), "title");
    band.player->RequestStingerStop();
    band.engine.RunSeconds(0.5);
    band.Play("harbour");
    // After a third of the fade an even one would be at about 0.47. The new music has to wait
    // until the stinger has faded out.
    EXPECT_GT(band.stinger->volume, 0.3f) << "it fades, and isn't cut off";
    EXPECT_FALSE(band.music->IsPlaying());
    band.engine.RunSeconds(1.1);
    EXPECT_FALSE(band.player->IsPlayingStinger());
    EXPECT_EQ(band.Heard(band.music), "harbour");
}

TEST(AudioPlayer, DoesNotEndAStingerWithTheOneBefore) {
    Band band;
    band.Play("title", AudioLayer::MUSIC_STINGER);
    band.player->RequestStingerStop();
    band.engine.RunSeconds(1);
    band.Play("night", AudioLayer::MUSIC_STINGER);
    // The old stop would have taken full effect 1.5 s after it was asked for. "night" begins after
    // 1 s and must outlast that moment.
    band.engine.RunSeconds(2);
    EXPECT_EQ(band.Heard(band.stinger), "night");
}

TEST(AudioPlayer, PlaysTheInterfaceInAPauseToo) {
    Band band;
    const auto buttons = band.player->object->FindChild("Interface")->Get<AudioSource>();
    const auto click = [&](const char* name) {
        band.player->PlaySFX(Assets::Get<AudioClip>(name), AudioLayer::SFX_UI);
        band.engine.RunFrames(1);
    };
    Audio::isListenerPaused = true;
    // The same sound is played twice on purpose: it must sound beside itself, so three are counted
    // and not two.
    for (const char* name : {"sounds/ui/notice", "sounds/ui/notice", "sounds/ui/open"}) click(name);
    EXPECT_EQ(buttons->Playing().size(), 3u);
    band.engine.RunSeconds(3);
    EXPECT_THAT(buttons->Playing(), testing::IsEmpty());
}

TEST(Volume2D, FollowsTheDistanceOfTheBoat) {
    Saloon saloon;
    const auto source = SceneObject::Make("Bell")->Add<AudioSource>();
    source->clip = Assets::Get<AudioClip>("sounds/music/harbour");
    source->isLooping = true;
    source->Play();
    source->volume = 0.3f;
    const auto volume = source->object->Add<Volume2D>(); // full up to 50 m, silent from 100 m on
    saloon.engine.RunFrames(3);
    EXPECT_EQ(source->volume, 0.3f); // there is nobody yet to hear it

    const auto boat = SceneObject::Make("Boat");
    // The boat stays inactive, as the Player is needed here only for its position.
    boat->SetActive(false);
    Game().Player = boat->Add<Player>();
    // Between 50 and 100 m the loudness falls evenly: (100 - 75) / 50 is 0.5 and (100 - 60) / 50
    // is 0.8. At 100 m the source is silent but still plays, beyond that it stops, and it starts
    // again when the boat returns.
    for (const auto& [distance, loudness, isPlaying] :
         {std::tuple{50.0f, 1.0f, true}, {75, 0.5f, true}, {100, 0, true}, {101, 0, false}, {60, 0.8f, true}}) {
        boat->transform->SetPosition({0, 0, distance});
        saloon.engine.RunFrames(2);
        EXPECT_FLOAT_EQ(source->volume, loudness) << distance;
        EXPECT_EQ(source->IsPlaying(), isPlaying) << distance;
    }
    // The boat is still at 60 m, within hearing, so only the stop from outside keeps the source
    // from starting again.
    source->Stop();
    saloon.engine.RunFrames(2);
    EXPECT_FALSE(source->IsPlaying()); // what others have stopped stays so
}
