/*
 * Picks one level of detail for each enabled group from how tall it looks in a view, and marks the
 * renderers of its other levels as replaced. Choose does this for one view at a time, so its
 * result holds until the next call.
 */
#include "engine/render/detail_levels.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/quality.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

std::vector<DetailLevels*> enabledGroups;

} // namespace

std::size_t DetailLevels::LevelFor(const View& view) const {
    const Vector3 scale = glm::abs(transform->LocalScale());
    const float metres = size * std::max({scale.x, scale.y, scale.z});
    const float width = view.IsFlat() ? 1 : std::max(glm::distance(Position(), view.position), 0.001f);
    // The share of the picture's height: 2 metres at a distance of 10, with a projection scale and
    // bias of 1, give 0.1.
    const float share = metres * view.cameraToClip[1][1] / 2 / width * Quality::detailBias;
    const auto found = std::ranges::find_if(levels, [&](auto& level) { return share >= level.screenHeight; });
    const auto level = static_cast<std::size_t>(found - levels.begin());
    // Quality can only make the level coarser, never hide the object: of three levels, 0 becomes 1
    // if finestDetail is 1, while 2 stays.
    return level == levels.size() ? level : std::clamp<std::size_t>(Quality::finestDetail, level, levels.size() - 1);
}

void DetailLevels::Show(std::size_t shown) {
    for (std::size_t level = 0; level < levels.size(); ++level) {
        for (const auto& renderer : levels[level].renderers) {
            if (renderer) renderer->isReplaced = level != shown;
        }
    }
}

void DetailLevels::Choose(const View& view) {
    for (DetailLevels* group : enabledGroups) group->Show(group->LevelFor(view));
}

void DetailLevels::OnEnabled() { enabledGroups.push_back(this); }

void DetailLevels::OnDisabled() {
    // Choose no longer reaches this group, so renderers it had hidden would stay hidden.
    std::erase(enabledGroups, this);
    for (const DetailLevel& level : levels) {
        for (const auto& renderer : level.renderers) {
            if (renderer) renderer->isReplaced = false;
        }
    }
}

void DetailLevel::Describe(TypeBuilder<DetailLevel>& type) {
    type.Fields<&DetailLevel::screenHeight, &DetailLevel::renderers>();
}

void DetailLevels::Describe(TypeBuilder<DetailLevels>& type) {
    type.Base<Component>();
    type.Fields<&DetailLevels::size, &DetailLevels::levels>();
}

} // namespace engine
