/*
 * Reuses objects made from templates. Take hands out a free object of the same template or makes
 * one and marks it with a PooledObject; Return finds that mark and puts the object back on the
 * free list of its template.
 */
#include "engine/assets/object_pool.h"

#include <unordered_map>

#include "engine/async/timed_calls.h"
#include "engine/objects/component.h"
#include "engine/reflection/copier.h"
#include "engine/reflection/type_builder.h"

namespace engine {

// Marks the objects of the pool. Whoever destroys one takes it out by that.
class PooledObject final : public Component {
public:
    Asset<ObjectTemplate> source;
    bool isFree = false;

    void Return();

    static void Describe(TypeBuilder<PooledObject>& type) { type.Base<Component>(); }
};

namespace {

std::unordered_map<const ObjectTemplate*, std::vector<Ref<PooledObject>>> freeObjects;

Ref<PooledObject> TakeFree(const ObjectTemplate* source) {
    auto& free = freeObjects[source];
    // An entry may have been destroyed since it was returned. Such entries are dropped until a
    // living one turns up or the list is empty.
    while (!free.empty()) {
        const Ref<PooledObject> last = free.back();
        free.pop_back();
        if (last) return last;
    }
    return {};
}

void ResetPose(const SceneObject& prototype, SceneObject& object) {
    const TypeInfo& type = object.transform->Type();
    Copier(Copier::ALL)
        .CopyFields(type, type.fromTrackable(prototype.transform.Get()), type.fromTrackable(object.transform.Get()));
    // The copied fields were written without passing through the setters, so one is called with
    // the value that is already there.
    object.transform->SetLocalScale(object.transform->LocalScale());
}

} // namespace

void PooledObject::Return() {
    // A second return must do nothing: listed twice, the object would be handed to two takers at
    // once.
    if (isFree) return;
    isFree = true;
    object->SetActive(false);
    object->SetParent({}, false);
    freeObjects[source.Get()].emplace_back(this);
}

Ref<SceneObject> ObjectPool::Take(const Asset<ObjectTemplate>& source, Ref<SceneObject> parent) {
    if (const auto free = TakeFree(source.Get())) {
        free->isFree = false;
        const Ref<SceneObject> object = free->object;
        // The object is still switched off while it gets its parent and pose, so it is switched on
        // only in its final place.
        object->SetParent(std::move(parent), false);
        ResetPose(source->Prototype(), *object);
        object->SetActive(source->Prototype().IsActiveSelf());
        return object;
    }
    const Ref<SceneObject> made = Instantiate(source, std::move(parent));
    const auto mark = static_cast<PooledObject*>(&made->Add(TypeInfoOf<PooledObject>()));
    mark->source = source;
    return made;
}

void ObjectPool::Return(Ref<SceneObject> object, float delay) {
    if (!object) return;
    const Ref<PooledObject> pooled = object->Get<PooledObject>();
    if (!pooled) return Destroy(object, delay);
    const Callback<> later(pooled.Get(), &PooledObject::Return);
    // The latest call decides. After Return(object, 5) and then Return(object), the object goes
    // back at once, and the old timer cannot take it from its next user.
    TimedCalls::Cancel(later);
    if (delay > 0) {
        TimedCalls::Once(later, delay);
    } else {
        pooled->Return();
    }
}

void ObjectPool::Clear() { freeObjects.clear(); }

} // namespace engine
