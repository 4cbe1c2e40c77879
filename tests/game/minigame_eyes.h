/*
 * Judges from the dial alone whether a press would pay off now, without asking the minigame for
 * its inner state. SeeAChance picks the check for the kind of game; the checks compare angles,
 * sizes or distances on the dial and, save for the lanes, accept only colours whose role is in
 * wanted. The caller has to set minigame first, and may change wanted to aim at something else.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

#include "core/game_manager.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/render/material.h"
#include "fishing/minigames/harvest_minigame.h"
#include "texts/language_manager.h"

// Knows of a minigame what its dial shows.
class MinigameEyes {
public:
    engine::Ref<murkwell::HarvestMinigame> minigame;
    std::vector<murkwell::MurkwellColorTypeEnum> wanted = {murkwell::MurkwellColorTypeEnum::POSITIVE}; // to be hit

    // Whether it is time to press.
    bool SeeAChance() {
        using enum murkwell::HarvestMinigameType;
        switch (minigame->harvestMinigameType) {
            case FISHING_RADIAL:
                return IsOverArc("Float", {"Target 1", "Target 2", "Target 3", "Target 4"});
            case FISHING_PENDULUM:
                return IsOverArc("Sinker", {"Arc 1/Target", "Arc 2/Target", "Arc 3/Target"});
            case FISHING_BALL_CATCHER:
                return IsBallInZone();
            case FISHING_DIAMOND:
                return IsDiamondInWindow();
            case FISHING_SPIRAL:
                return IsBallInNotch();
            case MURKWELL_RADIAL:
                return IsOtherLaneBetter();
        }
        return false;
    }
    bool IsBallInZone() {
        return std::ranges::any_of(Dial("Balls")->Children(), [this](const auto& ball) {
            // The negative margin asks for a ball well inside the zone, not at its edge.
            return IsWanted(*ball->FindChild("Picture")) && IsWithin(*Dial("Zone"), AngleOf(*ball), -6);
        });
    }
    bool IsBallOfOtherColourNear() {
        return std::ranges::any_of(Dial("Balls")->Children(), [this](const auto& ball) {
            // The margin of 10 widens the zone, so a ball about to enter counts as near. One whose
            // picture is inactive is not wanted and therefore counts as well.
            return !IsWanted(*ball->FindChild("Picture")) && IsWithin(*Dial("Zone"), AngleOf(*ball), 10);
        });
    }

private:
    engine::Ref<engine::SceneObject> Dial(const std::string& path) {
        return minigame->object->FindChild("Dial/" + path);
    }
    // The colours are compared exactly, so a tinted or half faded one is not recognised.
    bool IsWanted(const engine::Colour& colour) {
        return std::ranges::any_of(
            wanted, [&](auto role) { return colour == murkwell::Game().LanguageManager->GetColor(role); });
    }
    bool IsWanted(const engine::SceneObject& picture) {
        return picture.IsActive() && IsWanted(picture.Get<engine::Image>()->GetColour());
    }
    // Degrees against the clock from the top.
    float AngleOf(const engine::SceneObject& object) { return object.transform->EulerAngles().z; }
    // An arc runs clockwise from its own angle, so its middle lies half its width lower. The
    // remainder folds the difference into -180 to 180: with an arc at 10 that is 20 wide, the
    // middle is 0 and 355 is just -5 away. A negative margin takes at most an eighth of the width
    // from each side, here 2.5 and not 6, so narrow arcs can still be hit.
    bool IsWithin(const engine::SceneObject& arc, float angle, float margin) {
        const float width = arc.Get<engine::Image>()->FillAmount() * 360;
        return std::abs(std::remainder(angle - (AngleOf(arc) - width / 2), 360.0f)) <
               width / 2 + std::max(margin, -width / 8);
    }

    bool IsOverArc(const std::string& pointer, const std::vector<std::string>& arcs) {
        const float angle = AngleOf(*Dial(pointer));
        return std::ranges::any_of(
            arcs, [&](const auto& arc) { return IsWanted(*Dial(arc)) && IsWithin(*Dial(arc), angle, -6); });
    }
    bool IsDiamondInWindow() {
        return std::ranges::any_of(Dial("Diamonds")->Children(), [this](const auto& diamond) {
            const float size = diamond->transform->LocalScale().x;
            // Open at both ends: a diamond of exactly 0.8 or 0.96 doesn't count.
            return IsWanted(*diamond) && size > 0.8f && size < 0.96f;
        });
    }
    // How far along the track it is can be seen from its distance to the middle.
    bool IsBallInNotch() {
        const auto ball = engine::RectTransform::Of(Dial("Track/Ball").Get());
        // 0 at a distance of 119.6 and 1 at 59.8, so a ball at 89.7 is half way along. The notches
        // in the material are given on the same scale.
        const float along = (119.6f - glm::length(ball->AnchoredPosition())) / 59.8f;
        const engine::Material& track = *Dial("Track")->Get<engine::Image>()->GetMaterial();
        for (const char* notch : {"_notch1", "_notch2", "_notch3", "_notch4", "_notch5"}) {
            const auto value = [&](const char* name) { return track.GetFloat(std::string(notch) + name); };
            const bool isThere = along > value("_start") && along < value("_end");
            // A notch of another colour doesn't end the search, as a later one may cover the same
            // spot.
            if (isThere && IsWanted(track.GetColour(std::string(notch) + "_color"))) return true;
        }
        return false;
    }
    bool IsWreckAhead(const std::string& lane) {
        return std::ranges::any_of(Dial(lane)->Children(), [this](const auto& wreck) {
            // Looks further clockwise than the other way: the middle of a wreck may lie up to 20
            // degrees clockwise of the top or 4 against it, each plus half the wreck's width.
            return wreck->IsActive() && (IsWithin(*wreck, -8, 12) || IsWithin(*wreck, 0, 2));
        });
    }
    bool IsOtherLaneBetter() {
        const bool isInner = Dial("Inner Hook")->IsActive();
        // Indexed by isInner, so the outer lane has to come first.
        const std::string lanes[] = {"Outer Lane", "Inner Lane"};
        // With wrecks in both lanes a change gains nothing, and the answer is no.
        return IsWreckAhead(lanes[isInner]) && !IsWreckAhead(lanes[!isInner]);
    }
};
