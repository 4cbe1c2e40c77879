/*
 * Makes living objects from templates, directly or through a handle that loads the template first.
 * Copy builds the tree with its fields, and Lifecycle::Start then sets its components going.
 * Copies of a handle share one State, in which isDone and isReleased decide whether a load that
 * ends may still make the object.
 */
#include "engine/assets/object_template.h"

#include "engine/assets/object_copier.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene.h"

namespace engine {
namespace {

SceneObject& Copy(const SceneObject& prototype, SceneObject* parent) {
    // With a parent no scene is passed; only an object without one needs a scene of its own.
    Scene* scene = parent ? nullptr : Scenes::ForNewObjects().Get();
    SceneObject& made = Lifecycle::Make(prototype.name, parent, scene, prototype.transform->Type());
    ObjectCopier copier;
    copier.AddTree(prototype, made);
    copier.CopyFields();
    return made;
}

} // namespace

Ref<SceneObject> Instantiate(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent) {
    const Ref<SceneObject> made = Copy(source->Prototype(), parent.Get());
    Lifecycle::Start({made.Get()});
    return made;
}

Ref<SceneObject> Instantiate(const Asset<ObjectTemplate>& source, const Vector3& position, const Quaternion& rotation,
                             Ref<SceneObject> parent) {
    const Ref<SceneObject> made = Copy(source->Prototype(), parent.Get());
    // The pose is set before Start, so components already find the object in its place when they
    // are created and enabled.
    made->transform->SetPosition(position);
    made->transform->SetRotation(rotation);
    Lifecycle::Start({made.Get()});
    return made;
}

InstanceHandle InstanceHandle::Make(AssetReference<ObjectTemplate> source, Ref<SceneObject> parent,
                                    Callback<Ref<SceneObject>> completed) {
    InstanceHandle handle;
    handle.state = std::make_shared<State>();
    handle.state->source = std::move(source);
    // Kept apart because a parent that has gone looks the same as none. Without it, the object
    // would turn up at the top of a scene instead of not being made.
    handle.state->hasParent = bool(parent);
    handle.state->parent = std::move(parent);
    handle.state->completed = std::move(completed);
    Load(handle.state);
    return handle;
}

Task<void> InstanceHandle::Load(std::shared_ptr<State> state) {
    const auto source = co_await Assets::Load(state->source);
    Complete(*state, source);
}

void InstanceHandle::Complete(State& state, const Asset<ObjectTemplate>& source) {
    // Both Load and WaitForCompletion end here, and the later one must do nothing, or there would
    // be two objects and two calls.
    if (state.isDone || state.isReleased) return;
    // Set first, since the new components or the callback may ask this handle again before this
    // returns.
    state.isDone = true;
    if (source && (state.parent || !state.hasParent)) state.object = Instantiate(source, state.parent);
    state.completed(state.object);
}

Ref<SceneObject> InstanceHandle::WaitForCompletion() {
    if (!IsValid()) return {};
    // The callback may release or overwrite this very handle; the copy keeps the state alive until
    // the result is returned.
    const auto kept = state;
    if (!kept->isDone) Complete(*kept, Assets::Get(kept->source));
    return kept->object;
}

void InstanceHandle::Release() {
    if (!IsValid()) return;
    state->isReleased = true;
    Destroy(state->object);
}

} // namespace engine
