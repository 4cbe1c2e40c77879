/*
 * Holds small components that work independently of each other. Two turn their transform a little
 * each frame, two mirror a question to the save record in an icon, and one adds a console command
 * that switches a text on and off. The last passes game events about the held item on as its own
 * events, between Subscribe and Unsubscribe.
 */
#include "ui/small_widgets.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void RotatingUIElement::OnFrame() {
    const float seconds = ignorePause ? Time::unscaledDelta : Time::delta;
    // Subtracting makes a positive speed turn clockwise: 90 degrees per second over a frame of
    // 0.02 seconds takes 1.8 off z.
    transform->SetLocalEulerAngles(transform->LocalEulerAngles() - Vector3(0, 0, zDegPerSec * seconds));
}

void Spinner::OnFrame() {
    // Only z is carried over, so any tilt about x or y is set to zero. Unscaled time keeps it
    // turning during a pause.
    transform->SetLocalEulerAngles({0, 0, transform->LocalEulerAngles().z + degreesPerSecond * Time::unscaledDelta});
}

void UnseenMessageIcon::OnEnabled() {
    Listen(Events().OnHasUnseenItemsChanged, &UnseenMessageIcon::Refresh);
    // The event only reports changes, so the present state has to be read once here.
    Refresh();
}
void UnseenMessageIcon::Refresh() { icon->SetEnabled(Record().GetHasUnseenMessages(-1)); }

void UnseenQuestIcon::OnEnabled() {
    Listen(Events().OnHasUnseenItemsChanged, &UnseenQuestIcon::Refresh);
    Refresh();
}
void UnseenQuestIcon::Refresh() { icon->SetEnabled(Record().GetHasUnseenQuestEntries()); }

void WatermarkText::OnFirstFrame() {
    Console::Add(this, {{"wmark", &WatermarkText::Display, 1, 1, "Display watermark [0 = off | 1 = on]"}});
}
// Only 1 shows the text; any other number hides it.
void WatermarkText::Display(const ConsoleArguments& arguments) { text->object->SetActive(arguments[0].Int() == 1); }

void GameItemPickupListener::Subscribe() {
    // Ending the old subscriptions first means that a second call does not make each event arrive
    // twice.
    Unsubscribe();
    GameEvents& events = Events();
    pickupSubscriptions.Add(events.OnItemPickedUp, this, &GameItemPickupListener::TellOfPickUp);
    // The names cross over here: the game's removal event comes out as OnItemReleased, while
    // OnItemRemovedFromCursor stands for a successful placement.
    pickupSubscriptions.Add(events.OnItemRemovedFromCursor, this, &GameItemPickupListener::TellOfRemoval);
    pickupSubscriptions.Add(events.OnItemPlaceComplete, this, &GameItemPickupListener::TellOfPlacement);
}

void GameItemPickupListener::TellOfPlacement(Ref<GridObject>, bool success) {
    if (success) OnItemRemovedFromCursor.Raise();
}

void RotatingUIElement::Describe(TypeBuilder<RotatingUIElement>& type) {
    type.Base<Component>();
    type.Fields<&RotatingUIElement::zDegPerSec, &RotatingUIElement::ignorePause>();
}

void Spinner::Describe(TypeBuilder<Spinner>& type) {
    type.Base<Component>();
    type.Fields<&Spinner::degreesPerSecond>();
}

void UnseenMessageIcon::Describe(TypeBuilder<UnseenMessageIcon>& type) {
    type.Base<Component>();
    type.Fields<&UnseenMessageIcon::icon>();
}

void UnseenQuestIcon::Describe(TypeBuilder<UnseenQuestIcon>& type) {
    type.Base<Component>();
    type.Fields<&UnseenQuestIcon::icon>();
}

void WatermarkText::Describe(TypeBuilder<WatermarkText>& type) {
    type.Base<Component>();
    type.Fields<&WatermarkText::text>();
}

void GameItemPickupListener::Describe(TypeBuilder<GameItemPickupListener>& type) {
    type.Base<Component>();
    type.Fields<&GameItemPickupListener::OnItemPickedUp, &GameItemPickupListener::OnItemReleased,
                &GameItemPickupListener::OnItemRemovedFromCursor>();
    type.Method<&GameItemPickupListener::Subscribe>("Subscribe");
    type.Method<&GameItemPickupListener::Unsubscribe>("Unsubscribe");
}

} // namespace murkwell
