#pragma once

#include <string>
#include <string_view>

namespace driving {

// "Boat.isMoving" is met when the value is true, or not 0, empty or null; "Boat.speed > 2" when it compares so.
class Condition {
public:
    explicit Condition(std::string_view text);

    // Also not while the path leads nowhere yet.
    bool IsMet() const;
    std::string Found() const; // the path and what is there now

private:
    std::string path;
    std::string comparison;
    std::string wanted;
};

} // namespace driving
