#pragma once

namespace engine {

void AddLocalisationTypes();

} // namespace engine
