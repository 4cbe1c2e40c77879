#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/dialogue/dialogue_line.h"

namespace murkwell {

struct Markup {
    // Turns what scripts say of parts of a line into tags of the text display: c0 to c3 give them the colour of
    // emphasis, good, bad and critical things; s1 to s3 let the letters tremble from there to the end of the line.
    static std::string Parse(const std::string& text, const std::vector<DialogueAttribute>& attributes);
};

} // namespace murkwell
