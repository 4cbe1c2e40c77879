#pragma once

#include "engine/canvas/button.h"

namespace engine {

// Is on or off. Shows some things only while it is on: its tick, the page of a tab.
class Toggle : public Pressable {
public:
    Event<bool> onValueChanged;
    std::vector<Ref<SceneObject>> shownWhileOn;
    // Like the tabs of a window: one of those beside it is on, and only switching on another one switches it off.
    bool isOneOfMany = false;

    bool IsOn() const { return isOn; }
    void SetOn(bool on);
    void SetOnWithoutNotice(bool on);

    void OnEnabled() override;

    static void Describe(TypeBuilder<Toggle>& type);

protected:
    void Press() override;

private:
    void Switch(bool on, bool withNotice);
    void SwitchOffOthers(bool withNotice);

    bool isOn = false;
};

} // namespace engine
