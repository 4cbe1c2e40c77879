#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"
#include "sea/time_passage_mode.h"

namespace murkwell {

class BasicButtonWrapper;
class ControlPromptIcon;

// The day and the time of day.
class TimeLabel final : public Component {
public:
    static void Describe(TypeBuilder<TimeLabel>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void UpdateDayString(std::string dayString);
    void UpdateString();

    Ref<Text> textField;
    Ref<LocalisedText> localizedTextField; // makes the day's text
    int prevDay = -1;
    float timeUntilUpdate = 0;
    float timeBetweenUpdatesSec = 0.25f;
    std::string formatedTimeValue;
    std::string formattedDayValue;
};

// Only the day.
class DayLabel final : public Component {
public:
    static void Describe(TypeBuilder<DayLabel>& type);

private:
    void OnFrame() override;

    Ref<LocalisedText> localizedTextField;
    int prevDay = -1;
};

// A dial that turns once a day.
class TimeOfDayUI final : public Component {
public:
    static void Describe(TypeBuilder<TimeOfDayUI>& type);

private:
    void OnFrame() override;

    Ref<Image> image;
};

// Covers the game while hours pass quickly, and says why they do. A sleep can be ended early.
class TimePassScrimUI final : public Component {
public:
    static void Describe(TypeBuilder<TimePassScrimUI>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnTimeForcefullyPassingChanged(bool passing, std::string reasonKey, TimePassageMode mode);
    void OnCancelButtonPressed();

    Ref<SceneObject> container;
    Ref<Image> progressImage;
    Ref<LocalisedText> text;
    Ref<SceneObject> cancelButtonObject;
    Ref<ControlPromptIcon> cancelButtonPrompt;
    Ref<BasicButtonWrapper> cancelButtonWrapper;
    bool isPassing = false;
};

} // namespace murkwell
