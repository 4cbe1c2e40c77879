#pragma once

namespace engine {

void AddAudioTypes();

} // namespace engine
