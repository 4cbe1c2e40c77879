#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"

namespace engine {
class TransitionEffect;
}

namespace murkwell {

class DockData;

// How far the debt is paid back at the dock that asks for it.
class DockProgressUI final : public Component {
public:
    void Init(const DockData& dockData);
    void Hide();

    static void Describe(TypeBuilder<DockProgressUI>& type);

private:
    void OnEnabled() override;
    void ShowRepayments(const DockData& dockData);
    void WriteRemainingDebt();

    Ref<SceneObject> container;
    Ref<LocalisedText> progressTitleLocalizeString;
    Ref<LocalisedText> progressValueLocalizeString;
    Ref<Image> progressImage;
    Ref<TransitionEffect> transitionEffect;
};

} // namespace murkwell
