/*
 * Declares the popup for one letter and the unread sign on a tab, which share no state and meet
 * only through game events.
 */
#pragma once

#include "engine/localisation/localised_text.h"
#include "ui/popup_window.h"

namespace murkwell {

class MessageItemData;

// A whole letter.
class MessageDetailWindow final : public PopupWindow {
public:
    void Init(const MessageItemData& message);
    void Show() override;
    void Hide(WindowHideMode windowHideMode) override;

    static void Describe(TypeBuilder<MessageDetailWindow>& type);

private:
    Ref<LocalisedText> localizedTitleString;
    Ref<LocalisedText> localizedBodyString;
    Ref<CanvasGroup> containerCanvasGroup;
};

// Tells that there are unread letters behind a tab.
class MessagesTab final : public Component {
public:
    static void Describe(TypeBuilder<MessagesTab>& type);

private:
    void OnEnabled() override;
    void RefreshUnseenIcon();

    // Which set of letters the icon answers for. It is described as a field, so each tab can have
    // its own.
    int set = 0;
    Ref<SceneObject> unseenItemIcon;
};

} // namespace murkwell
