/*
 * Supplies what the two forms of the fish catalogue do differently. Both choose where their traces
 * are logged; the mobile one also turns pages by touch buttons. After its creation two things
 * steer what it shows: a change of input device switches the key prompts, and ShowWays switches
 * the touch groups by whether there is a page in that direction.
 */
#include "windows/encyclopedia.h"

#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "ui/basic_button_wrapper.h"
#include "windows/encyclopedia_page.h"

namespace murkwell {

void Encyclopedia::Trace(const std::string& message) const { CustomDebug::EditorLog(message); }

// Pages() returns leftPage as well, but that one is inherited and so not listed here.
void Encyclopedia::Describe(TypeBuilder<Encyclopedia>& type) {
    type.Base<FishCatalogue>();
    type.Fields<&Encyclopedia::rightPage>();
}

void MobileEncyclopedia::Trace(const std::string& message) const { CustomDebug::Log(message); }

void MobileEncyclopedia::OnCreated() {
    FishCatalogue::OnCreated();
    prevPageTouchButton->OnSubmitAction.Add(this, &MobileEncyclopedia::OnPrevPageActionPressed);
    nextPageTouchButton->OnSubmitAction.Add(this, &MobileEncyclopedia::OnNextPageActionPressed);
    // Called once by hand, since the subscription below only tells of later changes.
    ShowPrompts();
    Input().OnInputChanged.Add(this, &MobileEncyclopedia::ShowPrompts);
}

void MobileEncyclopedia::ShowPrompts() {
    const bool hasFingers = Input().CurrentDeviceStyle() == DeviceStyle::TOUCH;
    for (const auto& icon : {prevPageControlPromptIcon, nextPageControlPromptIcon}) {
        icon->object->SetActive(!hasFingers);
    }
}

void MobileEncyclopedia::ShowWays(bool back, bool ahead) {
    FishCatalogue::ShowWays(back, ahead);
    prevPageTouchGroup->SetActive(back);
    nextPageTouchGroup->SetActive(ahead);
}

// Height and spacing add up to the pitch of the zone buttons. Their defaults, 50 and 5, give the
// same 55 that Encyclopedia has fixed.
void MobileEncyclopedia::Describe(TypeBuilder<MobileEncyclopedia>& type) {
    using Me = MobileEncyclopedia;
    type.Base<FishCatalogue>();
    type.Fields<&Me::prevPageTouchButton, &Me::nextPageTouchButton, &Me::prevPageTouchGroup, &Me::nextPageTouchGroup,
                &Me::zoneButtonHeight, &Me::zoneButtonSpacing>();
}

} // namespace murkwell
