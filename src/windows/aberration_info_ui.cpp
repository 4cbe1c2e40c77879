/*
 * Fills a small picture from a fish's data: the count of catches in the save decides its tint and
 * whether a question mark is shown with it, and isAberration decides how the question mark looks.
 */
#include "windows/aberration_info_ui.h"

#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void AberrationInfoUI::SetData(const FishItemData& aberrationFishItemData) {
    // One catch is enough to count as identified.
    const bool isCaught = Record().GetCaughtCountById(aberrationFishItemData.id) > 0;
    const bool isAberration = aberrationFishItemData.isAberration;
    aberrationImage->SetSprite(aberrationFishItemData.GetSprite());
    aberrationImage->SetColour(isCaught ? itemImageColorIdentified : itemImageColorUnidentified);
    questionMarkImage->object->SetActive(!isCaught);
    questionMarkImage->SetSprite(isAberration ? aberratedQuestionMarkSprite : regularQuestionMarkSprite);
    questionMarkImage->SetColour(
        ColourOf(isAberration ? MurkwellColorTypeEnum::NEUTRAL : MurkwellColorTypeEnum::NEGATIVE));
}

void AberrationInfoUI::Describe(TypeBuilder<AberrationInfoUI>& type) {
    using Me = AberrationInfoUI;
    type.Base<Component>();
    type.Fields<&Me::itemImageColorIdentified, &Me::itemImageColorUnidentified, &Me::aberrationImage,
                &Me::questionMarkImage, &Me::aberratedQuestionMarkSprite, &Me::regularQuestionMarkSprite>();
    // Registered with a name of its own, which differs from the member's in its first letter, so
    // renaming the member leaves it alone.
    type.Field<&Me::BasicButtonWrapper>("basicButtonWrapper");
}

} // namespace murkwell
