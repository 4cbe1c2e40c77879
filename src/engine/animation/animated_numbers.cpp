/*
 * Turns a name such as "Transform.localPosition.y" into an object that reads and writes up to four
 * floats. Find takes the name apart and picks one of three kinds: a switch, a material value, or
 * numbers in a component's described fields. For fields it walks the reflected types down to a raw
 * place in memory, which FieldNumbers then reads and writes directly. Whoever holds the result
 * must ask IsAlive before later reads and writes, as those go to the target unchecked. What can't
 * be found or is no number ends in an exception whose text tells the reason.
 */
#include "engine/animation/animated_numbers.h"

#include <algorithm>
#include <stdexcept>

#include "engine/objects/scene_object.h"
#include "engine/objects/wired_calls.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/renderer.h"

namespace engine {
namespace {

// These overloads give objects and components the same two operations, so that Activity can be
// written once for both.
bool IsOn(const SceneObject& object) { return object.IsActiveSelf(); }
bool IsOn(const Component& component) { return component.IsEnabled(); }
void Switch(SceneObject& object, bool isOn) { object.SetActive(isOn); }
void Switch(Component& component, bool isOn) { component.SetEnabled(isOn); }

// Whether a component or an object is switched on.
template <class Target>
class Activity final : public AnimatedNumbers {
public:
    explicit Activity(Target& target) : target(target) {}
    bool IsAlive() const override { return bool(target); }
    Values Read() const override { return {IsOn(*target) ? 1.0f : 0.0f}; }
    void Write(const Values& values) override {
        // A blend passes through values between 0 and 1, so the switch turns at the middle: 0.49
        // is off and 0.5 is on.
        const bool isOn = values[0] >= 0.5f;
        // Tracks write again and again while a clip runs, so the target is switched just when its
        // state really differs.
        if (isOn != IsOn(*target)) Switch(*target, isOn);
    }

private:
    Ref<Target> target;
};

class MaterialValue final : public AnimatedNumbers {
public:
    MaterialValue(Renderer& renderer, std::string name) : renderer(renderer), name(std::move(name)) {
        if (renderer.materials.empty()) throw std::runtime_error(renderer.Name() + " has no material");
        // The member is read through this->name because the parameter of the same name has already
        // been moved from. A name that is a vector neither in the first material nor in the global
        // values counts as a single float.
        const bool isVector =
            renderer.materials[0]->FindVector(this->name) || GlobalShaderValues().FindVector(this->name);
        count = isVector ? 4 : 1;
    }
    // The list of materials was filled at construction but may have changed since, so it is
    // checked again before materials[0] is used.
    bool IsAlive() const override { return renderer && !renderer->materials.empty() && renderer->materials[0]; }
    Values Read() const override {
        const Material& material = *renderer->materials[0];
        if (count == 1) return {material.GetFloat(name)};
        const Vector4 vector = material.GetVector(name);
        return {vector.x, vector.y, vector.z, vector.w};
    }
    void Write(const Values& values) override {
        const auto material = renderer->OwnMaterial();
        if (count == 1) {
            material->SetFloat(name, values[0]);
        } else {
            material->SetVector(name, {values[0], values[1], values[2], values[3]});
        }
    }

private:
    Ref<Renderer> renderer;
    std::string name;
};

// Numbers that lie in a component's memory, as floats, integers or truth values. The pointer is a
// plain one and does not keep the component alive, which is why the Ref beside it is tested first.
template <class Number>
class FieldNumbers final : public AnimatedNumbers {
public:
    // The length must not go beyond four, since Read and Write use it to index Values.
    FieldNumbers(Component& component, void* field, std::size_t length) : component(component) {
        count = length;
        numbers = static_cast<Number*>(field);
    }
    bool IsAlive() const override { return bool(component); }
    Values Read() const override {
        Values values{};
        for (std::size_t index = 0; index < count; ++index) values[index] = static_cast<float>(numbers[index]);
        return values;
    }
    void Write(const Values& values) override {
        bool hasChanged = false;
        for (std::size_t index = 0; index < count; ++index) {
            const Number number = As(values[index]);
            // The comparison has to come before the assignment. The component is then told once
            // after the whole loop, however many of its numbers changed, and not at all when they
            // stayed the same.
            hasChanged |= number != numbers[index];
            numbers[index] = number;
        }
        if (hasChanged) component->OnFieldsAnimated();
    }

private:
    static Number As(float value) {
        // A plain cast would make any number but 0 true, even 0.1 at the start of a blend.
        // Integers do take the plain cast below, which drops the fraction: 2.9 becomes 2.
        if constexpr (std::is_same_v<Number, bool>) return value >= 0.5f;
        return static_cast<Number>(value);
    }
    Ref<Component> component;
    Number* numbers;
};

// A value found by its path: what it is, and where it lies in memory.
struct Field {
    const ValueType* type;
    void* place;
};

// Takes the part before the first dot off the path: "lens.fieldOfView" gives "lens" and leaves
// "fieldOfView". Without a dot the whole path is taken, and the min keeps the cut within its size:
// for "active" it removes 6 characters, not 7.
std::string_view CutFirst(std::string_view& path) {
    const std::string_view first = path.substr(0, path.find('.'));
    path.remove_prefix(std::min(first.size() + 1, path.size()));
    return first;
}

// Looks through the entries with a callback that can capture nothing, so the wanted name and the
// result travel in the context. The result loses its const because animations write to it.
void* FindEntry(const ValueType& type, const void* dictionary, std::string_view name) {
    struct Search {
        std::string_view name;
        const void* found = nullptr;
    } search{name};
    // Must come first, as the callback reads each key as a std::string.
    if (type.key().kind != ValueKind::STRING) throw std::runtime_error("its entries have no names");
    type.dictionary->visit(dictionary, &search, [](void* context, const void* key, const void* value) {
        auto& wanted = *static_cast<Search*>(context);
        if (*static_cast<const std::string*>(key) == wanted.name) wanted.found = value;
    });
    if (!search.found) throw std::runtime_error("there is no " + std::string(name));
    return const_cast<void*>(search.found);
}

// Also within records and dictionaries, as in "lens.fieldOfView" and "movements.strike.weight". What is left of the
// path names one of several numbers.
Field FindField(const Component& component, std::string_view& path) {
    const TypeInfo* owner = &component.Type();
    void* place = owner->fromTrackable(const_cast<Component*>(&component));
    // Each round goes one level deeper, with owner and place moving together. For
    // "movements.strike.weight" the first round finds the dictionary, takes its entry "strike" and
    // sees that it is a record; the second finds "weight" in that record and returns with an empty
    // path. For "localPosition.y" the first round returns and leaves "y".
    for (;;) {
        const std::string name(CutFirst(path));
        const FieldInfo* found = owner->FindField(name, place);
        if (!found) throw std::runtime_error(owner->name + " has no field " + name);
        const ValueType* type = &found->type();
        place = found->In(place);
        if (type->kind == ValueKind::DICTIONARY) {
            place = FindEntry(*type, place, CutFirst(path));
            type = &type->element();
        }
        if (type->kind != ValueKind::RECORD) return {type, place};
        owner = &type->record();
    }
}

std::unique_ptr<AnimatedNumbers> FindNumbers(Component& component, std::string_view path) {
    const Field field = FindField(component, path);
    if (field.type->kind == ValueKind::FLOATS && path.empty()) {
        auto numbers = std::make_unique<FieldNumbers<float>>(component, field.place, field.type->count);
        numbers->isRotation = field.type->isRotation;
        return numbers;
    }
    // A rotation is moved as a whole, so a single letter of one falls through to the exception at
    // the end.
    if (field.type->kind == ValueKind::FLOATS && path.size() == 1 && !field.type->isRotation) {
        // A letter missing from one of the texts gives npos there, so the smaller result is the
        // match: "g" gives npos and 1, hence 1. The check against the count turns away unknown
        // letters as well as "w" on a value of three numbers.
        const std::size_t index = std::min(std::string_view("xyzw").find(path), std::string_view("rgba").find(path));
        if (index < field.type->count) {
            return std::make_unique<FieldNumbers<float>>(component, static_cast<float*>(field.place) + index, 1);
        }
    }
    if (path.empty() && field.type->kind == ValueKind::FLOAT) {
        return std::make_unique<FieldNumbers<float>>(component, field.place, 1);
    }
    if (path.empty() && field.type->kind == ValueKind::INT32) {
        return std::make_unique<FieldNumbers<std::int32_t>>(component, field.place, 1);
    }
    if (path.empty() && field.type->kind == ValueKind::BOOL) {
        return std::make_unique<FieldNumbers<bool>>(component, field.place, 1);
    }
    throw std::runtime_error("it is no number");
}

} // namespace

// "active" is compared before the name is cut, as it has no class in front. After the class is cut
// off, "enabled" means its switch, a leading underscore a material value, and the rest a described
// field.
std::unique_ptr<AnimatedNumbers> AnimatedNumbers::Find(const std::string& name, SceneObject& object) {
    if (name == "active") return std::make_unique<Activity<SceneObject>>(object);
    std::string_view path = name;
    const std::string className(CutFirst(path));
    Component* component = FindComponent(object, className);
    if (!component) throw std::runtime_error(object.name + " has no component " + className);
    if (path == "enabled") return std::make_unique<Activity<Component>>(*component);
    if (!path.starts_with('_')) return FindNumbers(*component, path);
    auto* renderer = dynamic_cast<Renderer*>(component);
    if (!renderer) throw std::runtime_error(className + " has no material");
    return std::make_unique<MaterialValue>(*renderer, std::string(path));
}

} // namespace engine
