#pragma once

#include <string>

namespace authoring {

// Draws how thick foam must lie to whiten each place: least where the walls between bubbles meet, most in the middle
// of the widest. Every grey is equally common, so that foam of some thickness whitens that share of the water. The
// picture repeats without seams.
void DrawFoamMask(const std::string& address);

// The same twice: in red for pieces with corners, in green for the lace on waves and behind boats, which holds together
// however thin it gets.
void DrawCapsMask(const std::string& address);

} // namespace authoring
