/*
 * Checks that night changes light, fog, wind and music, and that day brings them back. One test
 * goes from the harbour by day out into the night and on to the next day, and counts burning
 * lamps, sounds and fog at each stage. The helpers look around the boat, so its own lamps count
 * too.
 */
#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/scene.h"
#include "engine/render/environment.h"
#include "engine/render/light.h"
#include "engine/render/material.h"
#include "sound/audio_player.h"
#include "support/drive.h"

using namespace murkwell;

namespace {

std::string MusicOf(const char* source) {
    const auto& player = Game().AudioPlayer;
    // An empty name stands for silence, so that a test can ask for a tune and for none in the same
    // way.
    const auto found = player->object->FindChild(source)->Get<AudioSource>();
    return found->IsPlaying() ? found->clip->name : "";
}

constexpr std::size_t village = 8; // lamps: at four doors, three stalls and on the jetty
constexpr std::size_t roofed = 2;  // of them burn by day too, below the roofs of stalls

std::size_t BurningLampsNearby() {
    const Vector3 boat = Game().Player->Position();
    const bool isDark = GlobalShaderValues().GetFloat("_SceneLightness") == 1;
    return std::ranges::count_if(Light::AllEnabled(), [&](const Light* light) {
        // A lamp counts if it burns by day or the scene is fully dark, if it isn't the sun, and if
        // it is within 100 units of the boat.
        return (light->burnsByDay || isDark) && light->kind != LightKind::SUN &&
               glm::distance(light->Position(), boat) < 100;
    });
}

float VolumeOf(const char* path) { return Scenes::FindObject(path)->Get<AudioSource>()->volume; }

} // namespace

TEST(Night, IsDarkAndHasItsOwnLightsAndSounds) {
    Drive game;
    game.BeginGame();
    game("frames 60");
    EXPECT_EQ(MusicOf("Music"), "harbour");
    EXPECT_EQ(BurningLampsNearby(), roofed);
    // Kept from the day, as the fog at night is measured against it: less than a quarter of its
    // red may be left.
    const float fogByDay = Environment::fogColour.r;

    game("console time.set 0.9");
    game("press X 1.5"); // casts off
    game("frames 150");
    game("console weather.set fine"); // in a storm there is no music
    EXPECT_EQ(BurningLampsNearby(), village);
    game("press Mouse.Right 0.1");
    game("frames 10");
    // The boat's own two lamps join the eight of the village, which makes 10.
    EXPECT_EQ(BurningLampsNearby(), village + 2);
    EXPECT_LT(Environment::fogColour.r, fogByDay / 4);
    EXPECT_GT(VolumeOf("/Sounds/Wind"), 0.5f);
    game("press W 3");
    game("frames 900");
    EXPECT_EQ(MusicOf("Music"), "");
    EXPECT_THAT(MusicOf("Stinger"), testing::StartsWith("night"));

    game("console time.set 1.5");
    game("frames 2");
    game("console weather.set fine"); // lamps burn under dark clouds too
    game("frames 2");
    // 2 below the roofs and 2 on the boat, 4 in all: morning puts out the other six of the
    // village.
    EXPECT_EQ(BurningLampsNearby(), roofed + 2) << "those of the boat are the player's business";
    EXPECT_LT(VolumeOf("/Sounds/Wind"), 0.01f);
}
