/*
 * Builds one button for each stamp sprite and keeps one of them chosen, by click or by the two
 * browse actions. OnCreated makes the stamps and actions once; OnEnabled and OnDisabled then only
 * colour the stamps and add or remove the actions. Clicking and browsing both set
 * CurrentStampIndex and go through DoSelectStamp, which brings scale and selection in line with
 * it.
 */
#include "windows/map_stamp_container.h"

#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/async/waits.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/selectable.h"
#include "engine/reflection/type_builder.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "ui/basic_button_wrapper.h"
#include "windows/map_stamp_config.h"

namespace murkwell {
namespace {

constexpr float chosenScale = 1.3f; // it stays chosen when a click elsewhere takes the selection away

}

void MapStampContainer::OnCreated() {
    for (int index = 0; index < static_cast<int>(config->stampSprites.size()); ++index) AddStamp(index);
    const auto& controls = *Input().Controls;
    prevActionPress =
        MakeBrowseAction("Tab Left", controls.TabLeft, &MapStampContainer::OnPrevStampPressed, prevControlPrompt);
    nextActionPress =
        MakeBrowseAction("Tab Right", controls.TabRight, &MapStampContainer::OnNextStampPressed, nextControlPrompt);
}

// Stamps are added in the order of the sprites, so a stamp's place in the list is its type. The
// click handler keeps its own copy of the index for that reason.
void MapStampContainer::AddStamp(int index) {
    const auto stamp = Instantiate(mapStampTemplate, stampContainer);
    stamp->GetInChildren<Image>(true)->SetSprite(config->LookOf(index).sprite);
    stamp->GetInChildren<BasicButtonWrapper>(true)->OnPointerDownAction.Add(this,
                                                                            [this, index] { OnStampClicked(index); });
    stamps.push_back(stamp);
}

Shared<MurkwellPlayerActionPress> MapStampContainer::MakeBrowseAction(const char* prompt,
                                                                      const Shared<InputAction>& control,
                                                                      void (MapStampContainer::*pressed)(),
                                                                      const Ref<ControlPromptIcon>& icon) {
    // The caller has to keep the returned action, since OnEnabled and OnDisabled need the same one
    // to add and remove it.
    const auto action = MakeShared<MurkwellPlayerActionPress>(prompt, control);
    action->evaluateWhenPaused = true;
    action->OnPressComplete.Add(this, pressed);
    icon->Init(action);
    return action;
}

void MapStampContainer::OnEnabled() {
    // Colours are set at each enabling and not in AddStamp, so that a reopened container takes
    // them afresh from the config.
    for (int index = 0; index < static_cast<int>(stamps.size()); ++index) {
        stamps[index]->GetInChildren<Image>(true)->SetColour(config->LookOf(index).colour);
    }
    // Selecting waits for the end of the frame, so that another container that is disabled in this
    // frame, and clears the selection, can't undo it.
    StartRoutine(SelectAfterFrame());
    Input().AddActionListener({prevActionPress, nextActionPress}, ActionLayer::POPUP_WINDOW);
}

void MapStampContainer::OnDisabled() {
    EventSystem::Select({});
    // The layer has to be the one that OnEnabled used. CurrentStampIndex is kept, so the same
    // stamp is chosen at the next opening.
    Input().RemoveActionListener({prevActionPress, nextActionPress}, ActionLayer::POPUP_WINDOW);
}

Routine MapStampContainer::SelectAfterFrame() {
    co_await EndOfFrame();
    DoSelectStamp();
}

void MapStampContainer::OnPrevStampPressed() {
    CustomDebug::EditorLog("[MapStampContainer] OnPrevStampPressed()");
    const int count = static_cast<int>(stamps.size());
    // Adding count first keeps the sum from going below zero: with 5 stamps, index 0 gives (0 + 5
    // - 1) % 5 = 4, the last one.
    CurrentStampIndex = (CurrentStampIndex + count - 1) % count;
    DoSelectStamp();
}

void MapStampContainer::OnNextStampPressed() {
    CustomDebug::EditorLog("[MapStampContainer] OnNextStampPressed()");
    CurrentStampIndex = (CurrentStampIndex + 1) % static_cast<int>(stamps.size());
    DoSelectStamp();
}

void MapStampContainer::OnStampClicked(int index) {
    CustomDebug::EditorLog("[MapStampContainer] OnStampClicked(" + std::to_string(index) + ")");
    CurrentStampIndex = index;
    DoSelectStamp();
    // Only a click raises this; browsing changes the choice without telling listeners.
    StampClickedAction.Raise();
}

void MapStampContainer::DoSelectStamp() {
    CustomDebug::EditorLog("[MapStampContainer] DoSelectStamp() currentStampIndex: " +
                           std::to_string(CurrentStampIndex));
    const auto& chosen = stamps.at(CurrentStampIndex);
    // Every stamp gets its scale anew, so the one chosen before needn't be remembered.
    for (const auto& stamp : stamps) stamp->transform->SetLocalScale(Vector3(stamp == chosen ? chosenScale : 1));
    chosen->GetInChildren<Selectable>(true)->Select();
}

void MapStampContainer::Describe(TypeBuilder<MapStampContainer>& type) {
    using Container = MapStampContainer;
    type.Base<Component>();
    type.Fields<&Container::stampContainer, &Container::mapStampTemplate, &Container::config,
                &Container::prevControlPrompt, &Container::nextControlPrompt>();
    type.Property<&Container::CurrentStampIndex>("CurrentStampIndex");
}

} // namespace murkwell
