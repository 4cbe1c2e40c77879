#pragma once

namespace engine {}

// The game speaks the engine's names without naming the engine each time.
namespace murkwell {
using namespace engine;
}
