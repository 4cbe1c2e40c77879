#pragma once

#include <string>
#include <vector>

// Errors in the log fail the test, unless it takes them before this ends.
class LoggedErrors {
public:
    ~LoggedErrors();

    // Those since the last call; asking for them is to expect them.
    static std::vector<std::string> Take();
};
