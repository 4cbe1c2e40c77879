#pragma once

#include <vector>

#include "engine/assets/object_template.h"
#include "engine/async/routine.h"
#include "engine/canvas/scroll_view.h"
#include "engine/text/text.h"
#include "windows/list_window.h"

namespace murkwell {

class MessageDetailWindow;
class MessageListEntry;

// Lists the letters that the player has found, one set of them in each tab, unread ones first.
class MessagesWindow final : public ListWindow {
public:
    void Show() override;

    static void Describe(TypeBuilder<MessagesWindow>& type);

private:
    void OnEnabled() override;
    void OnTabChanged(int index);
    void RefreshUI();
    void ShowCount(int owned);
    void PostRefreshUI();
    void OnEntrySelected(Ref<MessageListEntry> entry);
    void OnEntrySubmitted(Ref<MessageListEntry> entry);

    Ref<MessageDetailWindow> messageDetailWindow;
    Asset<ObjectTemplate> listEntryPrefab;
    Ref<RectTransform> messageEntryContainer;
    Ref<ScrollView> scrollRect;
    Ref<Text> messageCounterText;
    Ref<SceneObject> emptyHint; // shown while a set has none

    std::vector<Ref<MessageListEntry>> messageEntries;
    RoutineHandle lerpCoroutine;
    int currentSet = 0;
};

} // namespace murkwell
