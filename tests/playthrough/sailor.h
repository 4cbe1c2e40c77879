#pragma once

#include <fstream>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "game/captain.h"
#include "game/minigame_eyes.h"

namespace murkwell {
class HarvestPOI;
}

// Whoever loses the boat can go on from the last save.
struct BoatLost : std::runtime_error {
    BoatLost() : runtime_error("the boat is lost") {}
};

// Plays with keyboard and mouse only, and well enough: steers by the chart, watches the dials, keeps the hold in order
// and sleeps at night. Notes what people say in the folder. What fails throws.
class Sailor : public Captain, public MinigameEyes {
public:
    explicit Sailor(const std::filesystem::path& dataFolder);

    // At a dock.
    bool IsAt(const std::string& dock) const;
    void GoTo(const std::string& dock); // and sleep first if it grows late
    void Sleep(float wakingHour = 24);  // or else in the morning
    void AwaitDock();
    void TalkTo(const std::string& person, const std::vector<std::string>& answers = {});
    void SellFish();
    void Repair();
    bool Buy(const std::string& place, const std::string& id, int count = 1);
    void CloseUpRods();
    void Store(const std::string& id);
    void StoreParts();
    void Fetch(const std::string& id, int count = 1);

    void Research(const std::string& tab, const std::string& name, int parts);
    void Upgrade(const std::string& hull, const std::string& name, const std::vector<std::string>& materials);
    bool Build(const std::string& building, const std::vector<std::string>& materials, const std::string& recipe = "");

    // At sea.
    void SailNear(float x, float z, float near = 6);
    void LookAt(float x, float z, const std::vector<std::string>& answers = {},
                const std::vector<std::string>& gifts = {});
    int Fish(const std::string& spot, int count);
    void PickUp(float x, float z); // what floats there
    void DropPot(float x, float z);
    bool EmptyPots(); // whether there was anything
    void Trawl(float x, float z, float width, const std::function<bool()>& isEnough);

    // Hears out whoever speaks, and gives what is asked for: what belongs there, or else one of the gifts.
    void Converse(std::vector<std::string> answers, std::vector<std::string> gifts = {});

    float Hour() const;
    int Day() const;
    float Funds() const;
    int OwnedAnywhere(const std::string& id) const;
    int FreeCells() const;
    bool HasRoomFor(const std::string& id) const;
    void Note(const std::string& what); // in the diary
    void Wait(int frames) { game("frames " + std::to_string(frames)); }

protected:
    [[noreturn]] static void Fail(const std::string& reason);
    static bool CanBeClicked(const std::string& path);
    static bool IsDockOpen();
    static engine::Shared<murkwell::SpatialItemInstance> FindIn(const murkwell::SerializableGrid& grid,
                                                                const std::string& id);

    // Of a grid that shows, or of the hold.
    bool Take(const engine::Ref<murkwell::GridUI>& grid, const std::string& id);
    void PointAtItem(const engine::Ref<murkwell::GridUI>& grid, const murkwell::SpatialItemInstance& item);
    void MoveBy(const murkwell::IntVector2& cells);
    void Nudge(murkwell::GridObject& held);
    void TakeAt(const engine::Ref<murkwell::GridUI>& grid, const murkwell::SpatialItemInstance& item);
    void PutInto(const engine::Ref<murkwell::GridUI>& grid);
    static bool FindOutline(const murkwell::GridUI& grid, const murkwell::SpatialItemData& kind,
                            murkwell::IntVector3& place);
    static engine::Ref<murkwell::GridUI> ShownShelfWith(const std::string& id);

    bool worksAtNight = false;
    bool isCurious = false;                // and asks about everything
    std::optional<engine::Vector3> danger; // to keep clear of

private:
    static constexpr engine::Vector3 toLand{0, 0, 1}; // all docks open to the south

    const engine::Transform& Boat() const { return *murkwell::Game().Player->transform; }
    engine::Ref<murkwell::GridUI> ShelfWith(const std::string& place, const std::string& id);
    bool IsLate() const; // to be at sea
    void SetOff();
    float Speed() const;
    void SteerAlong(std::vector<engine::Vector3> way, float near);
    void SteerTo(const engine::Vector3& place, float near) { SteerAlong({place}, near); }
    std::vector<engine::Vector3> FindWay(const engine::Vector3& place) const;
    bool MeetsDanger(const std::vector<engine::Vector3>& way) const;
    std::string NearestDock() const;
    void FollowChartTo(const engine::Vector3& place, float near) { SteerAlong(FindWay(place), near); }
    void BeginPage();
    void Hear();
    void Answer(std::vector<std::string>& answers);
    static bool IsMissing(const murkwell::SpatialItemData& kind);
    void Give(std::vector<std::string>& gifts);
    int HaulIn(murkwell::HarvestPOI& place, int count);
    void PlayMinigame();
    void Make(const std::string& panels, bool isThing);
    bool Stow();
    void CheckBoat();
    void NoteCreatures();

    std::ofstream talks; // all that people say, with when and where, and the open steps of quests
    std::set<std::string> asked;
    std::set<std::string> about; // creatures
    std::string log;             // of what was caught
};
