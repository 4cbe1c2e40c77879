#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/events/event.h"
#include "engine/input/input_action.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class ControlPromptIcon;
class MapStampConfig;
class MurkwellPlayerActionPress;

// Offers the stamps for the map. One of them is always chosen, also while nothing shows.
class MapStampContainer final : public Component {
public:
    Event<> StampClickedAction; // it is the chosen one by then
    int CurrentStampIndex = 2;

    static void Describe(TypeBuilder<MapStampContainer>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void AddStamp(int index);
    Shared<MurkwellPlayerActionPress> MakeBrowseAction(const char* prompt, const Shared<InputAction>& control,
                                                       void (MapStampContainer::*pressed)(),
                                                       const Ref<ControlPromptIcon>& icon);
    void OnPrevStampPressed();
    void OnNextStampPressed();
    void OnStampClicked(int index);
    Routine SelectAfterFrame();
    void DoSelectStamp();

    Ref<SceneObject> stampContainer;
    Asset<ObjectTemplate> mapStampTemplate; // an image with a button
    Asset<MapStampConfig> config;
    Ref<ControlPromptIcon> prevControlPrompt;
    Ref<ControlPromptIcon> nextControlPrompt;
    std::vector<Ref<SceneObject>> stamps; // by type
    Shared<MurkwellPlayerActionPress> prevActionPress;
    Shared<MurkwellPlayerActionPress> nextActionPress;
};

} // namespace murkwell
