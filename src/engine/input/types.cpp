/*
 * Registers the two concrete touch controls; their abstract base isn't added.
 */
#include "engine/input/types.h"

#include "engine/input/touch_controls.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddInputTypes() {
    Types::Add<TouchButton>();
    Types::Add<TouchStick>();
}

} // namespace engine
