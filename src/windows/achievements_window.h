/*
 * Declares a popup and the entry it is made of: the window makes one entry from entryTemplate for
 * each achievement, puts it under entries, and calls its Show once to fill it.
 */
#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/assets/object_template.h"
#include "engine/localisation/localised_string.h"
#include "ui/popup_window.h"

namespace engine {
class Graphic;
class LocalisedText;
} // namespace engine

namespace murkwell {

class AchievementData;
class ControllerFocusGrabber;

class AchievementEntryUI final : public Component {
public:
    void Show(const AchievementData& achievement, bool isEarned);

    static void Describe(TypeBuilder<AchievementEntryUI>& type);

private:
    Ref<LocalisedText> titleText;
    Ref<LocalisedText> descriptionText;
    Ref<Graphic> picture;
    // These two stand in for the real texts while a hidden achievement isn't earned.
    LocalisedString hiddenTitle;
    LocalisedString hiddenDescription;
    Colour earnedColour;
};

// All achievements, those that are earned first. It opens when the game services are asked for them.
class AchievementsWindow final : public PopupWindow {
public:
    void Show() override;

    static void Describe(TypeBuilder<AchievementsWindow>& type);

private:
    void OnEnabled() override;

    Asset<ObjectTemplate> entryTemplate;
    // Loses its children whenever the window is filled, so it should hold nothing but entries.
    Ref<SceneObject> entries;
    Ref<LocalisedText> countText;
    Ref<ControllerFocusGrabber> controllerFocusGrabber;
};

} // namespace murkwell
