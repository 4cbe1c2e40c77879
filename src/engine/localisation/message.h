#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/localisation/locale.h"
#include "engine/localisation/localised_string.h"

namespace engine {

// Fills in a text of a string table:
//     {0}              an argument
//     {0:n2}           a number with a pattern of FormatNumber
//     {0:hour|hours}   the first for exactly one, or else the second
//     {_LumberDelivered}   what named says, with the same forms
//     {{ and }}        brackets
// Whatever can't be filled in stays as it is.
using NamedArgument = std::optional<TextArgument>(std::string_view name);
std::string FillIn(std::string_view message, const std::vector<TextArgument>& arguments, NamedArgument* named,
                   const Locale& locale);

} // namespace engine
