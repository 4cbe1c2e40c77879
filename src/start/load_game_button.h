#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class BasicButtonWrapper;
class PopupWindow;

// Opens the list of saves. Without a save there is no such button.
class LoadGameButton final : public Component {
public:
    static void Describe(TypeBuilder<LoadGameButton>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnClick();

    Ref<PopupWindow> saveSlotWindow;
    Ref<BasicButtonWrapper> button;
};

} // namespace murkwell
