#pragma once

#include <cstddef>
#include <memory>
#include <vector>

namespace engine {

class SceneObject;

// Objects side by side, which own them. Those at both ends are quick to find and to take away, so that many can leave
// one after the other.
class Siblings {
public:
    using Entry = std::unique_ptr<SceneObject>;

    Siblings();
    ~Siblings();

    auto begin() const { return entries.begin() + gone; }
    auto end() const { return entries.end(); }
    std::size_t Count() const { return entries.size() - static_cast<std::size_t>(gone); }
    const Entry& operator[](std::size_t index) const { return begin()[static_cast<std::ptrdiff_t>(index)]; }

    void Add(Entry object);
    Entry Take(const SceneObject& object);
    std::size_t PlaceOf(const SceneObject& object) const;    // Count() when it has left
    void Move(const SceneObject& object, std::size_t place); // the last place when there are fewer

private:
    std::vector<Entry> entries;
    std::ptrdiff_t gone = 0; // empty entries at the start
};

} // namespace engine
