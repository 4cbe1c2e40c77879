#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/events/callback.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"

namespace murkwell {

class BasicButtonWrapper;
class SpeakerData;

// A character on the screen of a dock.
class SpeakerButton final : public Component {
public:
    Ref<murkwell::BasicButtonWrapper> BasicButtonWrapper;
    Callback<std::string, Asset<SpeakerData>> OnSubmitAction; // with the node to start

    // node is the speaker's own one, or that of a quest's step.
    void Init(Asset<SpeakerData> speaker, const std::string& node, bool highlightThis);

    static void Describe(TypeBuilder<SpeakerButton>& type);

private:
    void OnEnabled() override;
    void OnClick() { OnSubmitAction(scriptRootNode, speakerData); }

    Ref<LocalisedText> localizedSpeakerNameField;
    Ref<Image> speakerPortraitImage;
    Ref<SceneObject> questAttentionCallout;
    Asset<SpeakerData> speakerData;
    std::string scriptRootNode;
};

} // namespace murkwell
