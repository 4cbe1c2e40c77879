/*
 * Does business at the docks: sells, repairs, buys, researches and has things built. Each visit
 * opens a place by its button, waits for the panel to slide in, works in it and leaves with Escape
 * and AwaitDock, so that the next one finds the dock screen again. Goods and materials pass
 * through Take and PutInto, which need room where they are laid down and throw if there is none.
 */
#include "playthrough/sailor.h"

#include "hold/grid_object.h"
#include "items/item_data.h"

using namespace murkwell;

void Sailor::SellFish() {
    // The harbour has a fishmonger of its own; at other docks the market buys the catch.
    Use(IsAt("dock.harbour") ? "'Fishmonger'" : "'Market'");
    Wait(90);
    Converse({"Here are your sprats.", "Here's your crab."}); // before they are sold
    game("press F 1.5");
    Wait(100);
    // Trinkets get a press of their own, each with the pointer on it.
    for (const auto& trinket : Hold().GetAllItemsOfType(ItemType::GENERAL, ItemSubtype::TRINKET)) {
        PointAtItem(HoldView(), *trinket);
        Press("F");
    }
    Press("Escape");
    AwaitDock();
    Note("sold the catch");
}

void Sailor::Repair() {
    // Without holes there is no visit and no note. The number is noted first, as it is gone after
    // the repair.
    if (Record().GetNumberOfDamagedSlots() == 0) return;
    Note(std::to_string(Record().GetNumberOfDamagedSlots()) + " holes");
    Use(IsAt("dock.harbour") ? "'Shipwright'" : "'Market'");
    Wait(90);
    game("press R 2");
    Wait(130);
    Press("Escape");
    AwaitDock();
    Note("repaired the boat");
}

// Looks through all tabs of the shop.
Ref<GridUI> Sailor::ShelfWith(const std::string& place, const std::string& id) {
    Use("'" + place + "'");
    Wait(90);
    // The empty name stands for whatever shows first, before any tab is clicked. The shop stays
    // open in either case, and Buy closes it.
    for (const char* tab : {"", "Engines", "Rods", "Lights", "Nets", "Materials"}) {
        const std::string path = "/Screen/Destinations/Shipyard Panel/Slide/Tabs/Top Bar/Tabs/" + std::string(tab);
        if (*tab != 0 && CanBeClicked(path)) Use(path);
        Wait(20);
        if (const auto shelf = ShownShelfWith(id)) return shelf;
    }
    return {};
}

// False when nobody has it on sale today.
bool Sailor::Buy(const std::string& place, const std::string& id, int count) {
    const auto shelf = ShelfWith(place, id);
    int bought = 0;
    // Ends early when the shelf runs out: of three wanted with two on the shelf, two are bought,
    // and the result is still true. Room in the hold is for the caller to see to, as PutInto
    // throws without it.
    for (; shelf && bought < count && FindIn(*shelf->linkedGrid, id); ++bought) {
        Take(shelf, id);
        PutInto(HoldView());
    }
    Press("Escape");
    AwaitDock();
    if (bought > 0) Note("bought " + std::to_string(bought) + " " + id);
    return bought > 0;
}

void Sailor::Research(const std::string& tab, const std::string& name, int parts) {
    const std::string window = "/Screen/Research/Window/Tabs/";
    Use("/Screen/Dock Screen/Destinations/Boat Actions/Buttons/Research");
    Wait(40);
    if (tab != "Rods") Use(window + "Top Bar/Tabs/" + tab);
    const std::string idea = window + "Panels/" + tab + "/Content/" + name;
    game("until 5 " + idea + ".canBeClicked");
    // One part for each round: the click brings the pointer to the idea, and the long press there
    // spends the part.
    for (; parts > 0; --parts) {
        game("click " + idea);
        Wait(10);
        game("press Mouse.Left 0.7");
        Wait(60);
    }
    Press("Escape");
    AwaitDock();
    Note("researched " + name);
}

void Sailor::Upgrade(const std::string& hull, const std::string& name, const std::vector<std::string>& materials) {
    Use("'Boatyard'");
    Wait(40);
    const std::string window = "/Screen/Upgrades/Window/Tabs/";
    const std::string node = window + "Panels/" + hull + "/Content/" + name;
    // The tab is only clicked if its panel isn't already the one that shows.
    if (game("get " + node + ".active") != "true") Use(window + "Top Bar/Tabs/" + hull);
    Use(node);
    game("until 5 /Screen/Materials Panel/Slide.SlidePanel.isShowing");
    Wait(20);
    const auto wanted = engine::Scenes::FindObject("/Screen/Materials Panel/Slide/Content/Grid")->Get<GridUI>();
    // An id that is listed twice takes two pieces. Unlike Build, this throws when one is missing.
    for (const std::string& id : materials) {
        if (!Take(HoldView(), id)) Fail("there is no " + id + " on board");
        PutInto(wanted);
    }
    Use("/Screen/Materials Panel/Slide/Content/Buy");
    game("until 5 /Screen/Materials Panel/Slide.SlidePanel.isShowing = false");
    Wait(60);
    Press("Escape");
    AwaitDock();
    Note("had " + hull + ", " + name + " built");
}

// What was lost on the way can be laid in later.
bool Sailor::Build(const std::string& building, const std::vector<std::string>& materials, const std::string& recipe) {
    const std::string panels = "/Screen/Destinations/Construction Panel/Slide/Tabs/Panels/";
    Use("'" + building + "'");
    game("until 5 /Screen/Destinations/Construction Panel/Slide.SlidePanel.isShowing");
    Wait(60);
    if (!recipe.empty()) Use(panels + "Recipes/" + recipe);
    Wait(40);
    const auto wanted = engine::Scenes::FindObject(panels + "Recipe/Grid")->Get<GridUI>();
    for (const std::string& id : materials) {
        if (Take(HoldView(), id)) PutInto(wanted);
    }
    // Asked before the panel closes; the button tells whether all that was needed has been laid
    // in.
    const bool isReady = CanBeClicked(panels + "Recipe/Make");
    if (isReady) Make(panels, !recipe.empty());
    // How many panels are open differs, so Escape is pressed until the dock shows, three times at
    // most.
    for (int tries = 0; tries < 3 && !IsDockOpen(); ++tries) {
        Press("Escape");
        Wait(60);
    }
    if (IsDockOpen() && Runner().IsDialogueRunning()) Fail("a talk from the workbench goes on unheard");
    AwaitDock();
    Note((isReady ? "built " : "not enough for ") + building + " " + recipe);
    return isReady;
}

void Sailor::Make(const std::string& panels, bool isThing) {
    Use(panels + "Recipe/Make");
    Wait(90);
    if (Runner().IsDialogueRunning()) Converse({});
    Wait(90);
    if (!isThing) return;
    const auto products = engine::Scenes::FindObject(panels + "Products/Grid")->Get<GridUI>();
    // Takes the first one each time, as the list shrinks with every product that goes into the
    // hold.
    while (!products->linkedGrid->spatialItems.empty()) {
        TakeAt(products, *products->linkedGrid->spatialItems.front());
        PutInto(HoldView());
    }
}
