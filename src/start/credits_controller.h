#pragma once

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class CanvasGroup;
class Image;
class RectTransform;
} // namespace engine

namespace murkwell {

class MurkwellPlayerActionHold;

enum class CreditsMode { NONE, SHOWING_ON_MENU, SHOWING_IN_GAME };

// Rolls the credits: an animation plays the main part, then a long page of names scrolls through. The player skips them
// by holding Back.
class CreditsController final : public Component {
public:
    Event<> OnCreditsCompleted; // on the title; in the game they lead to the title

    void SetCreditsMode(CreditsMode mode); // before the first frame
    void CanShowSkipAction();              // in the game the animation says when
    void OnMainCreditsComplete();

    static void Describe(TypeBuilder<CreditsController>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    Shared<MurkwellPlayerActionHold> MakeSkipAction(bool isPrimary);
    void OfferSkipping();
    void RollLongPage();
    void OnFullCreditsComplete();
    void OnReturnPressComplete();

    Ref<RectTransform> longCreditsPage;
    Ref<CanvasGroup> longCreditsCanvasGroup;
    float speedPxPerSecond = 0; // in canvas units
    Ref<Image> scrimImage;
    CreditsMode creditsMode = CreditsMode::NONE;
    bool isEnding = false;
    Shared<MurkwellPlayerActionHold> returnAction;
    Shared<MurkwellPlayerActionHold> returnActionSecondary;
};

} // namespace murkwell
