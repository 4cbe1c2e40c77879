#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

namespace engine {

// The enabled components of one class, in the order in which they were switched on, for a service's step of the frame.
template <class T>
class EnabledList {
public:
    void Add(T& component) { entries.push_back(&component); }
    void Remove(T& component) {
        if (isWalked) {
            std::replace(entries.begin(), entries.end(), &component, static_cast<T*>(nullptr));
        } else {
            std::erase(entries, &component);
        }
    }

    // A call may switch others on and off. Those that are added meanwhile wait for the next walk, and so do those that
    // still wait for their first frame.
    template <class Call>
    void ForEach(Call call) {
        isWalked = true;
        const std::size_t count = entries.size();
        for (std::size_t index = 0; index < count; ++index) {
            if (entries[index] && entries[index]->HadFirstFrame()) call(*entries[index]);
        }
        isWalked = false;
        std::erase(entries, nullptr);
    }

private:
    std::vector<T*> entries;
    bool isWalked = false;
};

} // namespace engine
