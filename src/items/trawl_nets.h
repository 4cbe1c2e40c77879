#pragma once

namespace murkwell {

// What the nets on board have caught. Nets that share a grid share their catch, with the room of the largest of them.
struct TrawlNets {
    // After nets came or went: each catch stays where it lies if there is room for it. What finds none is lost, and so
    // is what was in a net that has left the boat.
    static void SettleCatches();
};

} // namespace murkwell
