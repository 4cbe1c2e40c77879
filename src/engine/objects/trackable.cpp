#include "engine/objects/trackable.h"

namespace engine {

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
