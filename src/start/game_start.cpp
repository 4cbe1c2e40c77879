/*
 * Makes the scene and the icon known to reflection under the DataAsset base.
 */
#include "start/game_start.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void GameStart::Describe(TypeBuilder<GameStart>& type) {
    type.Base<DataAsset>();
    type.Fields<&GameStart::scene, &GameStart::icon>();
}

} // namespace murkwell
