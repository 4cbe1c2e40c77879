#pragma once

#include <algorithm>
#include <deque>
#include <mutex>
#include <optional>
#include <vector>

#include "core/prelude.h"

namespace murkwell {

// Keeps the newest elements, as many as its size. Several threads may use it at once.
template <class T>
class FixedSizedQueue {
public:
    explicit FixedSizedQueue(int size) : size(size) {}

    int Size() const {
        const std::lock_guard lock(mutex);
        return size;
    }
    void SetSize(int newSize) { // drops nothing before the next Enqueue
        const std::lock_guard lock(mutex);
        size = newSize;
    }

    void Enqueue(T element) {
        const std::lock_guard lock(mutex);
        elements.push_back(std::move(element));
        while (static_cast<int>(elements.size()) > std::max(size, 0)) elements.pop_front();
    }
    std::optional<T> TryDequeue() {
        const std::lock_guard lock(mutex);
        if (elements.empty()) return {};
        std::optional<T> first = std::move(elements.front());
        elements.pop_front();
        return first;
    }
    int Count() const {
        const std::lock_guard lock(mutex);
        return static_cast<int>(elements.size());
    }
    std::vector<T> ToArray() const { // the oldest first
        const std::lock_guard lock(mutex);
        return {elements.begin(), elements.end()};
    }

private:
    mutable std::mutex mutex;
    std::deque<T> elements;
    int size;
};

} // namespace murkwell
