/*
 * Runs the fish catalogue: it filters the species by kind, finds the opening to show and fills the
 * pages, tabs and counters. Input handlers change only the filter or currentIndex and then call
 * RefreshUI, which brings the index into range and redraws everything from it. For that reason the
 * searches may leave -1 in currentIndex when they find nothing. OnCreated completes the lists of
 * zones and kinds before anything uses them; OnEnabled connects the buttons and OnDisabled undoes
 * this. The layout opened last is shared by all catalogues, so that another layout can go on from
 * its place and filter.
 */
#include "windows/fish_catalogue.h"

#include <algorithm>
#include <utility>

#include "core/enum_helper.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/async/waits.h"
#include "engine/canvas/button.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/event_system.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "saves/save_data.h"
#include "ui/basic_button_wrapper.h"
#include "ui/harvestable_type_tag_ui.h"
#include "ui/interface_sound.h"
#include "windows/encyclopedia_page.h"

namespace murkwell {
namespace {

constexpr float fishSlideSeconds = 0.35f;
constexpr float secondsBetweenSlides = 0.1f;

// The place of the first one that matches, or -1.
template <class List, class Matches>
int FirstWhere(const List& list, Matches matches) {
    // The search stops at the first match, so the order of the list decides which of several
    // matches counts.
    const auto found = std::ranges::find_if(list, matches);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

template <class List, class Value>
int IndexOf(const List& list, const Value& value) {
    return FirstWhere(list, [&](const auto& one) { return one == value; });
}

// The cast is unchecked, so each tab and filter button must sit on a RectTransform.
RectTransform& RectangleOf(const BasicButtonWrapper& button) { return static_cast<RectTransform&>(*button.transform); }

} // namespace

void FishCatalogue::OnCreated() {
    currentFishList = allFish;
    const auto& controls = *Input().Controls;
    prevPageAction = MakePageAction("prompt.tab-left", controls.TabLeft, prevPageControlPromptIcon,
                                    &FishCatalogue::OnPrevPageActionPressed);
    nextPageAction = MakePageAction("prompt.tab-right", controls.TabRight, nextPageControlPromptIcon,
                                    &FishCatalogue::OnNextPageActionPressed);
    for (const auto& page : Pages()) page->PageLinkRequest.Add(this, &FishCatalogue::OnPageLinkRequested);
    // The expansion comes before the next two steps. The tags look up their kind by place in
    // harvestTypes, and the filter starts as a copy of that list. A kind added after the copy
    // would make the sizes differ, and IsFiltered() would report a filter nobody chose.
    AddFirstExpansion();
    for (std::size_t k = 0; k < harvestTypeTags.size(); ++k) harvestTypeTags[k]->Init(harvestTypes.at(k), false);
    ResetHarvestableTypesFilter();
}

Shared<MurkwellPlayerActionPress> FishCatalogue::MakePageAction(const char* prompt, const Shared<InputAction>& control,
                                                                const Ref<ControlPromptIcon>& icon,
                                                                void (FishCatalogue::*pressed)()) {
    auto action = MakeShared<MurkwellPlayerActionPress>(prompt, control);
    // The pages can be turned while the game is paused.
    action->evaluateWhenPaused = true;
    action->OnPressComplete.Add(this, pressed);
    icon->Init(action, control);
    return action;
}

void FishCatalogue::AddFirstExpansion() {
    iceHarvestTypeButton->object->SetActive(true);
    harvestTypes.push_back(HarvestableType::ICE);
    harvestTypeButtons.push_back(iceHarvestTypeButton);
    harvestTypeTags.push_back(iceHarvestTypeTag);
    dlc1ZoneButton->object->SetActive(true);
    zones.push_back(ZoneEnum::LORNMERE);
    // The new tab goes in front of the last two, those of hidden fish and aberrations, so the list
    // must already hold both. Its place then matches that of LORNMERE at the end of zones: six
    // zones at 0 to 5 become seven, and the new one is 6.
    zoneButtons.insert(zoneButtons.end() - 2, dlc1ZoneButton);
    SetZoneButtonPositions();
    // These three numbers move together with the insertion: the last zone's tab goes from 5 to 6,
    // hidden fish from 6 to 7 and aberrations from 7 to 8. FirstFishBehind would read the wrong
    // tab if one of them stayed behind.
    ++numZoneButtons;
    ++exoticTabIndex;
    ++aberrationTabIndex;
}

void FishCatalogue::SetZoneButtonPositions() {
    for (std::size_t k = 0; k < zoneButtons.size(); ++k) {
        RectTransform& tab = RectangleOf(*zoneButtons[k]);
        // Tabs hang downwards from the first at height 0, so with a pitch of 40 the tab at place 3
        // lies at -120. The horizontal position is kept, as SlideIn animates that.
        tab.SetAnchoredPosition({tab.AnchoredPosition().x, -ZoneButtonPitch() * static_cast<float>(k)});
    }
}

void FishCatalogue::OnEnabled() {
    // On the very first opening there is nothing to go on from. Later this may be the same
    // catalogue, which then copies its own state.
    if (const auto last = std::exchange(lastOpened, this)) GoOnFrom(*last);
    for (int k = 0; k < static_cast<int>(zoneButtons.size()); ++k) {
        // The place is captured by value, because the handler runs long after the loop has ended.
        zoneButtons[k]->OnSubmitAction.Add(this, [this, k] { OnZoneButtonClicked(k); });
        SlideIn(*zoneButtons[k], -1, k);
    }
    for (int k = 0; k < static_cast<int>(harvestTypeButtons.size()); ++k) {
        const HarvestableType type = harvestTypes.at(k);
        harvestTypeButtons[k]->OnSubmitAction.Add(this, [this, type] { OnHarvestTypeButtonClicked(type); });
        SlideIn(*harvestTypeButtons[k], 1, k);
    }
    const std::string discovered = Record().LastUnseenCaughtSpecies();
    // A discovered fish might be of a kind that is filtered out. Without a filter the current list
    // equals allFish, so the place found in allFish below is also right for the current list.
    if (!discovered.empty()) ResetHarvestableTypesFilter();
    // This sets currentIndex itself, to keep the fish shown before, so the jump to a discovered
    // fish has to follow it.
    FilterFishList();
    if (!discovered.empty()) {
        currentIndex = FirstWhere(allFish, [&](const auto& fish) { return fish->id == discovered; });
    }
    RefreshUI();
}

void FishCatalogue::GoOnFrom(const FishCatalogue& other) {
    currentFishList = other.currentFishList;
    currentIndex = other.currentIndex;
    filteredTypes = other.filteredTypes;
    RefreshHarvestTypeButtons();
}

// From behind the book.
void FishCatalogue::SlideIn(const BasicButtonWrapper& button, float direction, int place) {
    RectTransform& rectangle = RectangleOf(button);
    // The buttons come one after another: the one at place 2 waits 0.2 seconds and arrives after
    // 0.55. Zone tabs pass -1 and start one width to the left, filter buttons pass 1 and start to
    // the right.
    slides.push_back(TweenAnchoredX(rectangle, 0, fishSlideSeconds)
                         .From(direction * rectangle.Width())
                         .Delay(static_cast<float>(place) * secondsBetweenSlides)
                         .Ease(Easing::OUT_EXPONENTIAL)
                         .Unscaled());
}

void FishCatalogue::OnDisabled() {
    Input().RemoveActionListener({prevPageAction, nextPageAction}, ActionLayer::POPUP_WINDOW);
    for (const auto& buttons : {zoneButtons, harvestTypeButtons}) {
        for (const auto& button : buttons) {
            // OnEnabled adds new lambdas at each opening, which can't be named for removal one by
            // one. Clearing the whole event keeps a click from being handled twice after the next
            // opening, but it also drops handlers added elsewhere.
            if (button) button->OnSubmitAction.Clear();
        }
    }
    for (Tween& slide : slides) slide.Kill();
    slides.clear();
}

void FishCatalogue::ResetHarvestableTypesFilter() {
    filteredTypes = harvestTypes;
    RefreshHarvestTypeButtons();
}

bool FishCatalogue::IsWanted(HarvestableType type) const { return IndexOf(filteredTypes, type) >= 0; }

void FishCatalogue::RefreshHarvestTypeButtons() {
    for (std::size_t k = 0; k < harvestTypeButtons.size(); ++k) {
        Button& button = *harvestTypeButtons[k]->button;
        button.colours = IsWanted(harvestTypes.at(k)) ? harvestTypeActiveColorBlock : harvestTypeInactiveColorBlock;
        button.RefreshState();
    }
    // Clicks append kinds in the order they were chosen. Sorting changes neither the size nor the
    // contents, so IsFiltered() and IsWanted() give the same answers.
    std::ranges::sort(filteredTypes);
    std::string names;
    for (const HarvestableType type : filteredTypes) names += NameOf(type) + ", ";
    Trace("[Encyclopedia] OnHarvestTypeFilterUpdated() " + names);
}

// The first choice lists this kind alone, further ones add kinds or take them away.
void FishCatalogue::OnHarvestTypeButtonClicked(HarvestableType htype) {
    Trace("[Encyclopedia] OnHarvestTypeButtonClicked(" + NameOf(htype) + ")");
    if (!IsFiltered()) filteredTypes.clear();
    // Erasing nothing means that the kind wasn't chosen yet, so it is added. From no filter, CRAB
    // gives CRAB alone, ICE then gives both, CRAB again leaves ICE, and ICE again empties the
    // choice, which brings back all kinds. Choosing every kind one by one also ends the filter, as
    // the sizes are equal again.
    if (std::erase(filteredTypes, htype) == 0) filteredTypes.push_back(htype);
    filteredTypes.empty() ? ResetHarvestableTypesFilter() : RefreshHarvestTypeButtons();
    FilterFishList();
    RefreshUI();
}

void FishCatalogue::FilterFishList() {
    Trace("[Encyclopedia] FilterFishList()");
    const bool isShowingFish = currentIndex >= 0 && currentIndex < FishCount();
    // The fish is remembered by itself, since its place is worthless once the list is rebuilt. If
    // the new filter leaves it out, the index becomes -1 and RefreshUI shows the first opening.
    const auto shown = isShowingFish ? currentFishList[currentIndex] : Asset<FishItemData>();
    currentFishList.clear();
    std::string ids;
    for (const auto& fish : allFish) {
        if (IsFiltered() && !IsWanted(fish->harvestableType)) continue;
        currentFishList.push_back(fish);
        ids += fish->id + ", ";
    }
    currentIndex = IndexOf(currentFishList, shown);
    Trace("[Encyclopedia] FilterFishList() " + ids);
}

void FishCatalogue::OnZoneButtonClicked(int i) {
    Trace("[Encyclopedia] OnZoneButtonClicked(" + std::to_string(i) + ")");
    // A tab with no listed fish yields -1, which leads to the first opening.
    currentIndex = FirstFishBehind(i);
    RefreshUI();
}

int FishCatalogue::FirstFishBehind(int tab) const {
    return FirstWhere(currentFishList, [&](const auto& fish) {
        // Only tabs up to numZoneButtons have an entry in zones, and at() would throw for the two
        // behind them.
        if (tab <= numZoneButtons) return EnumHelper::Contains(fish->zonesFoundIn, zones.at(tab));
        return tab == exoticTabIndex ? fish->locationHiddenUntilCaught : fish->isAberration;
    });
}

void FishCatalogue::OnPageLinkRequested(Asset<FishItemData> fishItemData) {
    currentIndex = IndexOf(currentFishList, fishItemData);
    RefreshUI();
    StartRoutine(SelectFirstZoneButton());
}

void FishCatalogue::Turn(int direction) {
    Trace(direction < 0 ? "[Encyclopedia] OnPrevPageActionPressed()" : "[Encyclopedia] OnNextPageActionPressed()");
    // Steps by whole openings. With two pages and five fish, 2 leads on to 4, while 6 is past the
    // end and nothing happens.
    const int target = currentIndex + direction * PagesAtOnce();
    if (target < 0 || target >= FishCount()) return;
    currentIndex = target;
    StartRoutine(SelectFirstZoneButton());
    RefreshUI();
    if (!turnSFX.empty()) PlayInterfaceSound(Random::Pick(turnSFX));
}

// What a controller had selected may be gone with the page.
Routine FishCatalogue::SelectFirstZoneButton() {
    if (!Input().IsUsingController()) co_return;
    // Turn starts this routine before it refreshes the pages. The wait puts the selection after
    // that refresh.
    co_await EndOfFrame();
    EventSystem::Select(zoneButtons.front()->object);
    zoneButtons.front()->ManualOnSelect();
}

void FishCatalogue::RefreshUI() {
    Trace("[Encyclopedia] RefreshUI() currentIndex is " + std::to_string(currentIndex));
    // Each refresh overwrites the record, so OnEnabled has to read it before it gets here.
    Record().SetLastUnseenCaughtSpecies("");
    Events().TriggerHasUnseenItemsChanged();
    // The inner max keeps the upper bound at 0 for an empty list, since clamp needs bounds in
    // order.
    currentIndex = std::clamp(currentIndex, 0, std::max(FishCount() - 1, 0));
    // Goes back to the first page of the opening: with two pages, 7 becomes 6. Turn and the counts
    // rely on this multiple.
    currentIndex -= currentIndex % PagesAtOnce();
    ShowCounts();
    ShowPages();
    RefreshZoneButtonPopoutPosition();
    Input().AddActionListener({prevPageAction, nextPageAction}, ActionLayer::POPUP_WINDOW);
    ShowWays(currentIndex > 0, currentIndex + PagesAtOnce() < FishCount());
}

void FishCatalogue::ShowCounts() {
    // Rounds up, so seven fish on two pages make (7 + 1) / 2 = 4 openings.
    totalPageCount = (FishCount() + PagesAtOnce() - 1) / PagesAtOnce();
    discoveredCount = static_cast<int>(std::ranges::count_if(
        currentFishList, [](const auto& fish) { return Record().GetCaughtCountById(fish->id) > 0; }));
    // At index 6 this is 6 / 2 + 1 = 4. The minimum matters for an empty list, which reads 0 of 0
    // instead of 1 of 0.
    const int page = std::min(currentIndex / PagesAtOnce() + 1, totalPageCount);
    pageCountLocalizedText->SetArguments({page, totalPageCount});
    pageCountLocalizedText->Refresh();
    discoveryCountLocalizedText->SetArguments({discoveredCount, FishCount()});
    discoveryCountLocalizedText->Refresh();
}

void FishCatalogue::ShowPages() {
    int place = currentIndex;
    for (const auto& page : Pages()) {
        const auto fish = place < FishCount() ? currentFishList[place] : Asset<FishItemData>();
        // The number comes from allFish, so a species keeps it whatever the filter lists.
        page->RefreshUI(fish, fish ? IndexOf(allFish, fish) : -1);
        ++place;
    }
}

void FishCatalogue::ShowWays(bool back, bool ahead) {
    prevPageGroup->SetActive(back);
    nextPageGroup->SetActive(ahead);
    back ? prevPageAction->Enable() : prevPageAction->Disable(true);
    ahead ? nextPageAction->Enable() : nextPageAction->Disable(true);
}

int FishCatalogue::GetZoneButtonIndexByFishData(const FishItemData& fish) const {
    // The order decides: an aberration belongs to its own tab even if it has zones, and a hidden
    // fish is not shown under its zone.
    if (fish.isAberration) return aberrationTabIndex;
    if (fish.locationHiddenUntilCaught) return exoticTabIndex;
    return FirstWhere(zones, [&](ZoneEnum zone) { return EnumHelper::Contains(fish.zonesFoundIn, zone); });
}

void FishCatalogue::RefreshZoneButtonPopoutPosition() {
    std::vector<int> shown;
    for (int place = currentIndex; place < std::min(currentIndex + PagesAtOnce(), FishCount()); ++place) {
        // Two pages can bring out two tabs. A -1 matches no tab, so such a fish brings out none.
        shown.push_back(GetZoneButtonIndexByFishData(*currentFishList[place]));
    }
    for (int k = 0; k < static_cast<int>(zoneButtons.size()); ++k) {
        const bool isShown = IndexOf(shown, k) >= 0;
        RectangleOf(*zoneButtons[k]).SetWidth(isShown ? zoneButtonWidthSelected : zoneButtonWidthIdle);
        // Tabs that lead to no listed fish are half transparent, which changes with the filter.
        // Each tab's object needs a CanvasGroup.
        zoneButtons[k]->object->Get<CanvasGroup>()->SetAlpha(FirstFishBehind(k) < 0 ? 0.5f : 1);
    }
}

void FishCatalogue::Describe(TypeBuilder<FishCatalogue>& type) {
    using Me = FishCatalogue;
    type.Base<Component>();
    // The button lists are described here, but zones and harvestTypes are set in the class, so the
    // order of the buttons has to follow theirs.
    type.Fields<&Me::turnSFX, &Me::allFish, &Me::leftPage, &Me::pageCountLocalizedText,
                &Me::discoveryCountLocalizedText, &Me::prevPageGroup, &Me::nextPageGroup,
                &Me::prevPageControlPromptIcon, &Me::nextPageControlPromptIcon, &Me::zoneButtonWidthIdle,
                &Me::zoneButtonWidthSelected, &Me::zoneButtons, &Me::harvestTypeButtons, &Me::harvestTypeTags,
                &Me::iceHarvestTypeButton, &Me::iceHarvestTypeTag, &Me::dlc1ZoneButton,
                &Me::harvestTypeActiveColorBlock, &Me::harvestTypeInactiveColorBlock>();
    type.Property<&Me::currentIndex>("currentIndex");
    type.Property<&Me::totalPageCount>("totalPageCount");
    type.Property<&Me::discoveredCount>("discoveredCount");
    type.Method<&Me::OnPrevPageActionPressed>("OnPrevPageActionPressed");
    type.Method<&Me::OnNextPageActionPressed>("OnNextPageActionPressed");
}

} // namespace murkwell
