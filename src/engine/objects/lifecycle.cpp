/*
 * Takes components through creation, switching and destruction. A change of activity is first
 * worked out for a whole tree and stored in the objects, and only then are callbacks run, since
 * these may switch, add or destroy anything. That is why the steps check the state again before
 * each call. Destroyed things leave the scene at once, but their memory stays in the ended lists
 * until FreeMemory.
 */
#include "engine/objects/lifecycle.h"

#include <algorithm>
#include <functional>
#include <map>
#include <stdexcept>

#include "engine/console/log.h"
#include "engine/objects/component_index.h"
#include "engine/objects/scene.h"
#include "engine/objects/time.h"
#include "engine/objects/update_list.h"

namespace engine {
namespace {

// due is measured on Time::now, which stands still while the time scale is 0.
struct LaterDestroy {
    Ref<Trackable> target;
    double due;
};

// A component joins only the lists whose callback its class overrides.
UpdateList frames(ComponentTraits::FRAME);
UpdateList lateFrames(ComponentTraits::LATE_FRAME);
UpdateList fixedSteps(ComponentTraits::FIXED_STEP);
std::vector<Ref<Component>> awaitingFirstFrame;
std::vector<LaterDestroy> laterDestroys;
// Filled by SwitchOffDue and emptied by RunDestroys.
std::vector<LaterDestroy> ending; // due in this frame
std::vector<std::unique_ptr<SceneObject>> endedObjects;
std::vector<std::unique_ptr<Component>> endedComponents;
// The last age given out. It is raised before use, so ages start at 1.
std::uint64_t youngest = 0;

// Stable, so equal order values keep the order they came in. The comparison follows every Ref, so
// callers must leave out empty ones first.
std::vector<Ref<Component>> SortedByOrder(std::vector<Ref<Component>> components, int (*orderOf)(const Component&)) {
    std::stable_sort(components.begin(), components.end(),
                     [&](const auto& a, const auto& b) { return orderOf(*a) < orderOf(*b); });
    return components;
}

} // namespace

void LogFailure(const Component& component, const char* callback) {
    Log::Caught(std::string("[") + component.Type().name + "] " + callback + " of " + component.Name());
}

// Sets neither parent nor scene. CollectChanged needs one of them to make an object active, and
// AddComponent indexes only what has a scene.
std::unique_ptr<SceneObject> Lifecycle::MakePrototype(std::string name, const TypeInfo& transformType) {
    std::unique_ptr<SceneObject> object(new SceneObject());
    object->name = std::move(name);
    AddComponent(*object, transformType);
    return object;
}

SceneObject& Lifecycle::Make(std::string name, SceneObject* parent, Scene* scene, const TypeInfo& transformType) {
    std::unique_ptr<SceneObject> made(new SceneObject());
    SceneObject& object = *made;
    object.name = std::move(name);
    object.parent = parent;
    // A parent's scene wins over the argument. It must be set before AddComponent, which reads it
    // to decide on indexing.
    object.scene = parent ? parent->scene : scene;
    object.AllSiblings().Add(std::move(made));
    AddComponent(object, transformType);
    return object;
}

Component& Lifecycle::AddComponent(SceneObject& object, const TypeInfo& type) {
    // The check also makes the cast below valid, as makeTrackable serves other classes too.
    if (!type.component.isComponent || !type.makeTrackable) throw std::logic_error(type.name + " is no component");
    auto* component = static_cast<Component*>(type.makeTrackable());
    object.components.emplace_back(component);
    component->object = object;
    component->type = &type;
    component->age = ++youngest;
    // Done before the next line, so that a transform refers to itself. It has to be the first
    // component of its object, because DestroyNow passes over place 0 until the end.
    if (auto* transform = dynamic_cast<Transform*>(component)) object.transform = transform;
    component->transform = object.transform;
    if (object.scene) ComponentIndex::Add(*component);
    return *component;
}

void Lifecycle::Start(const std::vector<SceneObject*>& roots) {
    std::vector<Ref<Component>> on;
    std::vector<Ref<Component>> off;
    for (SceneObject* root : roots) CollectChanged(*root, on, off);
    SwitchOn(on);
}

// On an inactive object both calls do nothing; the component is then created and enabled when the
// object becomes active.
void Lifecycle::SwitchOnAdded(Component& component) {
    Create(component);
    Enable(component);
}

// Stores the new state on the way down, as children read their parent's. Where an object's state
// stays the same, its children's does too, so the walk ends there: a child switched off by itself
// stays off when its parent comes on.
void Lifecycle::CollectChanged(SceneObject& object, std::vector<Ref<Component>>& on, std::vector<Ref<Component>>& off) {
    const bool isActive = object.isActiveSelf && !object.isDestroyed &&
                          (object.parent ? object.parent->isActive : object.scene != nullptr);
    if (isActive == object.isActive) return;
    object.isActive = isActive;
    auto& changed = isActive ? on : off;
    for (const auto& component : object.components) changed.emplace_back(component.get());
    for (const auto& child : object.children) CollectChanged(*child, on, off);
}

void Lifecycle::SetActive(SceneObject& object, bool active) {
    object.isActiveSelf = active;
    RefreshActive(object);
}

void Lifecycle::RefreshActive(SceneObject& object) {
    std::vector<Ref<Component>> on;
    std::vector<Ref<Component>> off;
    CollectChanged(object, on, off);
    SwitchOff(off);
    SwitchOn(on);
}

// The map runs through order values upwards. With classes of -5 and 0, those of -5 are created and
// enabled before any of 0 is created. A callback may destroy later ones, hence the checks for
// empty Refs.
void Lifecycle::SwitchOn(const std::vector<Ref<Component>>& components) {
    std::map<int, std::vector<Ref<Component>>> byOrder;
    for (const auto& component : components) byOrder[component->type->component.order].push_back(component);
    for (const auto& [order, group] : byOrder) {
        for (const auto& component : group) {
            if (component) Create(*component);
        }
        for (const auto& component : group) {
            if (component) Enable(*component);
        }
    }
}

void Lifecycle::SwitchOff(const std::vector<Ref<Component>>& components) {
    for (const auto& component : components) {
        // One that was switched off before may have switched the object on again.
        if (!component || component->object->isActive) continue;
        Disable(*component);
        // OnDisabled may have destroyed the component or brought the object back, so both are
        // asked again. Routines stop only here and in End: disabling just the component lets them
        // run on.
        if (component && !component->object->isActive) component->StopAllRoutines();
    }
}

void Lifecycle::Create(Component& component) {
    if (component.isCreated || component.isDestroyed || !component.object->isActive) return;
    // Set before the callback, so a nested activation can't create it twice. If OnCreated throws,
    // it isn't called again.
    component.isCreated = true;
    KeepAlive running(component);
    Guarded(component, "OnCreated", [&] { component.OnCreated(); });
}

// Running takes three things: the component's own switch, a finished or started OnCreated, and an
// active object.
void Lifecycle::Enable(Component& component) {
    if (component.isRunning || component.isDestroyed) return;
    if (!component.isEnabled || !component.isCreated || !component.object->isActive) return;
    // The state and the lists are settled before OnEnabled, so that a component which disables
    // itself in there is properly undone by Disable.
    component.isRunning = true;
    const auto callbacks = component.type->component.callbacks;
    if (callbacks & ComponentTraits::FRAME) frames.Add(component);
    if (callbacks & ComponentTraits::LATE_FRAME) lateFrames.Add(component);
    if (callbacks & ComponentTraits::FIXED_STEP) fixedSteps.Add(component);
    // Switching off and on again before the first frame lists it twice; RunFirstFrames ignores the
    // second entry.
    if (!component.hadFirstFrame) awaitingFirstFrame.emplace_back(component);
    KeepAlive running(component);
    Guarded(component, "OnEnabled", [&] { component.OnEnabled(); });
}

// The update lists are only told of the change, and drop the component later. Subscriptions end
// before OnDisabled, so events raised in there no longer reach it through Listen.
void Lifecycle::Disable(Component& component) {
    if (!component.isRunning) return;
    component.isRunning = false;
    frames.MarkChanged();
    lateFrames.MarkChanged();
    fixedSteps.MarkChanged();
    component.subscriptions.End();
    KeepAlive running(component);
    Guarded(component, "OnDisabled", [&] { component.OnDisabled(); });
}

void Lifecycle::SetEnabled(Component& component, bool enabled) {
    // Kept even while the object is inactive; Enable reads it when the object comes on.
    component.isEnabled = enabled;
    if (enabled) {
        Enable(component);
    } else {
        Disable(component);
    }
}

// An empty target is ignored. With a delay of 0 it is due at the next SwitchOffDue.
void Lifecycle::DestroyLater(Ref<Trackable> target, float delay) {
    if (target) laterDestroys.push_back({std::move(target), Time::now + delay});
}

void Lifecycle::DestroyNow(SceneObject& object) {
    if (object.isDestroyed) return;
    // Stops a nested call for the same object, and makes CollectChanged count it as inactive, so
    // that RefreshActive switches the whole tree off.
    object.isDestroyed = true;
    RefreshActive(object);
    if (!object.IsAlive()) return; // a callback has destroyed what it lies below
    // Holds the tree in memory for the loops below, now that its siblings no longer do.
    auto owned = object.LeaveSiblings();

    // Lists parents before their children. The loop goes by index because the list grows under it.
    // Marking each child keeps callbacks from destroying it separately or switching it on again.
    std::vector<SceneObject*> tree{&object};
    for (std::size_t at = 0; at < tree.size(); ++at) {
        for (const auto& child : tree[at]->children) {
            child->isDestroyed = true;
            tree.push_back(child.get());
        }
    }
    // What lies around it may just be switching off, and not have come to these yet.
    for (SceneObject* ended : tree) {
        for (std::size_t place = 0; place < ended->components.size(); ++place) Disable(*ended->components[place]);
    }
    for (SceneObject* ended : tree) {
        // Callbacks may add components, and ask where they are: the transforms, which come first, end last.
        for (std::size_t place = 1; place < ended->components.size(); ++place) End(*ended->components[place]);
    }
    // Newcomers go first, while the transform that they lie below has not ended.
    for (SceneObject* ended : tree) {
        DestroyNewcomers(*ended);
        End(*ended->transform);
    }
    // The objects end their lives only after the last callback, so that callbacks can still reach
    // them.
    for (SceneObject* ended : tree) ended->EndLife();
    endedObjects.push_back(std::move(owned));
}

// What a callback put below an object that was being destroyed.
void Lifecycle::DestroyNewcomers(SceneObject& ended) {
    // The tree's own children are already marked and are skipped. Destroying one newcomer may end
    // another, hence the check for null.
    for (const auto& child : ended.Children()) {
        if (child && !child->isDestroyed) DestroyNow(*child);
    }
}

void Lifecycle::DestroyNow(Component& component) {
    auto& siblings = component.object->components;
    Disable(component);
    End(component);
    // Looked up only now, since the callbacks may have added or removed siblings. If a nested call
    // has already taken the component out, nothing is left to do.
    const auto place =
        std::find_if(siblings.begin(), siblings.end(), [&](auto& sibling) { return sibling.get() == &component; });
    if (place == siblings.end()) return;
    // Kept rather than freed, as the call may come from one of the component's own methods.
    endedComponents.push_back(std::move(*place));
    siblings.erase(place);
}

// Runs once for each component. One whose object was never active had no OnCreated and so gets no
// OnDestroyed. It leaves the index after the callback and can still be found during it.
void Lifecycle::End(Component& component) {
    if (std::exchange(component.isDestroyed, true)) return;
    component.StopAllRoutines();
    if (component.isCreated) Guarded(component, "OnDestroyed", [&] { component.OnDestroyed(); });
    ComponentIndex::Remove(component);
    component.EndLife();
}

int Lifecycle::OrderOf(const Component& component) { return component.type->component.order; }

// All gives them by age, and the stable sort keeps that within an order value. A visit may stop or
// destroy those after it, so each is checked again.
void Lifecycle::ForEachRunning(void (*visit)(Component& component)) {
    std::vector<Ref<Component>> running;
    for (Component* component : ComponentIndex::All()) {
        if (component->isRunning) running.emplace_back(component);
    }
    for (const auto& component : SortedByOrder(std::move(running), OrderOf)) {
        if (component && component->isRunning) visit(*component);
    }
}

void Lifecycle::RunFirstFrames() {
    // The list is taken away first: what is enabled during these callbacks waits for the next
    // call. One that has stopped meanwhile is dropped, and Enable lists it again.
    auto waiting = std::exchange(awaitingFirstFrame, {});
    std::erase_if(waiting, [](const auto& component) { return !component; });
    for (const auto& component : SortedByOrder(std::move(waiting), OrderOf)) {
        if (!component || component->hadFirstFrame || !component->isRunning) continue;
        component->hadFirstFrame = true;
        Guarded(*component, "OnFirstFrame", [&] { component->OnFirstFrame(); });
    }
}

// Here and in both update runs, a component enabled since the last RunFirstFrames is passed over
// until it has had its first frame.
void Lifecycle::RunFixedSteps() {
    fixedSteps.Run([](Component& component) {
        if (component.hadFirstFrame) Guarded(component, "OnFixedStep", [&] { component.OnFixedStep(); });
    });
}

void Lifecycle::RunUpdates() {
    frames.Run([](Component& component) {
        if (component.hadFirstFrame) Guarded(component, "OnFrame", [&] { component.OnFrame(); });
    });
}

void Lifecycle::RunLateUpdates() {
    lateFrames.Run([](Component& component) {
        if (component.hadFirstFrame) Guarded(component, "OnLateFrame", [&] { component.OnLateFrame(); });
    });
}

void Lifecycle::SwitchOffDue() {
    // Empty targets count as due, which clears them out. At time 10, entries due at 9, 12 and 10
    // leave 12 waiting and move 9 and 10 to ending, in that order.
    const auto isDue = [](const LaterDestroy& later) { return !later.target || later.due <= Time::now; };
    const auto firstDue = std::stable_partition(laterDestroys.begin(), laterDestroys.end(), std::not_fn(isDue));
    ending.assign(std::move_iterator(firstDue), std::move_iterator(laterDestroys.end()));
    laterDestroys.erase(firstDue, laterDestroys.end());
    for (const LaterDestroy& later : std::vector(ending)) {
        if (const auto object = later.target.As<SceneObject>()) {
            SetActive(*object, false);
        } else if (const auto component = later.target.As<Component>()) {
            Disable(*component);
        }
    }
}

// A target that was switched on again since SwitchOffDue is destroyed all the same. What the
// callbacks hand to DestroyLater waits for the next SwitchOffDue.
void Lifecycle::RunDestroys() {
    for (const LaterDestroy& later : std::exchange(ending, {})) {
        if (const auto object = later.target.As<SceneObject>()) {
            DestroyNow(*object);
        } else if (const auto component = later.target.As<Component>()) {
            DestroyNow(*component);
        }
    }
}

void Lifecycle::FreeMemory() {
    if (endedObjects.empty() && endedComponents.empty()) return;
    // Disable leaves stopped components in these lists, so they must be dropped before their
    // memory goes. Whatever is still pinned stays for a later call.
    for (UpdateList* list : {&frames, &lateFrames, &fixedSteps}) list->DropStopped();
    std::erase_if(endedComponents, [](const auto& component) { return !component->IsPinned(); });
    std::erase_if(endedObjects, [](const auto& object) { return !object->IsPinnedBelow(); });
}

} // namespace engine
