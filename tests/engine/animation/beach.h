/*
 * Provides the crab and the scene that the animator tests share. Crab notes down the calls its
 * animations make, and Beach loads the scene, finds the crab, its animator and the timeline, and
 * hands out the notes. Crab has to be registered before the engine reads the content that names
 * it.
 */
#pragma once

#include "engine/animation/animator.h"
#include "engine/animation/timeline_player.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "support/test_game.h"

using namespace engine;

// Writes down what its animations call.
class Crab final : public Component {
public:
    std::vector<std::string> heard;

    void Say(const std::string& what) { heard.push_back(what); }
    // Written as whole hundredths, so 0.5 becomes "bite 50" and tests needn't compare decimals.
    void Bite(float strength) { heard.push_back("bite " + std::to_string(static_cast<int>(strength * 100))); }
    void Hide(bool isHidden) { heard.emplace_back(isHidden ? "hidden" : "seen"); }
    void Leave() { DestroyNow(object); }
    void Fail() { throw std::runtime_error("it slipped"); }

    // Animations call methods by these names, so one that isn't listed here can't be reached from
    // the content.
    static void Describe(TypeBuilder<Crab>& type) {
        type.Base<Component>();
        type.Method<&Crab::Say>("Say");
        type.Method<&Crab::Bite>("Bite");
        type.Method<&Crab::Hide>("Hide");
        type.Method<&Crab::Leave>("Leave");
        type.Method<&Crab::Fail>("Fail");
    }
};

class Beach : public testing::Test {
protected:
    Beach() {
        Scenes::Load("scenes/beach");
        game.RunFrames(1);
        crab = Scenes::FindFirst<Crab>();
        animator = crab->object->Get<Animator>();
        storm = Scenes::FindFirst<TimelinePlayer>();
    }
    ~Beach() override { Time::scale = 1; }

    // Takes the notes and leaves an empty list, so each call returns what came since the last. It
    // needs a living crab.
    std::vector<std::string> Heard() { return std::exchange(crab->heard, {}); }

    // Members are built in the order they are declared, so this one has to stay above the engine.
    struct Classes {
        Classes() { Types::Add<Crab>(); }
    } classes; // before the content is read
    TestEngine game{"beach"};
    Ref<Crab> crab;
    Ref<Animator> animator;
    Ref<TimelinePlayer> storm;
};
