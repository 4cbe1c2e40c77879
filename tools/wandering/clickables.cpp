/*
 * Searches the scenes for what a player could press, afresh at each call. Clickables sorts click
 * handlers, grid cells and touch buttons by class and doesn't ask whether something covers them.
 * WaysOut starts from captions, goes from each to the button around it and keeps what can be
 * clicked right now; touch buttons are known there by their control instead.
 */
#include "wandering/clickables.h"

#include <algorithm>
#include <map>

#include "driving/aim.h"
#include "engine/canvas/event_system.h"
#include "engine/input/control_table.h"
#include "engine/input/touch_controls.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene.h"
#include "hold/grid_cell.h"

using namespace driving;
using namespace engine;

namespace wandering {
namespace {

// Keys of localised texts, not the words shown, so the language makes no difference. A key has to
// match whole.
constexpr std::string_view captions[] = {"prompt.back",       "prompt.leave",
                                         "prompt.cancel",     "prompt.resume",
                                         "prompt.continue",   "prompt.return-to-town",
                                         "prompt.confirm",    "prompt.skip",
                                         "menu.continue",     "menu.new",
                                         "saves.load",        "saves.new",
                                         "prompt.discard",    "prompt.place",
                                         "prompt.install",    "button.load-last-save",
                                         "destination.undock"};

constexpr Control wayBackForFingers = ControlNamed("Pad.Extra15");

} // namespace

std::vector<std::vector<Ref<SceneObject>>> Clickables() {
    // Ordered by class name, so the lists come in the same order whichever object is found first.
    // A class gets its entry together with an object, so no list is empty.
    std::map<std::string, std::vector<Ref<SceneObject>>> classes;
    for (const auto& handler : Scenes::FindAll<PointerClickHandler>()) {
        // The cast is to a reference, so it would throw std::bad_cast for a handler that is no
        // Component.
        const auto& component = dynamic_cast<const Component&>(*handler);
        if (component.IsActiveAndEnabled()) classes[component.Type().name].push_back(component.object);
    }
    for (const auto& cell : Scenes::FindAll<murkwell::GridCell>()) classes["GridCell"].push_back(cell->object);
    for (const auto& button : Scenes::FindAll<TouchButton>()) {
        if (button->IsActiveAndEnabled()) classes["TouchButton"].push_back(button->object);
    }
    std::vector<std::vector<Ref<SceneObject>>> lists;
    for (auto& [name, objects] : classes) lists.push_back(std::move(objects));
    return lists;
}

std::vector<Ref<SceneObject>> WaysOut() {
    std::vector<Ref<SceneObject>> ways;
    for (const auto& caption : Scenes::FindAll<LocalisedText>()) {
        if (std::ranges::find(captions, caption->Reference().key) == std::end(captions)) continue;
        const auto button = EventSystem::HandlerAround<PointerDownHandler>(caption->object); // some want no click
        // Two such captions inside one button put it into the list twice.
        if (button && CanBeClicked(*button)) ways.push_back(button);
    }
    for (const auto& button : Scenes::FindAll<TouchButton>()) {
        const bool leadsBack = button->target == wayBackForFingers && button->IsActiveAndEnabled();
        if (leadsBack && CanBeClicked(*button->object)) ways.push_back(button->object);
    }
    return ways;
}

} // namespace wandering
