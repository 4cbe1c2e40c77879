/*
 * Sets the stage for world events: a sea at a known time and place, a manager that rolls for
 * events, and a list of those that happened. Waters prepares settings, clock, boat and listener
 * before it makes the manager, so the manager starts with all of them in place and no event goes
 * unheard. Visit is an event that lasts until it is asked to finish.
 */
#include "boat/ability_data.h"
#include "boat/sailing.h"
#include "engine/console/console.h"
#include "engine/physics/collider.h"
#include "world/omens.h"
#include "world/player_sanity.h"
#include "world/world_event_manager.h"

using namespace murkwell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Goes on until it is asked to end.
class Visit final : public WorldEvent {
public:
    void RequestEventFinish() override {
        // Keeps a repeated request from finishing and destroying the event twice. Nothing here
        // sets the flag, so this relies on the base method to do it.
        if (finishRequested) return;
        WorldEvent::RequestEventFinish();
        EventFinished();
        // Comes last, since the event is a component of this very object.
        Destroy(object);
    }
    static void Describe(TypeBuilder<Visit>& type) { type.Base<WorldEvent>(); }
};

// A deep sea at day 1, noon, where events are rolled for every hour and always come.
class Waters : public Sailing {
public:
    Waters() {
        Types::Add<Visit>();
        Config().worldEventChance = 1;
        for (const GameMode mode : {GameMode::NORMAL, GameMode::PASSIVE, GameMode::NIGHTMARE})
            Config().worldEventRollFrequency[mode] = mode == GameMode::NIGHTMARE ? 0.02f : 0.04f;
        // Times are in days, so the part after the point is the share of the day: .5 is noon.
        At("1.5");
        Body().SetPosition({100, 0, 0});
        GameEvents::Instance->OnWorldEvent.Add(this, [this](const std::string& name) { happened.push_back(name); });
        manager = SceneObject::Make("Events")->Add<WorldEventManager>();
        engine.RunFrames(1);
    }

    WorldEventManager& Manager() { return *manager; }
    void At(const std::string& time) {
        Console::Run("time.set " + time);
        engine.RunFrames(2);
    }
    // Hands the list over and leaves an empty one, so each call gives only what happened since the
    // call before.
    std::vector<std::string> TakeHappened() { return std::exchange(happened, {}); }

    Asset<WorldEventData> AddKind(const std::string& name) {
        const auto kind = Assets::Make<WorldEventData>();
        kind->name = name;
        kind->prefab = Assets::Make<ObjectTemplate>();
        // One value for all three, so kinds weigh the same unless a test changes that.
        kind->maxSanity = kind->weight = kind->spawnEndTime = 1;
        auto prototype = SceneObject::Make(name);
        Game().DataLoader->allWorldEvents.push_back(kind);
        return kind;
    }

private:
    Ref<WorldEventManager> manager;
    std::vector<std::string> happened;
};

} // namespace
