/*
 * Checks what the tooltip says, when it comes and goes, and where it is placed. The fixture makes
 * a requester, fills in its fields, selects it and runs a few frames; the tests then read the
 * sections and texts of the one box that all requesters share. A requester stays selected until
 * the test deselects, disables or destroys it, so a test that asks repeatedly has to remove the
 * last one first. The placement test needs no scene and works on plain rectangles.
 */
#include "abilities/ability_data.h"
#include "engine/localisation/localisation.h"
#include "hold/grid_object.h"
#include "items/item_data.h"
#include "support/saloon.h"
#include "ui/tooltips/tooltip_placement.h"
#include "ui/tooltips/tooltip_requester.h"

using namespace murkwell;

namespace {

class Tooltip : public testing::Test {
protected:
    // Members are initialised before this body runs, so the tooltip is put on the canvas before
    // the frame.
    Tooltip() { saloon.Put("ui/kit/focus_frame"); }

    // The fields are filled before OnSelect, because the selection is what asks for the tooltip.
    // The caller gets the requester back still selected.
    template <class Requester>
    Ref<Requester> Ask(const std::function<void(Requester&)>& fill) {
        const auto thing = RectTransform::Make("Thing", saloon.canvas)->object->Add<Requester>();
        fill(*thing);
        // The tooltip attaches to the thing itself. The word template is required because the type
        // of thing depends on Requester.
        thing->overrideAttachPoint = thing->object->template Get<RectTransform>();
        thing->OnSelect({});
        saloon.engine.RunFrames(4);
        return thing;
    }
    Ref<SpatialItemTooltipRequester> AskFor(const Asset<SpatialItemData>& item, TooltipMode mode) {
        return Ask<SpatialItemTooltipRequester>([&](auto& requester) {
            requester.SpatialItemData = item;
            requester.TooltipMode = mode;
        });
    }

    // Of all sections that show, from above.
    std::string Sections() const {
        std::string names;
        for (const auto& section : box->Children()) {
            if (section->IsActive()) names += (names.empty() ? "" : ", ") + section->name;
        }
        return names;
    }
    std::string Value(const std::string& path) const { return Saloon::TextOf(box, path); }

    Saloon saloon;
    // Must stay below saloon, which it uses while the members are being initialised.
    Ref<SceneObject> box = saloon.Put("ui/tooltip")->FindChild("Box");
};

} // namespace

TEST_F(Tooltip, ThereIsOneForEveryItem) {
    // As high as the screen in the placement test below, so a box under this limit can be shown
    // whole.
    const float highest = 720;
    for (const auto& item : Items().GetAllItemsOfType<SpatialItemData>()) {
        SCOPED_TRACE(item->id);
        for (const auto mode : {TooltipMode::RESEARCH_PREVIEW, TooltipMode::MYSTERY, TooltipMode::HOVER}) {
            const auto thing = AskFor(item, mode);
            EXPECT_TRUE(box->IsActive());
            // A mystery must give away neither the name nor the description, whichever item lies
            // behind it.
            const bool isKnown = mode != TooltipMode::MYSTERY;
            EXPECT_EQ(Value("Header/Title"), isKnown ? Localisation::GetText(item->itemNameKey) : "Something strange");
            EXPECT_EQ(box->FindChild("Description")->IsActive(), isKnown);
            EXPECT_LT(RectTransform::Of(box.Get())->Height(), highest);
            // Destroyed at once, without a frame in between: the box has to close with its
            // requester before the next mode asks.
            DestroyNow(thing->object);
            EXPECT_FALSE(box->IsActive());
        }
    }
}

TEST_F(Tooltip, SaysWhatEquipmentDoes) {
    // Takes shared pointers to different kinds of items. The value is read before the requester is
    // destroyed, as the box closes with it.
    const auto preview = [&](auto item, const std::string& path) {
        const auto thing = AskFor(Asset<SpatialItemData>(item.get()), TooltipMode::RESEARCH_PREVIEW);
        const std::string value = Value(path);
        DestroyNow(thing->object);
        return value;
    };
    const auto engine = std::make_shared<EngineItemData>();
    // One decimal at most, with no zero before the point. A float holds 12.25 exactly, so it lies
    // right between 12.2 and 12.3 and has to go up.
    for (const auto& [bonus, text] : {std::pair{0.5f, "+.5 kn"}, {2.0f, "+2 kn"}, {12.25f, "+12.3 kn"}}) {
        engine->speedBonus = bonus;
        EXPECT_EQ(preview(engine, "Engine/Speed/Value"), text);
    }
    const auto pot = std::make_shared<DeployableItemData>();
    pot->itemSubtype = ItemSubtype::POT;
    pot->timeBetweenCatchRolls = 1;
    // A rate near a whole number shows as about that number, so 2.05 gives ~2; one in the middle
    // shows both neighbours, so 2.5 gives 2 - 3.
    for (const auto& [rate, text] : {std::pair{1.5f, "1 - 2"}, {2.05f, "~2"}, {2.5f, "2 - 3"}, {3.0f, "~3"}}) {
        pot->catchRate = rate;
        EXPECT_EQ(preview(pot, "Deployable/Catch/Value"), text);
    }
    const auto rod = std::make_shared<RodItemData>();
    rod->fishingSpeedModifier = 0.25f;
    // Shares are shown times 100: 0.005 becomes .5%, again without a leading zero.
    rod->aberrationBonus = 0.005f;
    EXPECT_EQ(preview(rod, "Rod/Speed/Value"), "+25%");
    EXPECT_EQ(preview(rod, "Rod/Strange/Value"), "+.5%");
    const auto ice = std::make_shared<DurableItemData>();
    ice->maxDurabilityDays = 8;
    // A preview has no wear, so it reads 100 % and the 8 days do not appear.
    ice->displayDurabilityAsPercentage = true;
    EXPECT_EQ(preview(ice, "Durability/Days/Value"), "100 %");
}

TEST_F(Tooltip, LeavesWithWhatAskedForIt) {
    const auto text = [](TextTooltipRequester& requester) {
        requester.localizedTitleKey = {"Strings", "tooltip.cost", {}};
        requester.localizedDescriptionKey = {"Strings", "tooltip.cost", {}};
    };
    // The two are made from left to right, so the second asks last and the tooltip is its own.
    // Switching off the first must therefore leave the box open.
    const auto first = Ask<TextTooltipRequester>(text), second = Ask<TextTooltipRequester>(text);
    first->object->SetActive(false);
    EXPECT_EQ(Sections(), "Plain Header, Description");
    Input().SetActiveActionLayer(ActionLayer::POPUP_WINDOW);
    second->object->SetActive(false);
    EXPECT_TRUE(box->IsActive()) << "what lies under a popup keeps its tooltip";
    // A forced deselection closes the box even while the popup's layer is active, where switching
    // off the object did not.
    second->OnForceDeselect();
    EXPECT_FALSE(box->IsActive());

    for (int opened = 1; opened <= 2; ++opened) {
        // The second round shows that a closing window removes the tooltip without keeping the
        // requester from asking again.
        second->OnSelect({});
        EXPECT_TRUE(box->IsActive()) << "the window is open for the " << opened << ". time";
        Events().TriggerGameWindowToggled(false);
        EXPECT_FALSE(box->IsActive());
    }
}

TEST_F(Tooltip, OfAnAbilityWaitsForFreeHands) {
    const auto thing = Ask<AbilityTooltipRequester>(
        [](auto& requester) { requester.abilityData = Assets::Get<AbilityData>("abilities/trawl"); });
    // Ask has selected the thing already; this closes its tooltip, so that what follows depends on
    // the pointer alone.
    thing->OnForceDeselect();
    // A reference, so the assignments below change what the grids themselves regard as held.
    auto& held = Grids().currentlyHeldObject;
    held = RectTransform::Make("Held", saloon.canvas)->object->Add<GridObject>();
    thing->OnPointerEnter({});
    EXPECT_FALSE(box->IsActive());
    // The pointer has to enter again, as this test does not expect the tooltip to appear just
    // because the hands are free.
    held = nullptr;
    thing->OnPointerEnter({});
    EXPECT_TRUE(box->IsActive());
}

TEST(TooltipPlacement, KeepsToTheScreen) {
    // Rectangles are left, bottom, right, top. A place is a pivot and the point where that pivot
    // goes: {0, 1} sets the upper left corner of the tooltip, {1, 1} the upper right one.
    const Vector4 screen{0, 0, 1280, 720};
    struct Case {
        Vector4 cursor;
        bool goesRight;
        TooltipPlace place;
    };
    // The tooltip is 300 by 200. In the third case 1050 + 300 = 1350 passes the right edge at
    // 1280, so it goes left and ends at 1000. In the fourth 100 - 300 is below 0, so it goes right
    // instead. In the fifth its lower edge would be at 150 - 200 = -50, so its top moves up to
    // 200.
    const Case cases[] = {
        {{100, 400, 150, 450}, true, {{0, 1}, {150, 450}}},     // beside the cursor
        {{900, 400, 950, 450}, false, {{1, 1}, {900, 450}}},    // on the other side
        {{1000, 400, 1050, 450}, true, {{1, 1}, {1000, 450}}},  // no room there
        {{100, 400, 150, 450}, false, {{0, 1}, {150, 450}}},    // nor there
        {{100, 100, 150, 150}, true, {{0, 1}, {150, 200}}},     // moved up
        {{100, 700, 150, 750}, true, {{0, 1}, {150, 720}}},     // moved down
        {{1300, 400, 1350, 450}, false, {{1, 1}, {1280, 450}}}, // the cursor has left the screen
    };
    for (const auto& [cursor, goesRight, place] : cases) {
        EXPECT_EQ(PlaceTooltipBeside(cursor, goesRight, {300, 200}, screen), place) << cursor.x << " " << cursor.y;
    }
    // Between two panels, it covers neither.
    const Vector4 gap{428, 76, 812, 620};
    // Left needs 562 - 300 = 262, right needs 718 + 300 = 1018, and the gap runs from 428 to 812.
    // So it goes below the cursor, with its top at 376, and shifts left to 812 - 300 = 512.
    EXPECT_EQ(PlaceTooltipBeside({562, 376, 718, 424}, false, {300, 134}, gap), (TooltipPlace{{0, 1}, {512, 376}}));
    // Here below fails as well, since 176 - 134 = 42 lies under the edge at 76. It goes above the
    // cursor, with its top at 224 + 134 = 358.
    EXPECT_EQ(PlaceTooltipBeside({480, 176, 636, 224}, true, {300, 134}, gap), (TooltipPlace{{0, 1}, {480, 358}}));
    // At a place of its own, too.
    const TooltipPlace low{{0, 0.5f}, {10, 50}}, moved{{0, 0.5f}, {10, 100}};
    // The pivot is halfway up, so at 50 a height of 200 would reach from -50 to 150; moving it to
    // 100 brings the lower edge to 0.
    EXPECT_EQ(FitTooltip(low, {}, true, {300, 200}, screen), moved);
}
