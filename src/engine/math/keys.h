#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace engine {

template <class Key>
void SortByTime(std::vector<Key>& keys) {
    std::ranges::stable_sort(keys, {}, &Key::time);
}

// The keys before and after a time. Both are the same one outside of them all; there has to be one.
template <class Key>
std::pair<const Key&, const Key&> KeysAround(const std::vector<Key>& keys, float time) {
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    return {next == keys.begin() ? *next : *(next - 1), next == keys.end() ? keys.back() : *next};
}

} // namespace engine
