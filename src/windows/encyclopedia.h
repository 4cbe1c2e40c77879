#pragma once

#include "engine/input/control.h"
#include "windows/fish_catalogue.h"

namespace murkwell {

// An open book with two pages.
class Encyclopedia final : public FishCatalogue {
public:
    static void Describe(TypeBuilder<Encyclopedia>& type);

private:
    std::vector<Ref<EncyclopediaPage>> Pages() const override { return {leftPage, rightPage}; }
    float ZoneButtonPitch() const override { return 55; }
    void Trace(const std::string& message) const override;

    Ref<EncyclopediaPage> rightPage;
};

// One page, large enough for small screens, with buttons for fingers.
class MobileEncyclopedia final : public FishCatalogue {
public:
    static void Describe(TypeBuilder<MobileEncyclopedia>& type);

private:
    float ZoneButtonPitch() const override { return zoneButtonHeight + zoneButtonSpacing; }
    void Trace(const std::string& message) const override;
    void ShowWays(bool back, bool ahead) override;
    void OnCreated() override;
    void ShowPrompts(); // to whoever has keys or buttons

    Ref<BasicButtonWrapper> prevPageTouchButton;
    Ref<BasicButtonWrapper> nextPageTouchButton;
    Ref<SceneObject> prevPageTouchGroup;
    Ref<SceneObject> nextPageTouchGroup;
    float zoneButtonHeight = 50;
    float zoneButtonSpacing = 5;
};

} // namespace murkwell
