/*
 * Keeps owned objects in order, leaving a run of empty slots at the front so that taking from
 * either end shifts few entries.
 */
#include "engine/objects/siblings.h"

#include <algorithm>

#include "engine/objects/scene_object.h"

namespace engine {

// Defined here because destroying the entries needs the complete SceneObject, which the header
// only declares.
Siblings::Siblings() = default;
Siblings::~Siblings() = default;

void Siblings::Add(Entry object) {
    if (entries.size() == entries.capacity()) {
        entries.erase(entries.begin(), begin()); // before it grows
        gone = 0;
    }
    entries.push_back(std::move(object));
}

// The object must be in the list. The shorter side is shifted: of five, taking index 1 moves one
// entry back and adds an empty slot.
Siblings::Entry Siblings::Take(const SceneObject& object) {
    const auto first = entries.begin() + gone;
    const auto place = first + static_cast<std::ptrdiff_t>(PlaceOf(object));
    Entry taken = std::move(*place);
    if (place - first < entries.end() - place) {
        std::move_backward(first, place, place + 1);
        ++gone;
    } else {
        entries.erase(place);
    }
    return taken;
}

std::size_t Siblings::PlaceOf(const SceneObject& object) const {
    for (std::size_t first = 0, last = Count(); first < last; ++first) {
        if ((*this)[first].get() == &object) return first;
        if ((*this)[--last].get() == &object) return last;
    }
    return Count();
}

// With A B C D, moving A to 2 gives B C A D.
void Siblings::Move(const SceneObject& object, std::size_t place) {
    if (PlaceOf(object) == Count()) return;
    const auto from = entries.begin() + gone + static_cast<std::ptrdiff_t>(PlaceOf(object));
    const auto to = entries.begin() + gone + static_cast<std::ptrdiff_t>(std::min(place, Count() - 1));
    if (from < to) {
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
}

} // namespace engine
