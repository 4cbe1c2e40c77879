/*
 * Earns the achievements that need a harbour: buying, selling, research, new hulls and errands.
 * The constructor of Neighbour prepares money, finished quests and destinations, and the test then
 * plays its deeds in one fixed order on a single player. Some deeds build on earlier ones, such as
 * each hull on the one before. Goods that would take long to gather come from console commands,
 * while trades and talks go through the steps of Sailor.
 */
#include "docks/dock_ui.h"
#include "engine/services/files.h"
#include "game/deeds.h"
#include "playthrough/sailor.h"
#include "story/quest_manager.h"

using namespace murkwell;
using enum MurkwellAchievementId;

namespace {

using Things = std::vector<std::string>;

// Has money, and spends it.
class Neighbour : public Sailor {
public:
    explicit Neighbour(const std::filesystem::path& dataFolder) : Sailor(dataFolder) {
        // Has to be set before the game begins.
        game.skipsGreeting = true;
        game.BeginGame();
        AwaitDock();
        for (const char* quest : {"smokehouse_supper", "sunken_glass", "better_gear", "full_nets", "kettle_glass"}) {
            Game().QuestManager->CompleteQuest(quest, 0, true);
        }
        Run({"money.add 9000", "item.addstore research-item 14", "item.add murkwell1"});
        for (const char* place : {"destination.upgrade", "destination.research"}) {
            Record().availableDestinations.Add(place);
        }
        // The destinations were added straight to the record, so the dock is shown again
        // afterwards.
        Game().UI->dockUI->Show(Game().Player->CurrentDock, 0);
        Wait(30);
        AwaitDock();
    }

    void BuyGear() {
        Buy("Shipwright", "engine1");
        Buy("Shipwright", "light1");
    }
    void SellTrinkets() {
        Run({"item.add pearl-comb 3", "item.add brass-compass 4"});
        SellFish();
    }
    void FillTheHold() {
        Run({"item.addstore sprat 30"});
        // Takes one sprat for each free cell, which fills the hold as long as a sprat covers one
        // cell and the 30 in the store suffice.
        Fetch("sprat", FreeCells());
        SellFish();
    }
    void BuyIce() {
        // Five blocks in all, three before the sleep and two after it.
        Buy("Fishmonger", "ice-block-1", 3);
        Sleep();
        Buy("Fishmonger", "ice-block-1", 2);
    }
    void StudyEngines() {
        // The numbers handed to Research in this class add up to 13, and the constructor puts 14
        // research items into the store.
        Research("Engines", "Twin Engine", 1);
        Research("Engines", "Express Engine", 3);
    }
    void StudyNets() {
        Run({"upgrade.add tier-1-net-1"});
        Research("Nets", "Ocean Net", 2);
    }
    void StudyPots() { Research("Pots and Lamps", "Large Pot", 1); }
    void StudyRods() {
        Research("Rods", "Long Rod", 1);
        Research("Rods", "Abyss Rod", 2);
        Research("Rods", "Copper Rod", 2);
    }
    void BuyGreatLamp() {
        Research("Pots and Lamps", "Great Lamp", 1);
        // Puts both small lamps away before the great one is bought. This counts on BuyGear having
        // run, which buys one light1; the engines below depend on it in the same way.
        for (int lamp = 0; lamp < 2; ++lamp) Store("light1");
        Buy("Shipwright", "light2");
    }
    // The three hulls must be built in this order, because each one names the hull that the deed
    // before it left the player with.
    void BuildCoaster() { BuildHull("Skiff", 4, 3, 1, 0); }
    void BuildCutter() { BuildHull("Coaster", 6, 5, 3, 2); }
    void BuildTrawler() { BuildHull("Cutter", 8, 7, 5, 4); }
    void BuyGreatEngine() {
        for (int engine = 0; engine < 2; ++engine) Store("engine1");
        Buy("Shipwright", "engine3");
    }
    void HelpEverybody() {
        TalkTo("Pim, painter", {"What are you painting next?", "I'll keep an eye out."});
        Run({"item.add cod-ab-1"});
        TalkTo("Pim, painter", {"I've brought you a model."});
        // Jumps to the point of the errand where only the talks with Lind and Ebbe remain to be
        // played.
        Run({"quest.complete three_lights", "quest.start old_mortar", "quest.step old_mortar_ask"});
        Visit({-434, 0}, {-434, 30});
        TalkTo("Lind, private", {"Anything for the mail?"});
        Visit({11, -75}, {11, -62});
        TalkTo("Ebbe, harbour keeper", {"A crate from Private Lind."});
    }

private:
    void Run(const Things& commands) {
        for (const auto& command : commands) game("console " + command);
        Wait(10);
    }
    void BuildHull(const std::string& now, int lumber, int scrap, int cloth, int metal) {
        Things materials;
        for (const auto& [id, count] :
             {std::pair{"lumber", lumber}, {"scrap", scrap}, {"cloth", cloth}, {"metal", metal}}) {
            // Repeats each name as often as it is needed, and a count of zero adds nothing. The
            // Skiff's 4, 3, 1, 0 become four lumber, three scrap, one cloth and no metal, eight
            // items in all.
            materials.insert(materials.end(), static_cast<std::size_t>(count), id);
        }
        for (const auto& id : materials) game("console item.add " + id);
        Upgrade(now, "Hull", materials);
    }
    void Visit(const engine::Vector2& from, const engine::Vector2& berth) {
        // Starts and ends at a dock, so visits can follow one another.
        CastOff();
        MoorAt(from, berth, 4);
        AwaitDock();
    }
};

} // namespace

TEST(Deeds, AshoreAreDoneWithMoneyAndKindness) {
    // Declared before the player and therefore destroyed after it, so the folder outlives the game
    // that uses it.
    const engine::TemporaryFolder folder;
    Neighbour player(folder.path);
    // The order matters: gear before the great lamp and engine, and the hulls from small to large.
    ExpectEachToEarn<Neighbour>(player, {{FULL_EQUIPMENT, &Neighbour::BuyGear},
                                         {SELL_TRINKETS_VALUE_1, &Neighbour::SellTrinkets},
                                         {FULL_CARGO, &Neighbour::FillTheHold},
                                         {DLC_3_7, &Neighbour::BuyIce},
                                         {RESEARCH_ENGINES, &Neighbour::StudyEngines},
                                         {RESEARCH_NETS, &Neighbour::StudyNets},
                                         {RESEARCH_POTS, &Neighbour::StudyPots},
                                         {RESEARCH_RODS, &Neighbour::StudyRods},
                                         {STAT_LIGHT_STRENGTH, &Neighbour::BuyGreatLamp},
                                         {HULL_2, &Neighbour::BuildCoaster},
                                         {HULL_3, &Neighbour::BuildCutter},
                                         {HULL_4, &Neighbour::BuildTrawler},
                                         {STAT_ENGINE_SPEED, &Neighbour::BuyGreatEngine},
                                         {COMPLETE_ALL_SIDE_QUESTS, &Neighbour::HelpEverybody}});
}
