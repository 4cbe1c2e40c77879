#pragma once

#include <memory>
#include <typeinfo>

#include "engine/objects/shared.h"
#include "engine/reflection/type_info.h"

namespace engine {

// Copies a record with everything that lies in it or that it shares; what was shared once is shared once in the copy.
// Fields that are not saved keep their defaults, as if the record had been saved and read back. Assets and scene
// references stay what they are.
std::shared_ptr<void> DeepCopy(const TypeInfo& type, const void* record);

template <class T>
Shared<T> DeepCopy(const T& record) {
    const TypeInfo& type = Types::Get(typeid(record));
    const auto copy = DeepCopy(type, WholeObject(&record));
    return Shared<T>(std::shared_ptr<T>(copy, static_cast<T*>(type.Upcast(copy.get(), Types::Get(typeid(T))))));
}

// Whether two records hold the same saved values, field by field. Says where they first differ.
bool AreEqual(const TypeInfo& type, const void* a, const void* b, std::string* difference = nullptr);

template <class T>
bool AreEqual(const T& a, const T& b, std::string* difference = nullptr) {
    return typeid(a) == typeid(b) && AreEqual(Types::Get(typeid(a)), WholeObject(&a), WholeObject(&b), difference);
}

} // namespace engine
