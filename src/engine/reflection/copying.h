#pragma once

#include <memory>

#include "engine/objects/shared.h"
#include "engine/reflection/type_info.h"

namespace engine {

// Copies a record with everything that lies in it or that it shares; what was shared once is shared once in the copy.
// Fields that are not saved keep their defaults, as if the record had been saved and read back. Assets and scene
// references stay what they are.
std::shared_ptr<void> DeepCopy(const TypeInfo& type, const void* record);
template <class T>
Shared<T> DeepCopy(const T& record);

// Whether two records hold the same, described field by described field. Says where they first differ.
bool AreEqual(const TypeInfo& type, const void* a, const void* b, std::string* difference = nullptr);

} // namespace engine
