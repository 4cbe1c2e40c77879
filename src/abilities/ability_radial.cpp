/*
 * Opens and closes the radial menu and turns a stick, a pointer or a finger into the index of a
 * wedge. While the menu is up, each frame finds the pointed angle, and a change of wedge goes to
 * ChangeCurrentIndex, which shows the ability and, if it is unlocked, sends the selection event
 * that the ability bar acts on. The open state is held twice, in isShowing and in the UI
 * controller's IsShowingRadialMenu; closing and the frame update go by the latter. The component
 * also starts the ability bar and restores the saved selection.
 */
#include "abilities/ability_radial.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "abilities/ability_bar_ui.h"
#include "abilities/ability_data.h"
#include "abilities/ability_radial_wedge.h"
#include "abilities/player_ability_manager.h"
#include "core/application_events.h"
#include "core/build_info.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "core/math_util.h"
#include "engine/input/cursor.h"
#include "engine/input/devices.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/approach.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"
#include "input/control_prompt_entry_ui.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "input/on_screen_control_manager.h"
#include "platform/chroma_manager.h"
#include "saves/save_data.h"
#include "settings/settings_save_data.h"
#include "sound/audio_player.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr float slowMotion = 0.3f;
constexpr float openingSeconds = 0.35f;
constexpr Colour goodColour{0, 0, 0, 1};

void Sound(const AssetReference<AudioClip>& clip) { Game().AudioPlayer->PlaySFX(clip, AudioLayer::SFX_UI, 1, 1); }

// Passing x before y puts zero at the top and lets angles grow clockwise: (1, 0) gives 90, and
// (-1, 0) gives -90, which becomes 270.
float ClockwiseFromTop(const Vector2& direction) {
    const float degrees = glm::degrees(std::atan2(direction.x, direction.y));
    return degrees < 0 ? degrees + 360 : degrees;
}

// A finger can't hold the control and point at a wedge.
bool IsTouchPlay() { return Input().IsUsingTouchInput() || OnScreenControlManager::IsInUse(); }

// With mode 0 the menu closes when the control is let go; with other values a second press closes
// it.
bool IsToggled() { return Settings().radialTriggerMode != 0; }

Colour BadColour() { return ColourOf(MurkwellColorTypeEnum::NEGATIVE); }

} // namespace

void AbilityRadial::OnCreated() {
    const auto& build = Game().BuildInfo;
    // Ten wedges are 36 degrees wide each, eleven about 32.7. The wedge list must hold at least
    // this many entries, as WedgeAt throws for an index beyond its end.
    numAbilitiesEnabled = build && build->photoMode ? 11 : 10;
    wedgeWidthHelper = 360.0f / static_cast<float>(numAbilitiesEnabled);
    selectionWedgeImage->SetFillAmount(1.0f / static_cast<float>(numAbilitiesEnabled));
    showRadialAction = MakeShared<MurkwellPlayerActionPress>("prompt.radial-show", Input().Controls->RadialSelectShow);
    showRadialAction->OnPressBegin.Add(this, &AbilityRadial::OnShowPressBegin);
    showRadialAction->OnPressEnd.Add(this, &AbilityRadial::OnShowPressEnd);
    for (int i = 0; i < static_cast<int>(abilityWedges.size()); ++i) {
        AbilityRadialWedge& wedge = *abilityWedges[static_cast<std::size_t>(i)];
        wedge.object->SetActive(i < numAbilitiesEnabled);
        wedge.LayOutButton(numAbilitiesEnabled);
    }
}

void AbilityRadial::OnEnabled() {
    Input().AddActionListener({showRadialAction}, ActionLayer::BASE);
    Listen(ApplicationEvents::Instance->OnInputActionLayerChanged, &AbilityRadial::OnInputActionLayerChanged);
    Listen(Input().OnInputChanged, &AbilityRadial::OnInputChanged);
}

void AbilityRadial::OnFirstFrame() {
    // The bar must have its actions before the selection below reaches it, since it offers one of
    // them straight away.
    abilityBarUI->Init();
    radialPrompt->Init(showRadialAction);
    if (radialButton) radialButton->Init(showRadialAction, ControlPromptMode::CUSTOM);
    const std::string last = Record().LastSelectedAbility();
    const auto found =
        std::ranges::find_if(abilityWedges, [&](const auto& wedge) { return wedge->AbilityData->name == last; });
    // A name that matches no wedge leaves the index at 0, the wedge at the top.
    if (found != abilityWedges.end()) currentIndex = static_cast<int>(found - abilityWedges.begin());
    // Sent directly rather than through ChangeCurrentIndex: ShowRadial draws texts and highlight
    // when the menu opens.
    Events().SelectPlayerAbility(WedgeAt(currentIndex).AbilityData);
}

// The game may end while the menu is open.
void AbilityRadial::OnDisabled() {
    if (!GameManager::Instance) return;
    Input().RemoveActionListener({showRadialAction}, ActionLayer::BASE);
    HideRadial();
    // HideRadial returns early when the UI is gone or no longer reports the menu as showing.
    // isShowing is then still true, and the slow motion has to be ended here.
    if (std::exchange(isShowing, false) && !Game().IsPaused) Time::scale = 1;
}

void AbilityRadial::OnInputActionLayerChanged(ActionLayer layer) {
    if (layer != ActionLayer::BASE) HideRadial();
}

// Opened by a finger, it would wait for ever for the end of a press that the keyboard never began.
void AbilityRadial::OnInputChanged() {
    if (!Input().IsUsingTouchInput() && !IsToggled() && !showRadialAction->IsHeld()) HideRadial();
    if (isShowing) ShowControls();
}

// A pointer that pressed the button needs its way to the wheel.
void AbilityRadial::OnShowPressBegin() {
    // Decided when the press begins and remembered, so that its end is judged by the same mode
    // even if the device or the setting changes in between.
    staysOpen = IsTouchPlay() || IsToggled() || showRadialAction->IsForcePressed();
    staysOpen ? ToggleRadial() : ShowRadial();
}
void AbilityRadial::OnShowPressEnd() {
    if (!staysOpen) HideRadial();
}

void AbilityRadial::ShowRadial() {
    CustomDebug::EditorLog("[AbilityRadial] ShowRadial()");
    Events().ToggleRadialMenuShowing(true);
    container->object->SetActive(true);
    isShowing = true;
    Time::scale = slowMotion;
    // An earlier opening may still be growing the wheel, and would work against the new start from
    // zero.
    scaleTween.Kill();
    container->SetLocalScale({0, 0, 1});
    // Unscaled, because time already runs at 0.3: the 0.35 seconds would otherwise last about
    // 1.17.
    scaleTween = TweenScale(*container, {1, 1, 1}, openingSeconds).Ease(Easing::OUT_EXPONENTIAL).Unscaled();
    scaleTween.OnCompleted(this, &AbilityRadial::OnOpened);
    // Half the width of the cooldown image, brought to screen pixels: a width of 200 at a scale of
    // 1.5 gives 150. Worked out at each opening, so a changed scale is taken into account.
    mouseDeadzoneSize = cooldownRadialFill->Rectangle().Width() / 2 * Game().ScaleFactor();
    if (!Input().IsUsingController()) {
        Cursor::turnsView = false;
        if (Devices::IsMouseInUse()) Devices::PlacePointer(Vector2(container->Position())); // nothing is pointed at yet
    }
    ShowLights(MurkwellChromaAnimation::ABILITY_SELECT);
    Sound(openSFX);
    // Draws the current wedge afresh, as cooldown and equipment may have changed since the menu
    // was last open.
    ChangeCurrentIndex(currentIndex);
}

void AbilityRadial::OnOpened() {
    ShowControls();
    // Clicks count only once the wheel has its full size. HideRadial removes the handler, so
    // reopening doesn't add a second one.
    closeAbilityRadialButton->OnClick.Add(this, &AbilityRadial::HideRadial);
}

// A controller can't reach the button.
void AbilityRadial::ShowControls() {
    const bool hasStick = Input().IsUsingController();
    closeAbilityRadialButton->object->SetActive(!hasStick);
    stickHint->SetActive(hasStick);
}

void AbilityRadial::HideRadial() {
    // Release, layer change, device change and disabling can all lead here, so a call with the
    // menu closed must do nothing: no sound, no event, no change of time.
    if (!Game().UI || !Screens().IsShowingRadialMenu) return;
    Input().RefreshCursorLockState();
    container->object->SetActive(false);
    isShowing = false;
    // While the game is paused the time scale is left alone, so that closing the menu doesn't set
    // the game going again.
    if (!Game().IsPaused) Time::scale = 1;
    Sound(closeSFX);
    ShowLights(MurkwellChromaAnimation::SAILING);
    Events().ToggleRadialMenuShowing(false);
    for (const auto& control : {closeAbilityRadialButton->object, stickHint}) control->SetActive(false);
    closeAbilityRadialButton->OnClick.Remove(this, &AbilityRadial::HideRadial);
    scaleTween.Kill();
}

void AbilityRadial::OnFrame() {
    if (!Screens().IsShowingRadialMenu) return;
    float angle = 0;
    // Pointing at the middle keeps the last wedge, and staying on one wedge neither repeats the
    // sound nor selects again.
    if (!FindPointedAngle(angle) || IndexAt(angle) == currentIndex) return;
    Sound(selectSFX);
    ChangeCurrentIndex(IndexAt(angle));
}

// By a stick, the mouse or a finger on the wheel.
bool AbilityRadial::FindPointedAngle(float& degrees) const {
    const Vector2 push = Input().Controls->RadialSelect->Value();
    // A push beyond the dead zone comes before any pointer. On a controller a weaker push ends the
    // search, so a resting mouse can't select anything.
    const bool isPushed = glm::length(push) >= controllerDeadzoneMagnitude;
    if (!isPushed && Input().IsUsingController()) return false;
    const Vector2 way = isPushed ? push : WayToPointer();
    if (!isPushed && !IsPointingAt(glm::length(way))) return false;
    degrees = ClockwiseFromTop(way);
    return true;
}

// Another finger may hold the helm meanwhile.
Vector2 AbilityRadial::WayToPointer() const {
    const Vector2 middle(container->Position());
    // The first touch that lies on the wheel counts; if there is none, the pointer position is
    // used.
    for (const Touch& touch : Devices::Touches()) {
        if (IsPointingAt(glm::distance(touch.position, middle))) return touch.position - middle;
    }
    return Devices::PointerPosition() - middle;
}

bool AbilityRadial::IsPointingAt(float distance) const {
    // The tiny minimum rules out a distance of zero even without a dead zone, since a zero vector
    // has no direction and would come out as the top wedge.
    if (distance < std::max(mouseDeadzoneSize, 1e-5f)) return false;
    // Without on-screen controls only the direction matters, however far from the wheel the
    // pointer is. With them, a touch within the outer edge is needed.
    if (!OnScreenControlManager::IsInUse()) return true;
    return !Devices::Touches().empty() && distance < container->Width() / 2 * Game().ScaleFactor();
}

AbilityRadialWedge& AbilityRadial::WedgeAt(int index) const {
    return *abilityWedges.at(static_cast<std::size_t>(index));
}

int AbilityRadial::IndexAt(float degrees) const {
    // Wedges are centred on multiples of their width. With ten of them, 80 degrees goes to 72 and
    // index 2, while 350 goes to 360 and index 10, which the remainder turns into 0. With eleven
    // the step is rounded to 33, but the division uses the exact width.
    const int rounded = MathUtil::RoundToStep(RoundHalfToEven(degrees), RoundHalfToEven(wedgeWidthHelper));
    return RoundHalfToEven(static_cast<float>(rounded) / wedgeWidthHelper) % numAbilitiesEnabled;
}

void AbilityRadial::ChangeCurrentIndex(int newIndex) {
    CustomDebug::EditorLog("[AbilityRadial] ChangeCurrentIndex(" + std::to_string(newIndex) + ")");
    currentIndex = newIndex % numAbilitiesEnabled;
    const auto& ability = WedgeAt(currentIndex).AbilityData;
    Abilities().GetIsAbilityUnlocked(ability) ? ShowDetails(ability) : ShowUnknown();
    // Cleared before the new one is set: on reopening both indices are the same, and the other
    // order would leave the wedge without its highlight.
    WedgeAt(prevIndex).SetHighlighted(false);
    prevIndex = currentIndex;
    WedgeAt(currentIndex).SetHighlighted(true);
    Vector3 angles = selectionWedge->transform->LocalEulerAngles();
    // The angle runs against the index, with half a wedge added. Of ten wedges, index 3 gives 36 *
    // 7.5 = 270, and index 0 gives 378, which is the same as 18.
    angles.z = wedgeWidthHelper * (static_cast<float>(numAbilitiesEnabled - currentIndex) + 0.5f);
    selectionWedge->transform->SetLocalEulerAngles(angles);
}

// Sends no selection, so the bar keeps the ability it had while a locked wedge is pointed at.
void AbilityRadial::ShowUnknown() {
    SetTexts(unknownAbilityNameKey, unknownAbilityDescriptionKey);
    ShowHindrance({});
}

void AbilityRadial::ShowDetails(const Asset<AbilityData>& ability) {
    // Texts and the unseen mark belong to the owned version, whereas selection, cooldown and
    // equipment go by the wedge's own ability.
    const auto shown = Abilities().GetOwnedVersion(ability);
    Record().SetAbilityUnseen(*shown, false);
    Events().SelectPlayerAbility(ability);
    SetTexts(shown->nameKey, shown->descriptionKey);
    const float sinceLastCast = Abilities().GetTimeSinceLastCast(ability);
    if (ability->cooldown > 0) {
        // Shows what is left of the cooldown, the reverse of the bar's icon: 0.125 of 0.5 days
        // gone by gives 0.75.
        cooldownRadialFill->SetFillAmount(std::clamp(1 - sinceLastCast / ability->cooldown, 0.0f, 1.0f));
        // A cooldown is named before missing equipment, so only one reason appears when both
        // apply.
        if (sinceLastCast <= ability->cooldown) return ShowHindrance(onCooldownKey);
    }
    if (Abilities().GetHasDependantItems(ability)) return ShowHindrance({});
    ShowHindrance(missingEquipmentKey);
    // Missing equipment fills the whole image in the warning colour set by ShowHindrance.
    cooldownRadialFill->SetFillAmount(1);
}

// An empty reason hides the text and brings back the normal colour, so it also clears what the
// previous wedge has left behind.
void AbilityRadial::ShowHindrance(const LocalisedString& reason) {
    invalidAbilityTextField->object->SetActive(!reason.IsEmpty());
    cooldownRadialFill->SetColour(reason.IsEmpty() ? goodColour : BadColour());
    if (reason.IsEmpty()) return;
    invalidAbilityLocalizedString->SetReference(reason);
    invalidAbilityTextField->SetColour(BadColour());
}

void AbilityRadial::SetTexts(const LocalisedString& title, const LocalisedString& description) {
    localizedTitleField->SetReference(title);
    localizedDescriptionField->SetReference(description);
}

void AbilityRadial::Describe(TypeBuilder<AbilityRadial>& type) {
    type.Base<Component>();
    type.Fields<&AbilityRadial::abilityBarUI, &AbilityRadial::selectionWedge, &AbilityRadial::selectionWedgeImage,
                &AbilityRadial::abilityWedges, &AbilityRadial::container, &AbilityRadial::localizedTitleField,
                &AbilityRadial::localizedDescriptionField, &AbilityRadial::radialPrompt, &AbilityRadial::radialButton,
                &AbilityRadial::unknownAbilityNameKey, &AbilityRadial::unknownAbilityDescriptionKey,
                &AbilityRadial::onCooldownKey, &AbilityRadial::missingEquipmentKey, &AbilityRadial::cooldownRadialFill,
                &AbilityRadial::invalidAbilityLocalizedString, &AbilityRadial::invalidAbilityTextField,
                &AbilityRadial::openSFX, &AbilityRadial::closeSFX, &AbilityRadial::selectSFX,
                &AbilityRadial::controllerDeadzoneMagnitude, &AbilityRadial::closeAbilityRadialButton,
                &AbilityRadial::stickHint>();
    type.Property<&AbilityRadial::isShowing>("isShowing");
    type.Property<&AbilityRadial::currentIndex>("currentIndex");
}

} // namespace murkwell
