#pragma once

namespace murkwell {

// What happens to the masks of ooze patches, whose red is 0 where ooze lies and 1 where the water is clear:
// "ooze_fill" makes one from a picture of the patch, brightest at its heart. _StartingOozeFill is the share of it that
//     is covered, and ooze draws back from its edges first.
// "ooze_clear" wipes a round place at _UVOffset, in shares of the patch's _Size in metres. _Radius is in metres as
// well,
//     _Strength what goes at once at its middle.
void AddOozeMaskOperations();

} // namespace murkwell
