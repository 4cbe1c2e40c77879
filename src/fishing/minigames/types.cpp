#include "fishing/minigames/types.h"

#include "engine/reflection/type_builder.h"
#include "fishing/minigames/fish_minigame.h"

namespace murkwell {

void AddMinigameTypes() { Types::Add<FishMinigame>(); }

} // namespace murkwell
