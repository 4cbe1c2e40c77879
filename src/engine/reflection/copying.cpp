/*
 * Compares two records by their saved fields and makes deep copies of records through a Copier.
 * The comparison goes down through bases, fields, containers and shared records and stops at the
 * first difference. There Differ writes both values down, and on the way back up each level puts
 * its name or index in front, so the caller gets the full path. References and assets are equal
 * only if they mean the same object; their contents aren't entered.
 */
#include "engine/reflection/copying.h"

#include <set>

#include "engine/reflection/copier.h"
#include "engine/reflection/json.h"

namespace engine {
namespace {

class Comparer {
public:
    std::string difference;

    bool AreFieldsEqual(const TypeInfo& type, const void* a, const void* b) {
        // The base part comes first, so a difference there is the one reported. No class name is
        // added to the path for it.
        if (type.base &&
            !AreFieldsEqual(*type.Base(), type.toBase(const_cast<void*>(a)), type.toBase(const_cast<void*>(b)))) {
            return false;
        }
        for (const FieldInfo& field : type.fields) {
            if (!field.isSaved || AreValuesEqual(field.type(), field.In(a), field.In(b))) continue;
            Prepend(field.name);
            return false;
        }
        return true;
    }

private:
    bool AreValuesEqual(const ValueType& type, const void* a, const void* b) {
        switch (type.kind) {
            case ValueKind::LIST:
            case ValueKind::SET:
                return AreListsEqual(type, a, b);
            case ValueKind::DICTIONARY:
                return AreDictionariesEqual(type, a, b);
            case ValueKind::RECORD:
                return AreFieldsEqual(type.record(), a, b);
            case ValueKind::SHARED:
                return AreSharedEqual(type, a, b);
            case ValueKind::ASSET:
            case ValueKind::REFERENCE:
                return type.ObjectOf(a) == type.ObjectOf(b) || Differ(type, a, b);
            case ValueKind::EVENT:
                // Wired calls don't count as a difference, just as a SAVED copy leaves them out.
                return true;
            default:
                // Values of the remaining kinds are equal if they are written alike, so no
                // comparison is needed for each type.
                return WriteJson(type, a) == WriteJson(type, b) || Differ(type, a, b);
        }
    }

    bool Differ(const ValueType& type, const void* a, const void* b) {
        // The leading colon tells Prepend that no path has been written yet.
        difference = ": " + WriteJson(type, a) + " and " + WriteJson(type, b);
        return false;
    }

    bool AreListsEqual(const ValueType& type, const void* a, const void* b) {
        // A null list and an empty one differ, although both count 0 elements. Sets come here too
        // and are compared in the order they are kept in.
        const bool isSameNull = !type.list->isNull || type.list->isNull(a) == type.list->isNull(b);
        if (!isSameNull || type.list->count(a) != type.list->count(b)) return Differ(type, a, b);
        for (std::size_t index = 0; index < type.list->count(a); ++index) {
            if (AreValuesEqual(type.element(), type.list->at(a, index), type.list->at(b, index))) continue;
            Prepend("[" + std::to_string(index) + "]");
            return false;
        }
        return true;
    }

    using Entries = std::vector<std::pair<const void*, const void*>>;
    // The pairs point into the dictionary itself, so they hold only while it stays unchanged.
    static Entries EntriesOf(const ValueType& type, const void* dictionary) {
        Entries entries;
        type.dictionary->visit(dictionary, &entries, [](void* context, const void* key, const void* value) {
            static_cast<Entries*>(context)->emplace_back(key, value);
        });
        return entries;
    }
    bool AreDictionariesEqual(const ValueType& type, const void* a, const void* b) {
        const Entries left = EntriesOf(type, a);
        const Entries right = EntriesOf(type, b);
        if (left.size() != right.size()) return Differ(type, a, b);
        for (std::size_t index = 0; index < left.size(); ++index) {
            // Entries are paired by the order of the visit, so differing keys mean differing
            // dictionaries. Differ then replaces the text about the key with one about the whole
            // dictionaries.
            if (!AreValuesEqual(type.key(), left[index].first, right[index].first)) return Differ(type, a, b);
            if (AreValuesEqual(type.element(), left[index].second, right[index].second)) continue;
            Prepend("[" + WriteJson(type.key(), left[index].first) + "]");
            return false;
        }
        return true;
    }

    bool AreSharedEqual(const ValueType& type, const void* a, const void* b) {
        const void* left = type.ObjectOf(a);
        const void* right = type.ObjectOf(b);
        if (!left || !right || type.ClassOf(a) != type.ClassOf(b)) {
            // With a null on either side, only two nulls are equal. Objects of different classes
            // differ without a look at their fields.
            return left == right || Differ(type, a, b);
        }
        // A pair met before is either equal or still being compared further up, as a difference
        // would have ended everything. Taking it as equal ends loops, and a real difference is
        // still found further up.
        const bool isNew = compared.emplace(left, right).second;
        return !isNew || AreFieldsEqual(*type.ClassOf(a), left, right);
    }

    void Prepend(const std::string& place) {
        // A dot goes only before a field name. From ": 1 and 2", the places size, [2] and items
        // give "size: 1 and 2", "[2].size: 1 and 2" and "items[2].size: 1 and 2".
        const bool isInside = difference.front() != ':' && difference.front() != '[';
        difference = place + (isInside ? "." : "") + difference;
    }

    std::set<std::pair<const void*, const void*>> compared; // records can lie within themselves
};

} // namespace

std::shared_ptr<void> DeepCopy(const TypeInfo& type, const void* record) {
    // The copier is new and has no replacements, so references in the copy keep their targets.
    // Records shared within it stay shared among themselves.
    return Copier(Copier::SAVED).CopyRecord(type, record);
}

bool AreEqual(const TypeInfo& type, const void* a, const void* b, std::string* difference) {
    Comparer comparer;
    const bool areEqual = comparer.AreFieldsEqual(type, a, b);
    // The text is empty when both are equal, so whatever the caller had there is overwritten
    // either way.
    if (difference) *difference = comparer.difference;
    return areEqual;
}

} // namespace engine
