/*
 * Checks textures in memory: how they blend texels, survive being written as PNG and read back,
 * and give up pixels their file can restore. Render textures are filled through operations,
 * functions registered under a shader's name and run by a blit.
 */
#include <gtest/gtest.h>

#include "engine/render/render_texture.h"
#include "support/logged_errors.h"

using namespace engine;

TEST(Texture, MixesNeighboursBetweenTheirMiddles) {
    Texture texture;
    texture.SetSize(2, 2);
    texture.SetTexel(0, 0, {1, 0, 0, 1}); // upper left
    // In a texture two texels wide the middles lie at 0.25 and 0.75, and row 0 is the upper one,
    // at 0.75. Halfway to one empty neighbour red is 0.5, amid all four 0.25. Without repeating,
    // (-3, 9) is held at the upper left; with it, 0 lies between the last column and the first.
    for (const auto& [place, repeats, red] : {std::tuple{Vector2(0.25f, 0.75f), false, 1.0f},
                                              {Vector2(0.5f, 0.75f), false, 0.5f},
                                              {Vector2(0.5f, 0.5f), false, 0.25f},
                                              {Vector2(-3, 9), false, 1.0f},
                                              {Vector2(0, 0.75f), true, 0.5f},
                                              {Vector2(1.25f, -0.25f), true, 1.0f}}) {
        texture.isRepeating = repeats;
        EXPECT_NEAR(texture.Sample(place).r, red, 0.001f) << place.x << ' ' << place.y;
    }
    // Texel holds places to the edge even while the texture repeats; wrapped round, -5 would give
    // the empty texel 1.
    EXPECT_EQ(texture.Texel(-5, -5), (Colour{1, 0, 0, 1}));
    EXPECT_FLOAT_EQ(texture.Average().r, 0.25f);
    texture.SetTexel(1, 1, {1, 0, 0, 1});
    EXPECT_FLOAT_EQ(texture.Average().r, 0.5f);
}

TEST(Texture, IsReadFromAFileThatMayBeDamaged) {
    Texture source;
    source.SetSize(40, 2);
    // The last texel of the last row is the first to go when the file is cut short.
    source.SetTexel(39, 1, {1, 0, 0, 1});
    auto file = EncodePng(source);
    Texture read, damaged;
    ASSERT_TRUE(ReadPicture(file, read));
    EXPECT_EQ(IntVector2(read.width, read.height), IntVector2(40, 2));
    EXPECT_EQ(read.Texel(39, 1), (Colour{1, 0, 0, 1}));

    LoggedErrors errors;
    file.resize(file.size() / 2);
    ASSERT_TRUE(ReadPicture(file, damaged)) << "its head is whole";
    EXPECT_EQ(damaged.Texel(39, 1), (Colour{0, 0, 0, 0}));
    EXPECT_EQ(LoggedErrors::Take().size(), 1u);
    EXPECT_FALSE(ReadPicture({1, 2, 3}, damaged));
}

TEST(Texture, PacksOnlyPixelsThatItsFileStillHolds) {
    Texture source, read;
    source.SetSize(2, 2);
    source.SetTexel(0, 0, {1, 0, 0, 1});
    ASSERT_TRUE(ReadPicture(EncodePng(source), read));
    EXPECT_EQ(read.Texel(0, 0), (Colour{1, 0, 0, 1}));
    read.Pack();
    EXPECT_TRUE(read.IsPacked());
    EXPECT_EQ(read.Texel(0, 0), (Colour{1, 0, 0, 1}));
    read.SetTexel(0, 0, {0, 0, 1, 1});
    // The file still says red here, so dropping the pixels now would lose the blue.
    read.Pack();
    EXPECT_EQ(read.Texel(0, 0), (Colour{0, 0, 1, 1}));
}

TEST(RenderTexture, TakesPicturesThroughOperations) {
    Texture source;
    source.SetSize(4, 4);
    source.SetTexel(0, 0, {1, 1, 1, 1});
    const auto target = RenderTexture::Make(4, 4, "target");
    Material material;
    material.shader = "brighten";
    material.SetFloat("_Amount", 0.5f);
    // No operation is registered under this name yet.
    EXPECT_THROW(target->BlitFrom(source, material), std::logic_error);

    // Writes only texel (1, 0); the white copied to (0, 0) beforehand must outlast the blit.
    RenderTexture::AddOperation("brighten", [](const ShaderValues& values, const Texture& from, Texture& to) {
        to.SetTexel(1, 0, {from.Texel(0, 0).r * values.GetFloat("_Amount"), 0, 0, 1});
    });
    target->CopyFrom(source);
    target->BlitFrom(source, material);
    EXPECT_EQ(target->Texel(0, 0).r, 1);
    EXPECT_NEAR(target->Texel(1, 0).r, 0.5f, 0.01f);
    EXPECT_FALSE(RenderTexture::Make(0, 4, "none"));
}
