#pragma once

#include <algorithm>
#include <functional>
#include <glm/geometric.hpp>
#include <string>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/canvas/selectable.h"
#include "engine/dialogue/dialogue_runner.h"
#include "engine/input/devices.h"
#include "engine/math/approach.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigid_body.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "engine/render/sea.h"
#include "engine/text/typewriter.h"

// The components of the scene in tests/content/bay.
namespace bay {

using namespace engine;

// Lets the waves run.
class Tide final : public Component {
public:
    static void Describe(TypeBuilder<Tide>& type) { type.Base<Component>(); }

private:
    void OnFrame() override { GlobalShaderValues().SetFloat("_GameTime", static_cast<float>(Time::now)); }
};

// The sea lifts it at four corners, so that it leans with the waves.
class Floater final : public Component {
public:
    Vector2 size{2, 5};  // between the corners, along x and z
    float draught = 0.5; // metres below the surface at rest
    float calming = 3;   // the part of its speed up and down that the water takes each second

    static void Describe(TypeBuilder<Floater>& type) {
        type.Base<Component>();
        type.Fields<&Floater::size, &Floater::draught, &Floater::calming>();
    }

private:
    void OnFixedStep() override {
        const auto body = object->Get<RigidBody>();
        const float share = -Physics::gravity.y / 4;
        for (const float x : {-0.5f, 0.5f}) {
            for (const float z : {-0.5f, 0.5f}) {
                const Vector3 corner = transform->ToWorld({size.x * x, 0, size.y * z});
                const float depth = Sea::Height(corner) - corner.y + draught;
                if (depth > 0) body->AddForceAt(up * share * (depth / draught), corner, ForceMode::ACCELERATION);
            }
        }
        body->AddForce(up * -calming * body->Velocity().y, ForceMode::ACCELERATION);
    }
};

// Keys push it.
class Helm final : public Component {
public:
    Control ahead, astern, left, right;
    float push = 4; // metres a second, each second
    float turn = 1; // radians a second, each second
    float keel = 2; // the part of its speed to the side that it loses each second
    Ref<ParticleSystem> wake;

    static void Describe(TypeBuilder<Helm>& type) {
        type.Base<Component>();
        type.Fields<&Helm::ahead, &Helm::astern, &Helm::left, &Helm::right, &Helm::push, &Helm::turn, &Helm::keel,
                    &Helm::wake>();
    }

private:
    void OnFixedStep() override {
        const auto body = object->Get<RigidBody>();
        const Vector3 bow = Normalized(transform->Forward() * Vector3(1, 0, 1));
        const Vector3 side = glm::cross(up, bow);
        body->AddForce(bow * push * (Devices::Value(ahead) - Devices::Value(astern)), ForceMode::ACCELERATION);
        body->AddForce(side * -keel * glm::dot(body->Velocity(), side), ForceMode::ACCELERATION);
        body->AddTorque(up * turn * (Devices::Value(right) - Devices::Value(left)), ForceMode::ACCELERATION);
        wake->isEmitting = glm::length(body->Velocity()) > 1.5f;
    }
};

// Swims after its prey. Its animator hears when it is near and calls Bite.
class Hunter final : public Component {
public:
    Ref<RigidBody> prey;
    float reach = 8; // metres
    float push = 5;  // metres a second that a bite gives the prey
    int bites = 0;

    void Bite() {
        if (!IsNear()) return;
        ++bites;
        prey->AddForce(Normalized(prey->Position() - Position()) * push, ForceMode::VELOCITY_CHANGE);
    }

    static void Describe(TypeBuilder<Hunter>& type) {
        type.Base<Component>();
        type.Fields<&Hunter::prey, &Hunter::reach, &Hunter::push, &Hunter::bites>();
        type.Method<&Hunter::Bite>("Bite");
    }

private:
    void OnFrame() override {
        const Vector3 place = Position();
        transform->SetPosition({place.x, Sea::Height(place), place.z});
        object->Get<Animator>()->SetBool("isNear", IsNear());
        if (Time::now < nextLook) return;
        nextLook = Time::now + 0.5;
        object->Get<NavigationAgent>()->SetDestination(prey->Position());
    }
    bool IsNear() const { return glm::distance(Position(), prey->Position()) < reach; }

    double nextLook = 0;
};

// Talks to whoever comes near. Talks can ask it to light its lamp.
class Keeper final : public Component {
public:
    std::string node;
    Event<> lampIsLit;

    static void Describe(TypeBuilder<Keeper>& type) {
        type.Base<Component>();
        type.Fields<&Keeper::node, &Keeper::lampIsLit>();
    }

private:
    void OnCreated() override {
        object->Get<DialogueRunner>()->AddCommand("LightLamp", this, [this] { lampIsLit.Raise(); });
    }
    void OnTriggerEntered(Collider& /*other*/) override {
        const auto runner = object->Get<DialogueRunner>();
        if (!runner->IsDialogueRunning()) runner->StartNode(node);
    }
};

// Shows a talk: lines that go on with a click, and options to choose from.
class TalkPanel final : public Component, public DialogueView {
public:
    Ref<SceneObject> panel;
    Ref<Text> speaker;
    Ref<Typewriter> line;
    Ref<SceneObject> next;
    std::vector<Ref<SceneObject>> options;

    void RunLine(const DialogueLine& newLine, std::function<void()> finished) override {
        finish = std::move(finished);
        panel->SetActive(true);
        next->SetActive(true);
        next->Get<Selectable>()->Select();
        speaker->SetText(newLine.speaker);
        line->Show(newLine.text);
    }
    void DismissLine(std::function<void()> dismissed) override {
        panel->SetActive(false);
        dismissed();
    }
    void RunOptions(const std::vector<DialogueOption>& newOptions, std::function<void(int)> chosen) override {
        choose = std::move(chosen);
        panel->SetActive(true);
        next->SetActive(false);
        for (std::size_t index = options.size(); index-- > 0;) {
            const bool isOffered = index < newOptions.size() && newOptions[index].isAvailable;
            options[index]->SetActive(isOffered);
            if (!isOffered) continue;
            options[index]->GetInChildren<Text>()->SetText(newOptions[index].line.text);
            options[index]->Get<Selectable>()->Select();
        }
    }

    // The first click shows the whole line.
    void GoOn() {
        if (line->IsTyping()) return line->Skip();
        std::exchange(finish, {})();
    }
    void Choose(int index) {
        for (const auto& option : options) option->SetActive(false);
        panel->SetActive(false);
        std::exchange(choose, {})(index);
    }

    static void Describe(TypeBuilder<TalkPanel>& type) {
        type.Base<Component>();
        type.Fields<&TalkPanel::panel, &TalkPanel::speaker, &TalkPanel::line, &TalkPanel::next, &TalkPanel::options>();
        type.Method<&TalkPanel::GoOn>("GoOn");
        type.Method<&TalkPanel::Choose>("Choose");
    }

private:
    std::function<void()> finish;
    std::function<void(int)> choose;
};

inline void AddTypes() {
    Types::Add<Floater>();
    Types::Add<Helm>();
    Types::Add<Hunter>();
    Types::Add<Keeper>();
    Types::Add<TalkPanel>();
    Types::Add<Tide>();
}

} // namespace bay
