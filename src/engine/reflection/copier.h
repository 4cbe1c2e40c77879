#pragma once

#include <memory>
#include <unordered_map>

#include "engine/reflection/type_info.h"

namespace engine {

// Copies objects field by described field. A shared record is copied once, however often it is met.
class Copier {
public:
    enum Fields { ALL, SAVED };
    explicit Copier(Fields fields) : fields(fields) {}

    // References and wired calls to the first object will go to the second one.
    void Replace(const Trackable& from, Trackable& to) { replacements.emplace(&from, &to); }

    void CopyFields(const TypeInfo& type, const void* from, void* to);
    std::shared_ptr<void> CopyRecord(const TypeInfo& type, const void* record);

private:
    void CopyValue(const ValueType& type, const void* from, void* to);
    void CopyList(const ValueType& type, const void* from, void* to);
    void CopyDictionary(const ValueType& type, const void* from, void* to);
    void CopyShared(const ValueType& type, const void* from, void* to);
    void CopyReference(const ValueType& type, const void* from, void* to);
    void CopyCalls(const ValueType& type, const void* from, void* to);
    WiredCall Redirected(const WiredCall& call);

    Fields fields;
    std::unordered_map<const Trackable*, Trackable*> replacements;
    std::unordered_map<const void*, std::shared_ptr<void>> copies;
};

} // namespace engine
