#include "engine/objects/trackable.h"

namespace engine {

NullReference::NullReference(const char* kind) : std::runtime_error(std::string(kind) + " is empty") {}
void NullReference::Throw(const char* kind) { throw NullReference(kind); }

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
    if (life) life->alive = false;
}

Trackable::~Trackable() {
    EndLife();
    if (life) Release(life);
}

KeepAlive::KeepAlive(Trackable& owner) : record(owner.weak_from_this().lock()) {
    if (record) return;
    life = owner.ShareLife();
    ++life->holders;
    ++life->pins;
}

KeepAlive::~KeepAlive() {
    if (!life) return;
    --life->pins;
    Trackable::Release(life);
}

} // namespace engine
