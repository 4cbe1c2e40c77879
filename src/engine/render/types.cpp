#include "engine/render/types.h"

#include "engine/cameras/camera.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/light.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/sea.h"

namespace engine {

void AddRenderTypes() {
    Types::Add<Camera>();
    Types::Add<Light>();
    Types::Add<Material>();
    Types::Add<MeshRenderer>();
    Types::Add<Sea>();
    Types::Add<Sprite>();
    for (const char* ending : {".png", ".jpg", ".tga"}) Assets::AddImporter(ending, &ReadSprite);
}

} // namespace engine
