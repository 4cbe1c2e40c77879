/*
 * Adds the animation classes to the reflected types, so that callers need none of the classes' own
 * headers.
 */
#include "engine/animation/types.h"

#include "engine/animation/animator.h"
#include "engine/animation/timeline_player.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddAnimationTypes() {
    Types::Add<Animator>();
    Types::Add<AnimatorController>();
    Types::Add<Timeline>();
    Types::Add<TimelinePlayer>();
}

} // namespace engine
