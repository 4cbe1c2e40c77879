/*
 * Builds a small binary glTF file in memory and reads it as a model. TriangleFile writes the JSON
 * and the numbers as chunks behind a header, and ReadModel turns the bytes into a template that
 * the first test instantiates and inspects. The second test feeds it files that it has to refuse.
 */
#include "engine/render/model_file.h"

#include <cstring>

#include "engine/assets/object_template.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/viewing.h"
#include "support/test_game.h"

using namespace engine;

namespace {

void Append(std::vector<std::uint8_t>& bytes, const void* data, std::size_t size) {
    const auto* first = static_cast<const std::uint8_t*>(data);
    bytes.insert(bytes.end(), first, first + size);
}

// Writes a chunk as its size, its four-letter kind and its data. The data is filled up with spaces
// to a multiple of four bytes, so 5 bytes become 8, and the size counts the filling. Spaces do no
// harm after JSON, and the 72 bytes of numbers need none.
void AppendChunk(std::vector<std::uint8_t>& bytes, const char* kind, std::string data) {
    data.resize((data.size() + 3) / 4 * 4, ' ');
    const auto size = static_cast<std::uint32_t>(data.size());
    Append(bytes, &size, 4);
    Append(bytes, kind, 4);
    Append(bytes, data.data(), size);
}

// A triangle on a child that is moved by (5, 0, 2) and turned by 90 degrees, with another form that is a metre higher.
std::vector<std::uint8_t> TriangleFile(const std::string& vertexCount) {
    // The first nine numbers are the three corners. The other nine, from byte 36 on, are how far
    // the other form moves each corner: one metre up.
    constexpr float numbers[] = {0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 1, 0};
    const std::string json = R"({"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0]}],
        "nodes": [{"name": "Mast", "children": [1]},
                  {"name": "Flag", "mesh": 0, "translation": [5, 0, 2], "rotation": [0, 0.70710678, 0, 0.70710678]}],
        "meshes": [{"name": "Cloth", "extras": {"targetNames": ["Raised"]}, "primitives":
            [{"attributes": {"POSITION": 0}, "material": 0, "targets": [{"POSITION": 1}]}]}],
        "materials": [{"name": "Red", "pbrMetallicRoughness": {"baseColorFactor": [0.25, 0, 0, 1]}}],
        "accessors": [{"bufferView": 0, "componentType": 5126, "count": )" +
                             vertexCount + R"(, "type": "VEC3"},
                      {"bufferView": 0, "byteOffset": 36, "componentType": 5126, "count": 3, "type": "VEC3"}],
        "bufferViews": [{"buffer": 0, "byteLength": 72}], "buffers": [{"byteLength": 72}]})";
    std::vector<std::uint8_t> chunks;
    AppendChunk(chunks, "JSON", json);
    AppendChunk(chunks, "BIN\0", std::string(reinterpret_cast<const char*>(numbers), sizeof(numbers)));
    std::vector<std::uint8_t> file;
    // The last number is the length of the whole file, including these 12 bytes.
    const std::uint32_t head[] = {0x46546c67, 2, static_cast<std::uint32_t>(chunks.size()) + 12};
    Append(file, head, sizeof(head));
    Append(file, chunks.data(), chunks.size());
    return file;
}

} // namespace

TEST(Model, BecomesATemplateInLeftHandedSpace) {
    TestEngine game;
    Scenes::Make("test");
    std::unique_ptr<DataAsset> model(ReadModel("models/flag", TriangleFile("3")));
    const auto made = Instantiate(Asset<ObjectTemplate>(dynamic_cast<ObjectTemplate*>(model.get())));
    const auto flag = made->FindChild("Mast/Flag");
    // Going from right-handed to left-handed space flips x, so the file's 5 becomes -5 while z
    // stays.
    EXPECT_EQ(flag->transform->Position(), Vector3(-5, 0, 2));
    // The file's x points to the left, and its quarter turn takes it to -z.
    EXPECT_LT(glm::distance(flag->transform->ToWorld({-1, 0, 0}), Vector3(-5, 0, 1)), 0.001f);

    const auto renderer = flag->Get<MeshRenderer>();
    const Mesh& cloth = *renderer->GetMesh();
    EXPECT_EQ(renderer->materials.front(), Assets::Get<Material>("models/flag/Red"));
    // The file's 0.25 is a linear value and arrives as its square root.
    EXPECT_FLOAT_EQ(renderer->materials.front()->GetColour("_Color").r, 0.5f);
    // The file gives no normals, so the faces have to be shaded flat.
    EXPECT_TRUE(cloth.isFaceted);
    EXPECT_EQ(cloth.blendShapes.front().name, "Raised");
    EXPECT_FLOAT_EQ(renderer->WorldBounds().High().y, 1);
    // Weights go up to 100: half of the one metre lifts the top from 1 to 1.5.
    renderer->SetBlendShapeWeight(0, 50);
    EXPECT_FLOAT_EQ(renderer->WorldBounds().High().y, 1.5f);
}

TEST(Model, IsRefusedWhenItsValuesLieOutsideOfTheFile) {
    TestEngine game;
    // Four million corners of 12 bytes each would need 48 million bytes, and the buffer has 72.
    EXPECT_EQ(ReadModel("models/flag", TriangleFile("4000000")), nullptr);
    EXPECT_THAT(game.TakeErrors(), testing::ElementsAre(testing::HasSubstr("damaged model")));
    // Three bytes are too short even for the header.
    EXPECT_EQ(ReadModel("models/none", std::vector<std::uint8_t>{1, 2, 3}), nullptr);
    EXPECT_EQ(game.TakeErrors().size(), 1);
}
