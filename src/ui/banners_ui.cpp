/*
 * Queues banners for milestones that the game's events report and shows them in order on one
 * BannerUI. The handlers pack what a banner needs into a listing; ProcessListing takes the first
 * one when the banner is free and the player is alive, places the banner and sets its time.
 * OnFrame counts that time down and asks the banner to hide, and its OnHideComplete leads back to
 * ProcessListing for the next.
 */
#include "ui/banners_ui.h"

#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "items/item_instance.h"
#include "saves/save_data.h"
#include "ui/banner_ui.h"
#include "ui/ui_controller.h"

namespace murkwell {

void BannersUI::OnEnabled() {
    auto& events = Events();
    Listen(events.OnItemSeen, &BannersUI::OnItemSeen);
    Listen(events.OnTrophyFishCaught, &BannersUI::OnTrophyFishCaught);
    Listen(events.OnResearchCompleted, &BannersUI::OnResearchCompleted);
    Listen(events.OnPlayerAbilitiesChanged, &BannersUI::OnPlayerAbilitiesChanged);
    Listen(events.OnBookReadCompleted, &BannersUI::OnBookReadCompleted);
    Listen(events.OnUpgradesChanged, &BannersUI::OnUpgradesChanged);
    Listen(bannerUI->OnHideComplete, &BannersUI::ProcessListing);
    // Listings can be left over from before the object was disabled; without this call they would
    // wait for the next event.
    ProcessListing();
}

void BannersUI::AddNewListing(BannerListing listing) {
    CustomDebug::EditorLog("[BannersUI] AddNewListing()");
    queue.push_back(std::move(listing));
    ProcessListing();
}

void BannersUI::ProcessListing() {
    CustomDebug::EditorLog("[BannersUI] ProcessListing()");
    const auto& game = Game();
    // Turning back here leaves the queue untouched, so a listing that comes while the player is
    // dead or missing is kept and tried again at the next call.
    if (queue.empty() || bannerUI->isShowing || !game.Player || !game.Player->IsAlive) return;
    const BannerListing next = std::move(queue.front());
    // Removed before it is shown, so a call that comes back here meanwhile cannot show the same
    // listing twice.
    queue.pop_front();
    FindPlace();
    // The time starts only now, so waiting in the queue costs a listing nothing of its 5 seconds.
    timeUntilHideBanner = next.holdTimeSec;
    next.show(*bannerUI);
}

// It stays there, whatever opens meanwhile.
void BannersUI::FindPlace() {
    const NewsPlace place = Screens().PlaceForNews();
    auto& rectangle = static_cast<RectTransform&>(*bannerUI->transform);
    // Both anchors are the same point, so the rectangle does not stretch with its parent, and the
    // position below is an offset from that point.
    rectangle.SetAnchors(place.anchor, place.anchor);
    rectangle.SetAnchoredPosition(place.banner);
}

void BannersUI::OnFrame() {
    if (!bannerUI->isShowing) return;
    // Unscaled time lets the banner run out even while the game is paused or slowed.
    timeUntilHideBanner -= Time::unscaledDelta;
    // The time stays below zero during the way out; isHiding keeps the request from being repeated
    // in each of those frames.
    if (timeUntilHideBanner <= 0 && !bannerUI->isHiding) bannerUI->RequestHide();
}

void BannersUI::OnItemSeen(Shared<SpatialItemInstance> item) {
    if (const auto fish = item.As<FishItemInstance>()) return OnFishSeen(*fish);
    const auto data = item->GetItemData<SpatialItemData>();
    // Items other than fish are announced only if they are relics.
    if (!data || data->itemSubtype != ItemSubtype::RELIC) return;
    AddNewListing({[data](BannerUI& banner) { banner.ShowRelic(*data); }});
}

// It is counted as caught only afterwards.
void BannersUI::OnFishSeen(const FishItemInstance& fish) {
    auto& save = Record();
    // At a count of 0 this is the first of its species and goes on; from 1 on there is nothing to
    // announce.
    if (save.GetCaughtCountById(fish.id) > 0) return;
    // Stored before the event below, so its listeners already find the new species in the save.
    save.SetLastUnseenCaughtSpecies(fish.id);
    Events().TriggerHasUnseenItemsChanged();
    const auto data = fish.GetItemData<FishItemData>();
    AddNewListing({[data](BannerUI& banner) { banner.ShowFishDiscovered(*data); }});
}

void BannersUI::OnTrophyFishCaught(Shared<FishItemInstance> fish) {
    const auto data = fish->GetItemData<FishItemData>();
    // The size is copied, because the listing may be shown much later, when the fish could have
    // changed.
    const float size = fish->size;
    AddNewListing({[data, size](BannerUI& banner) { banner.ShowFishTrophy(*data, size); }});
}

void BannersUI::OnResearchCompleted(Asset<SpatialItemData> item) {
    if (item) AddNewListing({[item](BannerUI& banner) { banner.ShowResearch(*item); }});
}

void BannersUI::OnPlayerAbilitiesChanged(Asset<AbilityData> ability) {
    if (ability) AddNewListing({[ability](BannerUI& banner) { banner.ShowAbility(*ability); }});
}

void BannersUI::OnBookReadCompleted(Shared<ResearchableItemInstance> book) {
    const auto data = book->GetItemData<ResearchableItemData>();
    AddNewListing({[data](BannerUI& banner) { banner.ShowBook(*data); }});
}

void BannersUI::OnUpgradesChanged(Asset<UpgradeData> upgrade) {
    // An event without an upgrade is passed over here, as the function dereferences it later, when
    // its turn comes.
    if (upgrade) AddNewListing({[upgrade](BannerUI& banner) { banner.ShowUpgrade(*upgrade); }});
}

void BannersUI::Describe(TypeBuilder<BannersUI>& type) {
    type.Base<Component>();
    type.Fields<&BannersUI::bannerUI>();
}

} // namespace murkwell
