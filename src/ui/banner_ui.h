/*
 * Presents one milestone at a time and reports when it has gone. The owner calls a Show method,
 * later RequestHide, and waits for OnHideComplete before the next one. The two flags carry the
 * state between those calls and the animation.
 */
#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_clip.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "ui/ui_enums.h"

namespace murkwell {

class AbilityData;
class FishItemData;
class ResearchableItemData;
class SpatialItemData;
class UpgradeData;

// The large announcement of a milestone, with a picture and two lines. Its animator shows and hides it.
class BannerUI final : public Component {
public:
    AssetReference<AudioClip> regularSFX, bookCompleteSFX, fishSFX, aberrationSFX, researchSFX;
    Ref<Text> titleText;
    Ref<Text> subtitleText;
    // Switched off whenever titleText gets finished text, and on again with the next string
    // reference.
    Ref<LocalisedText> titleTextLocalized;
    Ref<LocalisedText> subtitleTextLocalized;
    Asset<Sprite> bookSprite;
    Asset<Sprite> regularUpgradeSprite;
    // Ordered by tier without gaps, because the index is worked out from the tier; a tier beyond
    // the end falls back to regularUpgradeSprite.
    std::vector<Asset<Sprite>> hullUpgradeSprites; // from tier 2 on
    Ref<Image> image;
    Ref<Animator> animator;

    bool isShowing = false; // until it has gone
    // True from RequestHide to the end of the animation, while isShowing is still true as well.
    bool isHiding = false;
    // Raised with both flags already cleared, so a listener may show another banner straight away.
    Event<> OnHideComplete;

    void ShowFishDiscovered(const FishItemData& fish);
    void ShowFishTrophy(const FishItemData& fish, float size);
    void ShowRelic(const SpatialItemData& item);
    void ShowAbility(const AbilityData& ability);
    void ShowResearch(const SpatialItemData& item);
    void ShowBook(const ResearchableItemData& book);
    void ShowUpgrade(const UpgradeData& upgrade);
    void RequestHide();
    void OnHideCompleteEventFired(); // from the animation

    static void Describe(TypeBuilder<BannerUI>& type);

private:
    void OnEnabled() override;

    void SetTitle(const LocalisedString& title, MurkwellColorTypeEnum role = MurkwellColorTypeEnum::NEUTRAL);
    // For text that is already resolved, such as a title with its numbers filled in.
    void SetTitle(const std::string& title);
    void SetSubtitle(const LocalisedString& subtitle) { Write(subtitleTextLocalized, subtitle); }
    void Write(const Ref<LocalisedText>& field, const LocalisedString& text);
    Asset<Sprite> PictureOf(const UpgradeData& upgrade) const;
    void Show(const Asset<Sprite>& picture, float scale, const AssetReference<AudioClip>& sound);
};

} // namespace murkwell
