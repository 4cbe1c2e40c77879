/*
 * Switches objects and pictures by build, by a mark in the save or by a visited dialogue node. The
 * build check runs once on creation, and the marks are read whenever the component is enabled.
 * Only the dialogue toggle also listens for an event, so it alone reacts to a change while it
 * stays enabled.
 */
#include "places/switches.h"

#include "core/enum_helper.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/canvas/image.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {
namespace {

bool IsMarked(const std::string& key) { return Record().GetBoolVariable(key, false); }

} // namespace

void SKUSpecificDisabler::OnCreated() {
    // Both sets have to match, and the platform and build compared against are fixed here. The
    // builds are flags: STAGE alone is 2 and lacks PROD's bit 1, while ALL is -1 and has each bit
    // set.
    if (EnumHelper::Contains(supportedPlatforms, Platform::ANDROID) &&
        EnumHelper::Contains(supportedBuilds, BuildEnvironment::PROD)) {
        return;
    }
    destroyIfUnavailable ? Destroy(object) : object->SetActive(false);
}

void BoolImageSwitcher::OnEnabled() { image->SetSprite(IsMarked(boolKey) ? trueSprite : falseSprite); }

void BoolObjectEnabler::OnEnabled() {
    const bool isTrue = IsMarked(boolKey);
    // Either object may be left unset, so this can also show or hide a single one.
    if (trueObject) trueObject->SetActive(isTrue);
    if (falseObject) falseObject->SetActive(!isTrue);
}

void ToggleObjectByDialogueNodeVisit::OnEnabled() {
    Listen(Events().OnNodeVisited, &ToggleObjectByDialogueNodeVisit::Refresh);
    // The event only tells of visits from now on, so earlier ones have to be looked up at once.
    Refresh();
}

void ToggleObjectByDialogueNodeVisit::Refresh() {
    const bool isVisited = Runner().GetHasVisitedNode(dialogueNode);
    for (const auto& toggled : gameObjects) {
        // Equal values switch an object on. With stateIfVisited false, objects are shown until the
        // visit and hidden after it; with true, it is the other way round.
        if (toggled) toggled->SetActive(isVisited == stateIfVisited);
    }
}

void SKUSpecificDisabler::Describe(TypeBuilder<SKUSpecificDisabler>& type) {
    type.Base<Component>();
    type.Fields<&SKUSpecificDisabler::supportedPlatforms, &SKUSpecificDisabler::supportedBuilds,
                &SKUSpecificDisabler::destroyIfUnavailable>();
}
void BoolImageSwitcher::Describe(TypeBuilder<BoolImageSwitcher>& type) {
    type.Base<Component>();
    type.Fields<&BoolImageSwitcher::image, &BoolImageSwitcher::boolKey, &BoolImageSwitcher::trueSprite,
                &BoolImageSwitcher::falseSprite>();
}
void BoolObjectEnabler::Describe(TypeBuilder<BoolObjectEnabler>& type) {
    type.Base<Component>();
    type.Fields<&BoolObjectEnabler::boolKey, &BoolObjectEnabler::trueObject, &BoolObjectEnabler::falseObject>();
}
void ToggleObjectByDialogueNodeVisit::Describe(TypeBuilder<ToggleObjectByDialogueNodeVisit>& type) {
    using Toggle = ToggleObjectByDialogueNodeVisit;
    type.Base<Component>();
    type.Fields<&Toggle::dialogueNode, &Toggle::stateIfVisited, &Toggle::gameObjects>();
}

} // namespace murkwell
