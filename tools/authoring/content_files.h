#pragma once

#include <glm/mat4x4.hpp>
#include <string>
#include <vector>

#include "engine/assets/object_template.h"
#include "engine/render/mesh_renderer.h"

namespace authoring {

// An object of a template file.
struct WrittenObject {
    std::string name;                // or
    std::string sourceTemplate = {}; // that it is a copy of
    engine::Vector3 position{0, 0, 0}, rotation{0, 0, 0}, scale{1, 1, 1};
    std::string mesh = {}; // that it shows, with this material if it has any
    std::string material = {};
    bool isHidden = false; // the renderer of its template is switched off
};

// Writes a template with these objects, in the form in which content is written by hand.
void WriteTemplate(const std::string& address, const std::string& name, const std::vector<WrittenObject>& objects);

// Writes a model file. Its meshes get the addresses that are returned.
std::vector<std::string> WriteMeshes(const std::string& address,
                                     const std::vector<engine::Asset<engine::Mesh>>& meshes);

} // namespace authoring
