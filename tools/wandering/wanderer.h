#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "driving/driver.h"

namespace wandering {

// Plays as somebody rather clumsy does: sails, fishes, docks, clicks whatever there is, and half of the time just hits
// keys, buttons and the screen. The same seed leads to the same game.
class Wanderer {
public:
    Wanderer(engine::EngineOptions options, std::uint64_t seed);

    // So many days of the game. Throws std::runtime_error when the game logs an error, when it keeps ever more memory,
    // and when nothing that a player would try leads back to sea.
    void Play(double days);
    // Each off another region's dock. Throws also when something that came by night is still there at noon.
    void SpendNights(int nights);
    // Also tried between times.
    void ReturnToSea();

    const std::deque<std::string>& LastInputs() const { return inputs; }
    void Shoot(const std::string& file);
    std::string Summary() const;

private:
    enum Hand { KEYBOARD, CONTROLLER, FINGER };

    int Below(int top);
    bool Chance(double share);
    template <class List>
    const auto& Pick(const List& list) {
        return list[static_cast<std::size_t>(Below(static_cast<int>(std::size(list))))];
    }

    void Do(const std::string& line);
    void Press(std::string_view control, double seconds);
    void Use(const engine::Ref<engine::SceneObject>& object);
    void Hold(const engine::Vector2& point);
    void CountTime();
    void CheckLog();
    void CheckMemory();
    void Reopen();

    void Act();
    void Voyage();
    void Fish();
    void UseSomething();
    void MakeNoise();
    void TouchAnywhere();
    void PointAnywhere();
    void DisturbWindow();

    void Appear(const engine::Vector3& place, float hour);
    void WaitForCalm();
    std::vector<std::string> Strangers() const;

    void TakeUsualKeys();
    void TryWayOut();
    void PutDown();
    void SteerTo(const engine::Ref<engine::SceneObject>& cell);
    bool CanSail();

    engine::EngineOptions options;
    std::mt19937_64 chance;
    std::unique_ptr<driving::Driver> driver;
    Hand hand = KEYBOARD;
    std::deque<std::string> inputs;
    std::uint64_t logPlace = 0;
    double time = 0; // of the game that is played, in days
    double daysPlayed = 0;
    int returns = 0;
    std::vector<double> megabytes;    // in use, at each return to sea
    std::map<std::string, int> usual; // creatures at noon, before the nights
    std::set<std::string> met;        // others
};

} // namespace wandering
