/*
 * Sends notifications as events and reads back which lines are on the screen. The fixture allows
 * two at a time and short hold times, and Shown lists the texts by their place from the top and
 * not by their age. With that the tests follow the queue: who makes room for whom, how long a line
 * stays, and what holds the queue up.
 */
#include "boat/player.h"
#include "support/deck.h"
#include "ui/notifications_ui.h"

using namespace murkwell;
using testing::ElementsAre;

namespace {

class Notifications : public testing::Test {
protected:
    Notifications() {
        const auto area = deck.Make("Notifications");
        // Inactive until the fields are set, so that it starts with them.
        area->SetActive(false);
        const auto notifications = area->Add<NotificationsUI>();
        notifications->notificationTemplate = Assets::Get<ObjectTemplate>("ui/notification");
        notifications->maxNotifications = 2;
        notifications->notificationHeight = 40;
        notifications->notificationPadY = 10;
        // The setting notificationDuration picks one of these by its index, so 0 stands for 1
        // second and 2 for 3 seconds.
        notifications->holdTimes = {1, 2, 3};
        notifications->colorMap[NotificationType::ERROR] = MurkwellColorTypeEnum::NEGATIVE;
        area->SetActive(true);
    }

    void Say(const std::string& text, NotificationType type = NotificationType::NONE) {
        Events().TriggerNotification(type, text);
    }
    // From the top.
    std::vector<std::string> Shown() {
        // A map sorts by its key, and y grows upwards, so the negated height puts the top line
        // first: heights 0 and -50 become keys 0 and 50. Two lines at the same height would count
        // as one.
        std::map<float, std::string> lines;
        for (const auto& line : Scenes::FindAll<NotificationUI>()) {
            const float y = static_cast<RectTransform&>(*line->transform).AnchoredPosition().y;
            lines[-y] = line->textField->GetText();
        }
        std::vector<std::string> texts;
        for (const auto& [y, text] : lines) texts.push_back(text);
        return texts;
    }

    Deck deck;
};

} // namespace

TEST_F(Notifications, TakeThePlaceOfTheOldestWhenItHasGone) {
    Say("first");
    deck.engine.RunSeconds(0.2);
    Say("second");
    EXPECT_THAT(Shown(), ElementsAre("first", "second"));
    // Both places are taken, so this one makes the oldest fade early and waits until it has gone.
    Say("third");
    deck.engine.RunSeconds(0.2);
    Say("fourth");
    EXPECT_THAT(Shown(), ElementsAre("first", "second")) << "the first one is fading";
    // 0.75 seconds after it came, the first one has gone, before its hold time of 1 second was
    // over. The third stands in its place on top, above the older second.
    deck.engine.RunSeconds(0.35);
    EXPECT_THAT(Shown(), ElementsAre("third", "second"));
    deck.engine.RunSeconds(1); // the second one's time and its fading
    EXPECT_THAT(Shown(), ElementsAre("third", "fourth"));
    deck.engine.RunSeconds(2);
    EXPECT_THAT(Shown(), ElementsAre());
}

TEST_F(Notifications, StayAsLongAsThePlayerWantsAndWaitWhileTheGameStands) {
    for (int duration : {0, 1, 2}) {
        Settings().notificationDuration = duration;
        Say("news");
        // While the game stands, a line's time doesn't run. The 5 seconds are longer than the
        // longest stay, so a line that aged all the same would be gone.
        Time::scale = 0;
        deck.engine.RunSeconds(5);
        Time::scale = 1;
        // A line is held for duration + 1 seconds and then fades for about half a second. With
        // duration 0 it is still there at 1.4 and gone at 1.6.
        deck.engine.RunSeconds(duration + 1.4);
        EXPECT_THAT(Shown(), ElementsAre("news"));
        deck.engine.RunSeconds(0.2);
        EXPECT_THAT(Shown(), ElementsAre()) << duration;
    }
}

TEST_F(Notifications, WaitForABoat) {
    Game().Player->IsAlive = false;
    Say("lost");
    EXPECT_THAT(Shown(), ElementsAre());
    Game().Player->IsAlive = true;
    // What was said without a living player is kept and comes first, while the newer line still
    // has to wait.
    Say("found");
    EXPECT_THAT(Shown(), ElementsAre("lost"));
}
