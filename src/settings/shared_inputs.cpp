/*
 * Looks for other actions that already use a newly added input and lets the player settle the
 * clash. AskAboutSharedInput compares the action's bindings with those from before the change,
 * gathers the clashing actions and opens a dialog, and OnSharedInputAnswered carries out the
 * answer. The two share sharedBinding and sharers, and they need ownBindingsBefore, bindingsBefore
 * and changedAction to be filled in before the change.
 */
#include <algorithm>
#include <cassert>

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/localisation/localisation.h"
#include "input/murkwell_input_manager.h"
#include "settings/control_mapping_container.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/controller_focus_grabber.h"
#include "ui/dialog_manager.h"

// One input may work several actions. Where the player would use them in the same situation he is asked.
namespace murkwell {
namespace {

// Ids of the dialog's buttons. The enum is unscoped so that the values can be used as ids and
// compared with answer.id without a cast.
enum Answer { TAKE_BACK, SHARE, TAKE_AWAY };

std::string NamesOf(const std::vector<Shared<InputAction>>& actions) {
    std::string names;
    for (const auto& action : actions) {
        if (!names.empty()) names += ", ";
        names += Localisation::GetText({LanguageManager::STRING_TABLE, action->name, {}});
    }
    return names;
}

// A picture within a text, or a name.
std::string Show(const InputAction& action, const Binding& binding) {
    const auto* icon = Input().GetControlIconForAction(action, binding.Kind(), false, true);
    return icon ? "<sprite name=\"" + icon->upSpriteName + "\">" : binding.control.Label();
}

} // namespace

void ControlMappingContainer::AskAboutSharedInput(const Shared<InputAction>& action) {
    const auto& bindings = action->Bindings();
    // New means absent from the bindings the action had before. If a binding was just removed,
    // nothing is new and no question follows.
    const auto isNew = [&](const Binding& binding) {
        return std::ranges::find(ownBindingsBefore, binding) == ownBindingsBefore.end();
    };
    const auto added = std::ranges::find_if(bindings, isNew);
    if (added == bindings.end()) return;
    // Kept in members because OnSharedInputAnswered needs them once the player has chosen.
    sharedBinding = *added;
    sharers = FindSharers(*added, *action);
    if (sharers.empty()) return;

    DialogOptions question{.text = "popup.shared-input",
                           .textArguments = {Show(*action, *added), NamesOf(sharers)},
                           .buttonOptions = {{"prompt.cancel", TAKE_BACK, true, true}, {"prompt.share", SHARE, true}}};
    const auto& needed = Input().Controls->unUnbindable;
    // Taking away strips the input from all sharers at once, so a single sharer listed in
    // unUnbindable is enough to drop that choice. With two sharers, one of them listed, cancel and
    // share remain.
    const bool canTakeAway =
        std::ranges::none_of(sharers, [&](auto& sharer) { return std::ranges::find(needed, sharer) != needed.end(); });
    if (canTakeAway) question.buttonOptions.push_back({"prompt.only-here", TAKE_AWAY, true});
    // This call and the next are undone at the end of OnSharedInputAnswered, whatever the answer.
    OnPopupShown.Raise();
    ApplicationEvents::Instance->TriggerSettingsConfirmationToggled(true);
    Game().DialogManager->ShowDialog(question, {this, &ControlMappingContainer::OnSharedInputAnswered});
}

// The first group that has the action wins, so order matters if two groups could claim it. Some
// group must have it.
const ControlGroup& ControlMappingContainer::GroupOf(const InputAction& action) const {
    const auto group = std::ranges::find_if(groups, [&](const ControlGroup& one) { return one.Has(action); });
    assert(group != groups.end() && "one group takes all that are left");
    return *group;
}

bool ControlMappingContainer::AreUsedTogether(const InputAction& one, const InputAction& other) const {
    const ControlGroup& first = GroupOf(one);
    const ControlGroup& second = GroupOf(other);
    // GroupOf returns references into groups, not copies, so equal addresses mean the same group.
    // Across groups it is enough that either one lists the other's action as a guest.
    return &first == &second || first.HasGuest(other) || second.HasGuest(one);
}

std::vector<Shared<InputAction>> ControlMappingContainer::FindSharers(const Binding& binding,
                                                                      const InputAction& action) const {
    std::vector<Shared<InputAction>> found;
    for (const auto& entry : controlEntries) {
        const auto& other = entry->PlayerAction;
        // The action itself is left out, since it naturally has the binding it was just given.
        const bool isBeside = other.Get() != &action && AreUsedTogether(*other, action);
        if (isBeside && std::ranges::find(other->Bindings(), binding) != other->Bindings().end()) {
            found.push_back(other);
        }
    }
    return found;
}

void ControlMappingContainer::OnSharedInputAnswered(const DialogButtonOptions& answer) {
    if (answer.id == TAKE_BACK) {
        // Loads back all bindings from before the change, not just the one that was added.
        Input().Controls->LoadBindings(bindingsBefore);
        TellOfChange({changedAction});
    }
    if (answer.id == TAKE_AWAY) {
        // The changed action isn't among the sharers and keeps the input. SHARE matches neither
        // branch, so the bindings stay as they are.
        for (const auto& sharer : sharers) sharer->RemoveBinding(*sharedBinding);
        TellOfChange(sharers);
    }
    OnPopupDismissed.Raise();
    ApplicationEvents::Instance->TriggerSettingsConfirmationToggled(false);
    // Gives the controller a selection again after the dialog.
    controllerFocusGrabber->SelectSelectable();
}

} // namespace murkwell
