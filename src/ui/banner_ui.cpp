/*
 * Fills and plays a single banner. The public Show methods write a title and a subtitle, then hand
 * picture, scale and sound to the private Show, which marks the banner as showing and starts the
 * animator. RequestHide only begins the way out; the animation ends it by calling
 * OnHideCompleteEventFired, which clears both flags and raises OnHideComplete. Nothing is queued
 * here, so a second Show would write over the first, and callers have to look at isShowing.
 */
#include "ui/banner_ui.h"

#include "abilities/ability_data.h"
#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/localisation/localisation.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "items/item_manager.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"
#include "texts/rich_text.h"
#include "ui/interface_sound.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {
namespace {

LocalisedString Strings(const char* key, std::vector<TextArgument> arguments = {}) {
    return {LanguageManager::STRING_TABLE, key, std::move(arguments)};
}

// The name is resolved to finished text at once, since the colour tags must go around it before it
// becomes an argument of another string.
std::string Emphasised(const LocalisedString& name) {
    return Coloured(Localisation::GetText(name), MurkwellColorTypeEnum::EMPHASIS);
}

// The picture of a single cell would be too large.
float ScaleOf(const SpatialItemData& item) { return item.GetSize() == 1 ? 0.5f : 1; }

} // namespace

// The animator starts anew each time that it is switched on.
void BannerUI::OnEnabled() {
    // If the object was switched off during the way out, the restarted animator may not send its
    // closing event, so the hide is completed here and waiting listeners are not left hanging.
    // Otherwise the animator gets back the state that isShowing has kept.
    if (isHiding) return OnHideCompleteEventFired();
    animator->SetBool("showing", isShowing);
}

void BannerUI::ShowFishDiscovered(const FishItemData& fish) {
    CustomDebug::EditorLog("[BannerUI] ShowFishDiscovered(" + fish.id + ")");
    SetTitle(fish.itemNameKey);
    SetSubtitle(Strings("notification.fish-discovered.subtitle"));
    Show(fish.sprite, ScaleOf(fish), fish.isAberration ? aberrationSFX : fishSFX);
}

void BannerUI::ShowFishTrophy(const FishItemData& fish, float size) {
    CustomDebug::EditorLog("[BannerUI] ShowFishTrophy(" + fish.id + ")");
    SetTitle(Strings("notification.trophy-fish.title"));
    // This subtitle is plain text, so the localised component is switched off first; left on, it
    // could put its own string over the size. The next SetSubtitle switches it on again.
    subtitleTextLocalized->SetEnabled(false);
    subtitleText->SetText(trophyMark + Items().GetFormattedFishSizeString(size, fish));
    Show(fish.sprite, ScaleOf(fish), regularSFX);
}

void BannerUI::ShowRelic(const SpatialItemData& item) {
    CustomDebug::EditorLog("[BannerUI] ShowRelic(" + item.id + ")");
    // Only this title asks for a colour of its own; those of the other banners are neutral.
    SetTitle(Strings("notification.relic-discovered.title"), MurkwellColorTypeEnum::CRITICAL);
    SetSubtitle(Strings("notification.relic-discovered.subtitle"));
    Show(item.sprite, 1, regularSFX);
}

void BannerUI::ShowAbility(const AbilityData& ability) {
    CustomDebug::EditorLog("[BannerUI] ShowAbility(" + ability.name + ")");
    // The name arrives with its own colour tags, so it stands out within the neutral title.
    SetTitle(Strings("notification.ability-unlocked.title", {Emphasised(ability.nameKey)}));
    SetSubtitle(ability.shortDescriptionKey);
    Show(ability.icon, 1, regularSFX);
}

void BannerUI::ShowResearch(const SpatialItemData& item) {
    CustomDebug::EditorLog("[BannerUI] ShowResearch(" + item.id + ")");
    SetTitle(Strings("notification.research-complete.title"));
    SetSubtitle(Strings(item.researchIsForRecipe ? "notification.craftable-research-complete.subtitle"
                                                 : "notification.research-complete.subtitle",
                        {Emphasised(item.itemNameKey)}));
    Show(item.sprite, ScaleOf(item), researchSFX);
}

void BannerUI::ShowBook(const ResearchableItemData& book) {
    CustomDebug::EditorLog("[BannerUI] ShowBook(" + book.id + ")");
    SetTitle(Localisation::GetText(book.itemNameKey));
    SetSubtitle(Strings("notification.book-complete.subtitle"));
    Show(bookSprite, 1, bookCompleteSFX);
}

void BannerUI::ShowUpgrade(const UpgradeData& upgrade) {
    CustomDebug::EditorLog("[BannerUI] ShowUpgrade(" + upgrade.id + ")");
    // With gives the title the numbers from NumbersOf, so a hull's title can use two arguments and
    // any other just one.
    SetTitle(Localisation::GetText(upgrade.titleKey.With(NumbersOf(upgrade))));
    SetSubtitle(Strings("notification.upgrade-added.subtitle"));
    Show(PictureOf(upgrade), 1, regularSFX);
}

Asset<Sprite> BannerUI::PictureOf(const UpgradeData& upgrade) const {
    if (!dynamic_cast<const HullUpgradeData*>(&upgrade)) return regularUpgradeSprite;
    // Tier 2 has index 0. With three pictures, tier 4 takes index 2, while tier 1 gives -1 and
    // tier 5 gives 3; both are out of range, so they are logged and get the regular picture.
    const int index = upgrade.tier - 2;
    if (index >= 0 && index < static_cast<int>(hullUpgradeSprites.size())) return hullUpgradeSprites[index];
    CustomDebug::LogError("[BannerUI] There is no picture of a hull of tier " + std::to_string(upgrade.tier));
    return regularUpgradeSprite;
}

void BannerUI::SetTitle(const LocalisedString& title, MurkwellColorTypeEnum role) {
    titleText->SetColour(ColourOf(role));
    Write(titleTextLocalized, title);
}

void BannerUI::SetTitle(const std::string& title) {
    titleText->SetColour(ColourOf(MurkwellColorTypeEnum::NEUTRAL));
    // Switched off before the text is set, for the same reason as in ShowFishTrophy. It stays off
    // until the other SetTitle goes through Write.
    titleTextLocalized->SetEnabled(false);
    titleText->SetText(title);
}

// Sets the reference while the component is off, then switches it on, which also revives one that
// a plain text had left disabled.
void BannerUI::Write(const Ref<LocalisedText>& field, const LocalisedString& text) {
    field->SetEnabled(false);
    field->SetReference(text);
    field->SetEnabled(true);
}

void BannerUI::Show(const Asset<Sprite>& picture, float scale, const AssetReference<AudioClip>& sound) {
    image->SetSprite(picture);
    image->transform->SetLocalScale({scale, scale, 1});
    PlayInterfaceSound(sound);
    // Set together with the animator's flag, so the banner counts as taken from this moment, and
    // OnEnabled can restore it if the object is switched off and on.
    isShowing = true;
    animator->SetBool("showing", true);
}

void BannerUI::RequestHide() {
    // isShowing stays true during the way out, so BannersUI holds its next listing back until the
    // animation has ended.
    isHiding = true;
    animator->SetBool("showing", false);
}

void BannerUI::OnHideCompleteEventFired() {
    // Both flags are cleared before the event is raised. BannersUI answers it with ProcessListing,
    // which may show the next banner within this very call and would turn back if isShowing were
    // still true.
    isShowing = false;
    isHiding = false;
    OnHideComplete.Raise();
}

void BannerUI::Describe(TypeBuilder<BannerUI>& type) {
    type.Base<Component>();
    type.Fields<&BannerUI::regularSFX, &BannerUI::bookCompleteSFX, &BannerUI::fishSFX, &BannerUI::aberrationSFX,
                &BannerUI::researchSFX, &BannerUI::titleText, &BannerUI::subtitleText, &BannerUI::titleTextLocalized,
                &BannerUI::subtitleTextLocalized, &BannerUI::bookSprite, &BannerUI::regularUpgradeSprite,
                &BannerUI::hullUpgradeSprites, &BannerUI::image, &BannerUI::animator>();
    // The animation calls the method by this name, so the string has to match the one in its
    // event.
    type.Method<&BannerUI::OnHideCompleteEventFired>("OnHideCompleteEventFired");
}

} // namespace murkwell
