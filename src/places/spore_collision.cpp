/*
 * Spoils the fish in the hold when a collider tagged as the player enters, and switches the cloud
 * off. The time of the last effect is static, so one cloud's effect holds back all the others for
 * their delay.
 */
#include "places/spore_collision.h"

#include "core/managers.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/collider.h"
#include "engine/reflection/type_builder.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float touchedFreshness = 0.99f; // no longer fresh

} // namespace

void SporeCollision::OnTriggerEntered(Collider& other) {
    // A touch during the delay leaves the cloud active: with a delay of 5 and an effect at 100, it
    // does nothing at 103 and works at 105. The starting value of minus infinity lets the first
    // touch through.
    if (Time::now < timeOfLastEffect + delayBetweenEffects || !other.HasTag("Player")) return;
    object->SetActive(false);
    // A hold without fish uses up the cloud but doesn't start the delay.
    if (SpoilCatch()) timeOfLastEffect = Time::now;
}

// Fresh fish suffer first. Where there are none left, one rots.
bool SporeCollision::SpoilCatch() {
    SerializableGrid& hold = Hold();
    const auto fish = hold.GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH);
    if (fish.empty()) return false;
    bool wasAnyFresh = false;
    for (const auto& each : fish) {
        // Fish at 3 and 0.5 become 0.99 and 0.5; the next cloud finds none above the mark, so one
        // of them turns to rot.
        if (each->freshness <= touchedFreshness) continue;
        each->freshness = touchedFreshness;
        wasAnyFresh = true;
    }
    if (wasAnyFresh) {
        Screens().ShowNotificationWithColor(NotificationType::ROT, "notification.mushroom-spore-rot",
                                            MurkwellColorTypeEnum::CRITICAL);
    } else {
        Items().ReplaceFishWithRot(Random::Pick(fish), hold, true);
    }
    return true;
}

void SporeCollision::Describe(TypeBuilder<SporeCollision>& type) {
    type.Base<Component>();
    type.Fields<&SporeCollision::delayBetweenEffects>();
}

} // namespace murkwell
