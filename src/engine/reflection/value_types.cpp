/*
 * Instantiates ValueTypeOf explicitly for plain values, vectors, a few lists and two kinds of Ref,
 * so that its code for them is emitted in this translation unit.
 */
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace engine {

// value_type.h only declares the template, so these lines need its definition in sight from one of
// the includes.
template const ValueType& ValueTypeOf<bool>();
template const ValueType& ValueTypeOf<std::int32_t>();
template const ValueType& ValueTypeOf<float>();
template const ValueType& ValueTypeOf<std::string>();
template const ValueType& ValueTypeOf<Decimal>();
template const ValueType& ValueTypeOf<Vector2>();
template const ValueType& ValueTypeOf<Vector3>();
template const ValueType& ValueTypeOf<Quaternion>();
template const ValueType& ValueTypeOf<Colour>();
template const ValueType& ValueTypeOf<Event<>>();
template const ValueType& ValueTypeOf<std::vector<std::string>>();
template const ValueType& ValueTypeOf<std::vector<std::int32_t>>();
template const ValueType& ValueTypeOf<std::vector<float>>();
template const ValueType& ValueTypeOf<Ref<SceneObject>>();
template const ValueType& ValueTypeOf<Ref<Transform>>();

} // namespace engine
