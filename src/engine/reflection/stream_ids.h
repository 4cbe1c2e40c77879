#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine::stream {

// Ids of texts or objects. A save mentions thousands of them, so the slots that are searched are small.
template <class Key>
class IdTable {
public:
    // 0 for a key that is new. Valid until the next call.
    std::int32_t& operator[](const Key& key) {
        if (2 * known.size() >= slots.size()) Grow();
        const auto hash = static_cast<std::uint32_t>(std::hash<Key>()(key) >> hashShift);
        for (std::size_t at = hash;; ++at) {
            Slot& slot = slots[at & (slots.size() - 1)];
            if (slot.number == 0) {
                known.push_back({key, 0});
                slot = {hash, static_cast<std::uint32_t>(known.size())};
                return known.back().id;
            }
            Known& candidate = known[slot.number - 1];
            if (slot.hash == hash && candidate.key == key) return candidate.id;
        }
    }

private:
    struct Known {
        Key key;
        std::int32_t id;
    };
    struct Slot {
        std::uint32_t hash = 0;
        std::uint32_t number = 0; // from 1, in the order of the keys
    };
    static constexpr int hashShift = std::is_pointer_v<Key> ? 4 : 0; // addresses end in zeros

    void Grow() {
        std::vector<Slot> larger(std::max<std::size_t>(4 * slots.size(), 1024));
        for (const Slot& slot : slots) {
            if (slot.number == 0) continue;
            std::size_t at = slot.hash;
            while (larger[at & (larger.size() - 1)].number) ++at;
            larger[at & (larger.size() - 1)] = slot;
        }
        slots = std::move(larger);
    }

    std::vector<Known> known;
    std::vector<Slot> slots;
};

} // namespace engine::stream
