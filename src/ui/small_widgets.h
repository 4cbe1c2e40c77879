#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/console/console.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

// Small things that scenes put wherever they need them.
namespace murkwell {

class GridObject;

// Turns clockwise, and rests while the game is paused unless told otherwise.
class RotatingUIElement final : public Component {
public:
    float zDegPerSec = 0;
    bool ignorePause = false;

    static void Describe(TypeBuilder<RotatingUIElement>& type);

private:
    void OnFrame() override;
};

// Turns anticlockwise while something is waited for.
class Spinner final : public Component {
public:
    float degreesPerSecond = 0;

    static void Describe(TypeBuilder<Spinner>& type);

private:
    void OnFrame() override;
};

// Shows while there are letters to read.
class UnseenMessageIcon final : public Component {
public:
    Ref<Image> icon;

    static void Describe(TypeBuilder<UnseenMessageIcon>& type);

private:
    void OnEnabled() override;
    void Refresh();
};

// Shows while the journal has news.
class UnseenQuestIcon final : public Component {
public:
    Ref<Image> icon;

    static void Describe(TypeBuilder<UnseenQuestIcon>& type);

private:
    void OnEnabled() override;
    void Refresh();
};

// A line over everything, for pictures of an unfinished game.
class WatermarkText final : public Component {
public:
    Ref<Text> text;

    static void Describe(TypeBuilder<WatermarkText>& type);

private:
    void OnFirstFrame() override;
    void Display(const ConsoleArguments& arguments);
};

// Lets a scene follow the item on the cursor, from Subscribe on.
class GameItemPickupListener final : public Component {
public:
    Event<> OnItemPickedUp;
    Event<> OnItemReleased;          // it has left the cursor
    Event<> OnItemRemovedFromCursor; // it was placed

    void Subscribe();
    void Unsubscribe() { pickupSubscriptions.End(); }

    static void Describe(TypeBuilder<GameItemPickupListener>& type);

private:
    void TellOfPickUp(Ref<GridObject>) { OnItemPickedUp.Raise(); }
    void TellOfRemoval(Ref<GridObject>) { OnItemReleased.Raise(); }
    void TellOfPlacement(Ref<GridObject>, bool success);

    Subscriptions pickupSubscriptions;
};

} // namespace murkwell
