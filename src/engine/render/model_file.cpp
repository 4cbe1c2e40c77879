/*
 * Turns the bytes of a binary glTF file into a template whose objects follow the nodes of one
 * scene. The reader goes through textures, materials, meshes and nodes in this order, since each
 * step finds the results of earlier ones by their index in the file. Numbers come in through
 * columns that check their extent once, when they are made, and places, normals and rotations are
 * mirrored on the way. Whatever is damaged throws, and ReadModel alone catches it, logs it and
 * returns null.
 */
#include "engine/render/model_file.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-parameter"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <tiny_gltf.h>
#pragma GCC diagnostic pop

#include <algorithm>
#include <cmath>
#include <cstring>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

#include "engine/assets/object_template.h"
#include "engine/console/log.h"
#include "engine/math/colours.h"
#include "engine/objects/lifecycle.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/mesh_renderer.h"

namespace engine {
namespace {

// The file's x points to the left. Its front faces run the other way round, which the turned axis makes up for.
Vector3 Turned(const Vector3& vector) { return {-vector.x, vector.y, vector.z}; }
// Mirroring x keeps turns about the x axis and reverses those about y and z. A quarter turn about
// y, (0.71, 0, 0.71, 0) with w first, becomes (0.71, 0, -0.71, 0).
Quaternion Turned(const Quaternion& rotation) { return {rotation.w, rotation.x, -rotation.y, -rotation.z}; }

// The file's factors are linear light; the square root comes close to the curve of a screen, so
// that 0.25 becomes 0.5. Opacity is no light and stays as it is. Channels that are absent count as
// 1.
Colour Shown(const std::vector<double>& light) {
    const auto channel = [&](std::size_t index) {
        return index < light.size() ? std::sqrt(static_cast<float>(light[index])) : 1;
    };
    return {channel(0), channel(1), channel(2), light.size() > 3 ? static_cast<float>(light[3]) : 1};
}

// One value a vertex, or the corners of triangles.
class Column {
public:
    Column() = default;
    // Bad indices throw in at(), also the -1 of an accessor without a view.
    Column(const tinygltf::Model& model, int index) {
        const auto& accessor = model.accessors.at(index);
        const auto& view = model.bufferViews.at(accessor.bufferView);
        const auto& buffer = model.buffers.at(view.buffer).data;
        const int step = accessor.ByteStride(view);
        count = accessor.count;
        type = accessor.componentType;
        width = tinygltf::GetNumComponentsInType(accessor.type);
        const std::size_t size = static_cast<std::size_t>(tinygltf::GetComponentSizeInBytes(type)) * width;
        const std::size_t start = view.byteOffset + accessor.byteOffset;
        // The last value needs only its own size, not a whole step: 3 values of 12 bytes with a
        // step of 32 need 2 * 32 + 12 = 76 bytes from the start.
        if (step <= 0 || size == 0 || (count > 0 && start + (count - 1) * step + size > buffer.size())) {
            throw std::runtime_error("values lie outside of its data");
        }
        stride = static_cast<std::size_t>(step);
        first = buffer.data() + start;
    }

    // False for an attribute that the file doesn't have.
    explicit operator bool() const { return first != nullptr; }
    // Whole numbers that stand for shares are read as such.
    float Number(std::size_t row, int column) const {
        // Colours with three channels get an opacity of 1 this way.
        if (column >= width) return 1;
        if (type == TINYGLTF_COMPONENT_TYPE_FLOAT) return Read<float>(row, column);
        // A byte of 51 becomes 0.2, and 255 becomes 1.
        return static_cast<float>(Integer(row, column)) / (type == TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE ? 255 : 65535);
    }
    Vector3 Vector(std::size_t row) const { return {Number(row, 0), Number(row, 1), Number(row, 2)}; }
    std::uint32_t Integer(std::size_t row, int column = 0) const {
        if (type == TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE) return Read<std::uint8_t>(row, column);
        if (type == TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT) return Read<std::uint16_t>(row, column);
        return Read<std::uint32_t>(row, column);
    }

    std::size_t count = 0;

private:
    template <class T>
    T Read(std::size_t row, int column) const {
        // Copied byte by byte, as the data needn't be aligned for T. The row isn't checked here:
        // callers must stay below count.
        T value;
        std::memcpy(&value, first + row * stride + column * sizeof(T), sizeof(T));
        return value;
    }

    // Points into the model's buffer, so the model must outlive the column.
    const unsigned char* first = nullptr;
    std::size_t stride = 0;
    int type = 0;
    int width = 0;
};

// Its lists of assets run parallel to those of the file, so that an index from the file finds its
// asset directly. It refers to the model without owning it.
class ModelReader {
public:
    ModelReader(const tinygltf::Model& model, std::string address) : model(model), address(std::move(address)) {}

    std::unique_ptr<SceneObject> Read() {
        ReadTextures();
        for (const auto& material : model.materials) ReadMaterial(material);
        for (const auto& mesh : model.meshes) ReadMesh(mesh);
        // Named after what follows the last slash: "models/boat.glb" gives "boat.glb". Without a
        // slash, rfind's npos plus 1 is 0, and the whole address is taken.
        auto root = Lifecycle::MakePrototype(address.substr(address.rfind('/') + 1), TypeInfoOf<Transform>());
        // The default scene is -1 where the file names none; the first one is taken then. A file
        // without scenes throws.
        const int scene = std::max(model.defaultScene, 0);
        for (const int node : model.scenes.at(scene).nodes) ReadNode(node, *root, 0);
        return root;
    }

private:
    // Names can occur twice in a file.
    template <class T>
    Asset<T> Keep(const std::string& name, const char* kind, std::size_t index, std::unique_ptr<T> asset) {
        // A nameless third mesh ends in "mesh2". If a material's name "Wood" is taken already, the
        // one with index 3 ends in "Wood-material3".
        std::string own = address + "/" + (name.empty() ? kind + std::to_string(index) : name);
        if (Assets::Find(own)) own += "-" + std::string(kind) + std::to_string(index);
        // The handle has to be made before the move, which empties the pointer.
        const Asset<T> kept(asset.get());
        Assets::Add(own, std::move(asset));
        return kept;
    }

    void ReadTextures() {
        for (const auto& texture : model.textures) {
            const auto& image = model.images.at(texture.source);
            auto read = std::make_unique<Texture>();
            read->SetSize(image.width, image.height);
            // Only four channels of 8 bits fit. The size is compared too, as the assignment below
            // replaces all pixels and must leave as many as the width and height ask for.
            if (image.component != 4 || image.bits != 8 || image.image.size() != read->Pixels().size()) {
                throw std::runtime_error("its picture " + image.name + " can't be read");
            }
            read->Pixels() = image.image;
            read->isRepeating = true;
            textures.push_back(Keep(image.name, "texture", textures.size(), std::move(read)));
        }
    }

    void ReadMaterial(const tinygltf::Material& source) {
        auto material = std::make_unique<Material>();
        // Cut-out materials, with "MASK", count as solid here; only "BLEND" gets the other shader.
        material->shader = source.alphaMode == "BLEND" ? "creature" : "lit";
        const Colour colour = Shown(source.pbrMetallicRoughness.baseColorFactor);
        material->SetColour("_Color", colour);
        material->SetFloat("_Opacity", colour.a);
        const int texture = source.pbrMetallicRoughness.baseColorTexture.index;
        if (texture >= 0) material->SetTexture("_MainTex", textures.at(texture));
        // Only the strongest channel counts, not the hue: (0.2, 0.8, 0.1) glows with 0.8.
        const auto brightest = std::ranges::max_element(source.emissiveFactor);
        if (brightest != source.emissiveFactor.end()) material->SetFloat("_Glow", static_cast<float>(*brightest));
        materials.push_back(Keep(source.name, "material", materials.size(), std::move(material)));
    }

    void ReadMesh(const tinygltf::Mesh& source) {
        auto mesh = std::make_unique<Mesh>();
        std::vector<Asset<Material>> used;
        // Flat only if no primitive brings normals. If just some do, the vertices of the others
        // keep the upward normal they start with.
        mesh->isFaceted = std::ranges::none_of(
            source.primitives, [](const auto& primitive) { return primitive.attributes.count("NORMAL") > 0; });
        for (const auto& primitive : source.primitives) {
            // A mode of -1 means that none was given, for which triangles are the standard. Lines,
            // points, strips and fans are left out, and their materials with them, so that parts
            // and materials stay in step.
            if (primitive.mode != TINYGLTF_MODE_TRIANGLES && primitive.mode != -1) continue;
            ReadPart(primitive, *mesh);
            // An empty handle holds the place of a part without a material, or later materials
            // would move to the wrong parts.
            used.push_back(primitive.material >= 0 ? materials.at(primitive.material) : Asset<Material>());
        }
        NameBlendShapes(source, *mesh);
        // Called once all parts are in, as it works out the bounds and flat normals from the whole
        // mesh.
        mesh->Update();
        meshes.push_back(Keep(source.name, "mesh", meshes.size(), std::move(mesh)));
        meshMaterials.push_back(std::move(used));
    }

    // Appends one primitive to the mesh's common lists. Its vertices go in first, because the
    // corners and the blend shapes are checked or sized by them.
    void ReadPart(const tinygltf::Primitive& primitive, Mesh& mesh) {
        const auto column = [&](const char* name) {
            const auto found = primitive.attributes.find(name);
            return found == primitive.attributes.end() ? Column() : Column(model, found->second);
        };
        const auto positions = column("POSITION");
        if (!positions) throw std::runtime_error("a mesh has no positions");
        const auto normals = column("NORMAL"), colours = column("COLOR_0"), uvs = column("TEXCOORD_0");
        // Corners count from the primitive's own first vertex. After 24 vertices of earlier
        // primitives, its corner 0 becomes 24.
        const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
        for (std::size_t row = 0; row < positions.count; ++row) {
            MeshVertex& vertex = mesh.vertices.emplace_back();
            vertex.position = Turned(positions.Vector(row));
            if (normals) vertex.normal = Turned(normals.Vector(row));
            // The file measures v from the upper edge and the engine from the lower one: 0.25
            // becomes 0.75.
            if (uvs) vertex.uv = {uvs.Number(row, 0), 1 - uvs.Number(row, 1)};
            if (!colours) continue;
            // Values below 0 would give NaN under the root.
            const Vector3 shown = glm::sqrt(glm::max(colours.Vector(row), Vector3(0)));
            vertex.colour = Pack({shown.x, shown.y, shown.z, colours.Number(row, 3)});
        }
        ReadIndices(primitive, first, mesh);
        ReadBlendShapes(primitive, first, mesh);
    }

    void ReadIndices(const tinygltf::Primitive& primitive, std::uint32_t first, Mesh& mesh) {
        const auto firstIndex = static_cast<std::uint32_t>(mesh.indices.size());
        const auto vertexCount = static_cast<std::uint32_t>(mesh.vertices.size()) - first;
        const Column corners = primitive.indices < 0 ? Column() : Column(model, primitive.indices);
        // Rounded down to whole triangles: 8 corners give 6. Without a list of corners, the
        // vertices themselves are taken in order, three a triangle.
        const std::size_t count = (corners ? corners.count : vertexCount) / 3 * 3;
        for (std::size_t row = 0; row < count; ++row) {
            const std::uint32_t corner = corners ? corners.Integer(row) : static_cast<std::uint32_t>(row);
            if (corner >= vertexCount) throw std::runtime_error("a triangle has a corner that isn't there");
            mesh.indices.push_back(first + corner);
        }
        // Added even if it has no triangles, since ReadMesh adds a material for it in any case.
        mesh.parts.push_back({firstIndex, static_cast<std::uint32_t>(count)});
    }

    void ReadBlendShapes(const tinygltf::Primitive& primitive, std::uint32_t first, Mesh& mesh) {
        // Primitives can differ in their number of targets, so the longest list counts.
        mesh.blendShapes.resize(std::max(mesh.blendShapes.size(), primitive.targets.size()));
        // Every shape gets an offset for each vertex so far. Zeros stand in for earlier primitives
        // that lack the shape, and for this one until its offsets are read.
        for (BlendShape& shape : mesh.blendShapes) shape.offsets.resize(mesh.vertices.size(), Vector3(0));
        for (std::size_t index = 0; index < primitive.targets.size(); ++index) {
            const auto found = primitive.targets[index].find("POSITION");
            if (found == primitive.targets[index].end()) continue;
            const Column offsets(model, found->second);
            auto& shape = mesh.blendShapes[index].offsets;
            // Surplus offsets are ignored; vertices without one stay in place.
            const std::size_t count = std::min(offsets.count, shape.size() - first);
            for (std::size_t row = 0; row < count; ++row) shape[first + row] = Turned(offsets.Vector(row));
        }
    }

    // The names come from "targetNames" in the extras, a common convention outside the core
    // format. Shapes beyond the list, or with an entry that is no string, stay nameless.
    static void NameBlendShapes(const tinygltf::Mesh& source, Mesh& mesh) {
        if (!source.extras.IsObject() || !source.extras.Has("targetNames")) return;
        const auto& names = source.extras.Get("targetNames");
        for (std::size_t index = 0; index < std::min(mesh.blendShapes.size(), names.ArrayLen()); ++index) {
            const auto& name = names.Get(static_cast<int>(index));
            if (name.IsString()) mesh.blendShapes[index].name = name.Get<std::string>();
        }
    }

    void ReadNode(int index, SceneObject& parent, int depth) {
        // A circle among the nodes would never end otherwise. Trees with more than 100 levels
        // below the first are refused as well.
        if (depth > 100) throw std::runtime_error("a node lies within itself");
        const auto& node = model.nodes.at(index);
        const std::string name = node.name.empty() ? "node" + std::to_string(index) : node.name;
        SceneObject& object = Lifecycle::Make(name, &parent, nullptr, TypeInfoOf<Transform>());
        Place(node, *object.transform);
        if (node.mesh >= 0) {
            auto& renderer = static_cast<MeshRenderer&>(Lifecycle::AddComponent(object, TypeInfoOf<MeshRenderer>()));
            // One mesh can serve several nodes: they share the asset, while each renderer has its
            // own list of materials.
            renderer.materials = meshMaterials.at(node.mesh);
            renderer.SetMesh(meshes.at(node.mesh));
        }
        for (const int child : node.children) ReadNode(child, object, depth + 1);
    }

    // Takes a node's placement from its matrix or from separate parts. Parts that are given
    // replace what the matrix said, and those that are absent leave no shift, no turn and a scale
    // of 1.
    static void Place(const tinygltf::Node& node, Transform& transform) {
        Vector3 position(0), scale(1);
        Quaternion rotation{1, 0, 0, 0};
        if (node.matrix.size() == 16) {
            const glm::mat4 matrix(glm::make_mat4(node.matrix.data()));
            position = Vector3(matrix[3]);
            // The columns are the turned axes, as long as the scale. Dividing by their lengths
            // leaves the pure rotation.
            scale = {glm::length(Vector3(matrix[0])), glm::length(Vector3(matrix[1])), glm::length(Vector3(matrix[2]))};
            // An axis squeezed to 0 would otherwise be divided by 0.
            const Vector3 safe = glm::max(scale, Vector3(1e-6f));
            rotation = glm::quat_cast(
                glm::mat3(Vector3(matrix[0]) / safe.x, Vector3(matrix[1]) / safe.y, Vector3(matrix[2]) / safe.z));
        }
        if (node.translation.size() == 3) position = Vector3(glm::make_vec3(node.translation.data()));
        if (node.scale.size() == 3) scale = Vector3(glm::make_vec3(node.scale.data()));
        if (node.rotation.size() == 4) {
            const auto part = [&](int index) { return static_cast<float>(node.rotation[index]); };
            // The file puts w last, the constructor takes it first.
            rotation = {part(3), part(0), part(1), part(2)};
        }
        transform.SetLocalPosition(Turned(position));
        transform.SetLocalRotation(Turned(rotation));
        // Not mirrored: stretching along x is the same in both directions.
        transform.SetLocalScale(scale);
    }

    const tinygltf::Model& model;
    const std::string address;
    std::vector<Asset<Texture>> textures;
    std::vector<Asset<Material>> materials;
    std::vector<Asset<Mesh>> meshes;
    std::vector<std::vector<Asset<Material>>> meshMaterials;
};

} // namespace

// The caller gets a new template, or null after an error has been logged. The parsed model lasts
// only for this call.
DataAsset* ReadModel(const std::string& address, std::span<const std::uint8_t> bytes) {
    tinygltf::Model model;
    std::string error, warning;
    const auto size = static_cast<unsigned>(bytes.size());
    if (!tinygltf::TinyGLTF().LoadBinaryFromMemory(&model, &error, &warning, bytes.data(), size)) {
        Log::Error(address + " is no model that can be read: " + error);
        return nullptr;
    }
    // Also catches what at() throws for indices that lead nowhere.
    try {
        return new ObjectTemplate(ModelReader(model, address).Read());
    } catch (const std::exception& failure) {
        Log::Error(address + " is a damaged model: " + failure.what());
        return nullptr;
    }
}

} // namespace engine
