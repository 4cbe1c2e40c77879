#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"

namespace murkwell {

// Marks what lights up under a finger.
class TouchFeedbackFinder final : public Component {
public:
    static void Describe(TypeBuilder<TouchFeedbackFinder>& type);
};

// The light under the finger.
class TouchFeedback final : public Component {
public:
    static void Describe(TypeBuilder<TouchFeedback>& type);

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void ShowAt(const Vector2& place);
    void FadeOut();
    void Hide() { image->SetEnabled(false); }

    Ref<Image> image; // its own
};

} // namespace murkwell
