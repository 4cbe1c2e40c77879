#include "engine/objects/trackable.h"

namespace engine {

// Not in the header: where the compiler sees it, it warns of uses after it that can't happen.
void Trackable::Free(Life* life) { delete life; }

Trackable::Life* Trackable::ShareLife() const {
    if (!life) {
        life = new Life{.alive = !ended, .holders = 1};
    }
    return life;
}

void Trackable::EndLife() {
    ended = true;
    if (!life) return;
    life->alive = false;
    Release(std::exchange(life, nullptr));
}

KeepAlive::KeepAlive(Trackable& owner) : record(owner.weak_from_this().lock()) {
    if (record) return;
    pinned = &owner;
    ++pinned->pins;
}

KeepAlive::~KeepAlive() {
    if (pinned) --pinned->pins;
}

} // namespace engine
