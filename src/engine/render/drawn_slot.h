#pragma once

#include <memory>

namespace engine {

// Where the renderer keeps what it made from a record, for as long as the record lives. A copy starts without.
template <class T>
class DrawnSlot {
public:
    DrawnSlot() = default;
    DrawnSlot(const DrawnSlot&) {}
    DrawnSlot(DrawnSlot&&) noexcept = default;
    DrawnSlot& operator=(const DrawnSlot&) { return *this; }
    DrawnSlot& operator=(DrawnSlot&&) noexcept = default;

    std::shared_ptr<T> kept;
};

} // namespace engine
