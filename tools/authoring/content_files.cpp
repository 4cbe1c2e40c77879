/*
 * Writes authored content into the assets folder: object trees as JSON templates, and meshes as
 * binary glTF files. For a template, each object is described in JSON, leaving out whatever has
 * its default value, and the whole is laid out in lines of limited length. For meshes, a
 * ModelWriter gathers a JSON description and one run of bytes side by side, and joins the two into
 * a file at the end. Both ways finish in Write, which replaces the file and prints its path.
 */
#include "authoring/content_files.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <iostream>
#include <nlohmann/json.hpp>

#include "engine/math/colours.h"
#include "engine/services/files.h"

using namespace engine;
using Json = nlohmann::ordered_json;

namespace authoring {
namespace {

// On one line where it fits after what the line has already; with nothing taken, always.
std::string Format(const Json& value, std::size_t indent, std::size_t taken) {
    constexpr std::size_t lineLength = 120, step = 4;
    if (!value.is_structured()) return value.dump();
    std::string text;
    // First tries the whole value on one line. The elements are formatted with nothing taken, so
    // they come back without line breaks.
    for (const auto& [key, element] : value.items()) {
        text += text.empty() ? "" : ", ";
        // For a list, items() gives the positions as keys, which must not be written.
        text += (value.is_object() ? Json(key).dump() + ": " : "") + Format(element, 0, 0);
    }
    const char* brackets = value.is_object() ? "{}" : "[]";
    text = brackets[0] + text + brackets[1];
    // With 13 characters taken, a text of 106 stays on the line, as 119 is below 120; one of 107
    // is broken up.
    if (taken == 0 || taken + text.size() < lineLength) return text;
    text = brackets[0];
    for (const auto& [key, element] : value.items()) {
        const std::string start = value.is_object() ? Json(key).dump() + ": " : "";
        // A size of 1 means that only the bracket is there, so the first element gets no comma
        // before it.
        text += (text.size() > 1 ? ",\n" : "\n") + std::string(indent + step, ' ') + start;
        // The 1 leaves room for the comma that may follow the element.
        text += Format(element, indent + step, indent + step + start.size() + 1);
    }
    return text + "\n" + std::string(indent, ' ') + brackets[1];
}

Json Rounded(const Vector3& vector) {
    Json list;
    for (int axis = 0; axis < 3; ++axis) {
        // Keeps three decimals: 1.23456 becomes 1.235, and 2.0004 becomes 2.
        const double number = std::round(vector[axis] * 1000.0) / 1000;
        if (number == std::round(number)) {
            // As an integer it is written 2 and not 2.0, and a tiny negative value becomes 0 and
            // not -0.0.
            list.push_back(static_cast<long>(number));
        } else {
            list.push_back(number);
        }
    }
    return list;
}

Json Describe(const WrittenObject& object) {
    // This kind of Json keeps the order of insertion, so the order of the lines below is the order
    // in the file.
    Json json;
    if (object.sourceTemplate.empty()) {
        json["name"] = object.name;
    } else {
        json["template"] = object.sourceTemplate;
    }
    // Position, rotation and scale are written only where they differ from 0, 0 and 1, compared
    // before rounding.
    if (object.position != Vector3(0)) json["position"] = Rounded(object.position);
    if (object.rotation != Vector3(0)) json["rotation"] = Rounded(object.rotation);
    if (object.scale != Vector3(1)) json["scale"] = Rounded(object.scale);
    if (object.isHidden) json["components"] = Json::array({Json{{"type", "MeshRenderer"}, {"enabled", false}}});
    if (object.mesh.empty()) return json;
    Json renderer{{"type", "MeshRenderer"}, {"mesh", object.mesh}};
    if (!object.material.empty()) renderer["materials"] = Json::array({object.material});
    json["components"] = Json::array({renderer});
    return json;
}

// The parts of a .glb file: a description, and the numbers that it describes.
class ModelWriter {
public:
    void Add(const std::string& name, const Mesh& mesh) {
        // Each of these calls appends its bytes to the shared run and returns the index of its
        // accessor, which is what the attributes refer to.
        Json attributes{{"POSITION", AddPositions(mesh)}, {"COLOR_0", AddColours(mesh)}};
        // A mesh whose picture places are all zero gets no such column.
        const auto isSet = [](const MeshVertex& vertex) { return vertex.uv != Vector2(0); };
        if (std::ranges::any_of(mesh.vertices, isSet)) attributes["TEXCOORD_0"] = AddPicturePlaces(mesh);
        // Without normals, its faces are flat.
        if (!mesh.isFaceted) attributes["NORMAL"] = AddNormals(mesh);
        const Json part{{"attributes", attributes}, {"indices", AddColumn(mesh.indices, "SCALAR", 5125, 1)}};
        // The size is read before the mesh is added on the next line, so it is the index which
        // that mesh is about to get.
        description["nodes"].push_back({{"mesh", description["meshes"].size()}});
        description["meshes"].push_back({{"name", name}, {"primitives", Json::array({part})}});
    }

    // Call it once, after the last Add: it fixes the byte length and lists every node in the
    // scene.
    std::string File() {
        description["asset"] = {{"version", "2.0"}};
        description["scene"] = 0;
        Json nodes = Json::array();
        for (std::size_t node = 0; node < description["nodes"].size(); ++node) nodes.push_back(node);
        description["scenes"] = Json::array({{{"nodes", nodes}}});
        description["buffers"] = Json::array({{{"byteLength", numbers.size()}}});
        std::string text = description.dump();
        // A chunk must fill whole groups of 4 bytes, and JSON is padded with spaces: 101
        // characters become 104.
        text.resize((text.size() + 3) / 4 * 4, ' ');
        // The 28 bytes are the file's header of 12 and two chunk headers of 8 each; the total has
        // to include them.
        std::string file = "glTF" + Number(2) + Number(28 + text.size() + numbers.size());
        file += Number(text.size()) + "JSON" + text;
        // The length is given because the name ends in a zero byte, which would otherwise be
        // dropped. The numbers need no padding, as each column fills whole groups of 4.
        return file + Number(numbers.size()) + std::string("BIN\0", 4) + numbers;
    }

private:
    static std::string Number(std::size_t number) {
        const auto value = static_cast<std::uint32_t>(number);
        std::string bytes(sizeof(value), '\0');
        // Copies the bytes in the machine's own order, which has to be little-endian, as glTF
        // requires.
        std::memcpy(bytes.data(), &value, sizeof(value));
        return bytes;
    }

    // Of whole groups of 4 bytes. Kinds of numbers are 5123 for shares of 65535, 5125 for whole ones, 5126 for others.
    template <class T>
    std::size_t AddColumn(const std::vector<T>& values, const char* type, int kind, std::size_t width) {
        const std::size_t size = values.size() * sizeof(T);
        // Refers to the view that is added below, so the size must be read before that. The count
        // is in elements, not numbers: 12 floats of width 3 make 4.
        Json accessor{{"bufferView", description["bufferViews"].size()},
                      {"componentType", kind},
                      {"count", values.size() / width},
                      {"type", type}};
        if (kind == 5123) accessor["normalized"] = true;
        // The offset is where the run ends now, so this has to come before the values are
        // appended.
        description["bufferViews"].push_back({{"buffer", 0}, {"byteOffset", numbers.size()}, {"byteLength", size}});
        description["accessors"].push_back(accessor);
        numbers.append(reinterpret_cast<const char*>(values.data()), size);
        return description["accessors"].size() - 1;
    }

    // The file's x points to the left.
    std::size_t AddPositions(const Mesh& mesh) {
        std::vector<float> values;
        for (const MeshVertex& vertex : mesh.vertices) {
            values.insert(values.end(), {-vertex.position.x, vertex.position.y, vertex.position.z});
        }
        const std::size_t column = AddColumn(values, "VEC3", 5126, 3);
        const Vector3 low = mesh.bounds.Low(), high = mesh.bounds.High();
        // Turning x round swaps its limits: bounds from -1 to 3 become -3 to 1. glTF requires
        // these limits for positions.
        description["accessors"][column]["min"] = {-high.x, low.y, low.z};
        description["accessors"][column]["max"] = {-low.x, high.y, high.z};
        return column;
    }
    std::size_t AddNormals(const Mesh& mesh) {
        std::vector<float> values;
        for (const MeshVertex& vertex : mesh.vertices) {
            // Turned round in the same way as the positions, so that the normals still fit the
            // faces.
            values.insert(values.end(), {-vertex.normal.x, vertex.normal.y, vertex.normal.z});
        }
        return AddColumn(values, "VEC3", 5126, 3);
    }
    std::size_t AddPicturePlaces(const Mesh& mesh) {
        std::vector<float> values;
        // glTF counts from the top of the picture, so a height of 0.25 becomes 0.75.
        for (const MeshVertex& vertex : mesh.vertices) values.insert(values.end(), {vertex.uv.x, 1 - vertex.uv.y});
        return AddColumn(values, "VEC2", 5126, 2);
    }
    // As amounts of light.
    std::size_t AddColours(const Mesh& mesh) {
        std::vector<std::uint16_t> values;
        // Expects a channel from 0 to 1; anything beyond would not fit into 16 bits.
        const auto share = [](float channel) { return static_cast<std::uint16_t>(std::lround(channel * 65535)); };
        for (const MeshVertex& vertex : mesh.vertices) {
            const Colour shown = Unpack(vertex.colour);
            // Squaring comes close to turning screen colours into linear light: 0.5 becomes 0.25,
            // written as 16384. Alpha is a coverage and not light, so it stays as it is.
            values.insert(values.end(), {share(shown.r * shown.r), share(shown.g * shown.g), share(shown.b * shown.b),
                                         share(shown.a)});
        }
        return AddColumn(values, "VEC4", 5123, 4);
    }

    Json description;
    std::string numbers;
};

// The address is relative to the assets folder and already has its file ending.
void Write(const std::string& address, const std::string& content) {
    const std::string file = Assets::Folder() + "/" + address;
    ReplaceFile(file, content);
    std::cout << file << "\n";
}

} // namespace

void WriteTemplate(const std::string& address, const std::string& name, const std::vector<WrittenObject>& objects) {
    Json children = Json::array();
    for (const WrittenObject& object : objects) children.push_back(Describe(object));
    const Json file{{"type", "Template"}, {"object", {{"name", name}, {"children", children}}}};
    // Taken is 1 and not 0, as 0 would force the whole template onto one line.
    Write(address + ".json", Format(file, 0, 1) + "\n");
}

std::vector<std::string> WriteMeshes(const std::string& address, const std::vector<Asset<Mesh>>& meshes) {
    ModelWriter writer;
    std::vector<std::string> addresses;
    for (const auto& mesh : meshes) {
        // Numbered from 1 in the order of the meshes, so the returned addresses match the input
        // one to one; they leave out the .glb ending.
        const std::string name = "part" + std::to_string(addresses.size() + 1);
        writer.Add(name, *mesh);
        addresses.push_back(address + "/" + name);
    }
    Write(address + ".glb", writer.File());
    return addresses;
}

} // namespace authoring
