#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class LocalisedText;
class Selectable;
} // namespace engine

namespace murkwell {

class BasicButtonWrapper;
class SaveData;
class TitleController;

// Goes on with the last game, or begins a new one when there is none.
class ContinueOrNewButton final : public Component {
public:
    enum class StartButtonMode { NEW, CONTINUE };

    bool SuppressFocusGain = false; // a dialog has the player's attention

    static void Describe(TypeBuilder<ContinueOrNewButton>& type);

private:
    void OnFirstFrame() override;
    Routine GainFocus();
    void RefreshUI();
    void OnClick();
    void OnLoaded(Shared<SaveData> save);
    void OnChecked(bool isAllowed);

    Ref<TitleController> titleController;
    Ref<BasicButtonWrapper> button;
    Ref<Selectable> selectable;
    Ref<LocalisedText> localizedString;
    bool hasBeenClicked = false;
    StartButtonMode currentMode = StartButtonMode::NEW;
};

} // namespace murkwell
