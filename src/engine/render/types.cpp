/*
 * Registers the components, assets and file importers of rendering in one call. Types::Add takes
 * each type by its class, and Assets::AddImporter ties a file ending to the function that makes an
 * asset of such a file.
 */
#include "engine/render/types.h"

#include "engine/reflection/type_builder.h"
#include "engine/render/crag.h"
#include "engine/render/creature_mesh.h"
#include "engine/render/creature_renderer.h"
#include "engine/render/detail_levels.h"
#include "engine/render/land.h"
#include "engine/render/light.h"
#include "engine/render/line_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model_file.h"
#include "engine/render/particle_system.h"
#include "engine/render/scatter.h"
#include "engine/render/sea.h"
#include "engine/render/shapes.h"
#include "engine/render/sorting_group.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/volume.h"
#include "engine/render/wake.h"

namespace engine {

void AddRenderTypes() {
    Types::Add<Crag>();
    Types::Add<CreatureMesh>();
    Types::Add<CreatureRenderer>();
    Types::Add<DetailLevels>();
    Types::Add<Land>();
    Types::Add<Light>();
    Types::Add<Material>();
    Types::Add<MeshRenderer>();
    Types::Add<ParticleSystem>();
    Types::Add<Scatter>();
    Types::Add<Sea>();
    Types::Add<Sprite>();
    Types::Add<SpriteRenderer>();
    Types::Add<LineRenderer>();
    Types::Add<ShapeMesh>();
    Types::Add<SortingGroup>();
    Types::Add<Volume>();
    Types::Add<VolumeProfile>();
    Types::Add<Wake>();
    // ReadSprite serves all three picture endings, the same kinds that ReadPicture takes, so .jpg
    // and .tga files become sprites just as .png files do.
    for (const char* ending : {".png", ".jpg", ".tga"}) Assets::AddImporter(ending, &ReadSprite);
    Assets::AddImporter(".glb", &ReadModel);
}

} // namespace engine
