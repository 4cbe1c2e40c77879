/*
 * Turns the bytes of a save file back into a record of a described class, or throws
 * UnreadableStream when they don't fit it. Reader walks the plan of each record beside the members
 * that the stream names and copies values to the offsets in the plan. Values that lie in their
 * owner are filled at once by recursion; shared records are only made and queued, and the loop in
 * Read fills them later. What the stream leaves out becomes zero, empty or fresh, and a budget
 * limits how much work and memory the bytes can ask for.
 */
#include <algorithm>
#include <cstring>
#include <optional>
#include <unordered_map>

#include "engine/math/decimal.h"
#include "engine/reflection/stream.h"
#include "engine/reflection/stream_index.h"
#include "engine/reflection/stream_plan.h"

namespace engine {
namespace stream {
namespace {

[[noreturn]] void Refuse(std::string_view found, std::string_view expected) {
    throw UnreadableStream("the stream holds " + std::string(found) + " in place of " + std::string(expected));
}

// Fills records with what the stream says of them. Records that are shared are filled one after the other, so that
// long chains of them can't exhaust the stack.
class Reader {
public:
    // The budget grows with the input: a stream of 1,000,000 bytes may spend 64 * 1,000,000 +
    // 10,000,000 = 74,000,000.
    explicit Reader(std::span<const std::uint8_t> bytes)
        : index(bytes), classes(index.Classes().size()), budget(64 * bytes.size() + 10'000'000) {}

    std::shared_ptr<void> Read(const TypeInfo& type) {
        const StreamObject& root = index.Root();
        if (NameOf(root) != type.name) Refuse(NameOf(root), type.name);
        const auto record = Make(root, type).object;
        for (std::size_t at = 0; at < unfilled.size(); ++at) {
            // Fill may append to unfilled and so move its entries, hence the index and the copy
            // instead of an iterator or a reference.
            const Unfilled next = unfilled[at];
            Fill(next.plan, next.from, next.object);
        }
        return record;
    }

private:
    // What the members of a class in the stream are to us.
    struct ClassUse {
        const ClassPlan* plan = nullptr;
        std::vector<const FieldPlan*> fields; // by member; nullptr for those that we don't know
        std::vector<const FieldPlan*> missing;
    };
    struct Made {
        std::shared_ptr<void> object;
        const TypeInfo* type;
    };
    struct Unfilled {
        const ClassPlan& plan;
        const StreamObject& from;
        // Owned by its entry in shared, which lasts as long as the reader, so it stays alive even
        // when no field points to it any more.
        void* object;
    };

    // A short stream can ask for endless work and memory: by long runs of nothings, or by many references to one text
    // or record.
    void Spend(std::size_t amount) {
        if (amount > budget) throw UnreadableStream("the stream grows beyond measure");
        budget -= amount;
    }
    Input MembersOf(const StreamObject& object) {
        // Paid again on each walk, since many values may refer to one object in the stream and
        // each of them gets its own copy.
        Spend(object.end - object.start);
        return index.From(object.start);
    }
    StreamIndex::Elements ElementsOf(const StreamObject& array) {
        Spend(array.end - array.start);
        return {index, array};
    }

    std::string_view NameOf(const StreamObject& object) const {
        // Only for the kind CLASS is count the number of a class; for arrays it is their length.
        // Callers therefore compare the name before they use count to look up members.
        return object.kind == StreamObject::CLASS ? index.Classes()[object.count].name : "no record";
    }

    ClassUse& UseOf(const StreamObject& object, const ClassPlan& plan) {
        // classes got its full size in the constructor, so this reference stays good while nested
        // records look up theirs.
        ClassUse& use = classes[object.count];
        if (use.plan == &plan) return use;
        use = {&plan, {}, {}};
        const auto& members = index.Classes()[object.count].members;
        use.fields.resize(members.size());
        // Matched by name, so members may stand in another order than the fields; unknown ones
        // keep their nullptr.
        for (const FieldPlan& field : plan.fields) {
            const auto member =
                std::find_if(members.begin(), members.end(), [&](const auto& one) { return one.name == field.name; });
            if (member == members.end()) {
                use.missing.push_back(&field);
            } else {
                use.fields[static_cast<std::size_t>(member - members.begin())] = &field;
            }
        }
        return use;
    }

    const Made& Make(const StreamObject& from, const TypeInfo& type) {
        // Entered before the record is filled, so that records that refer to each other in a
        // circle come to an end: the second mention finds the entry and gets the same object.
        // Growth doesn't move the entries of an unordered_map, so the returned reference stays
        // good.
        const auto [made, isNew] = shared.try_emplace(&from);
        if (!isNew) return made->second;
        made->second = {type.makeShared(), &type};
        unfilled.push_back({PlanOf(type), from, made->second.object.get()});
        return made->second;
    }

    const TypeInfo& SaveableTypeOf(const StreamObject& object) const {
        // The name comes from the stream, so it may pick only classes that are marked saveable and
        // can be made as shared ones.
        const TypeInfo* type = Types::Find(NameOf(object));
        if (!type || !type->isSaveable || !type->makeShared) Refuse(NameOf(object), "a saveable class");
        return *type;
    }

    void Fill(const ClassPlan& plan, const StreamObject& from, void* record) {
        const ClassUse& use = UseOf(from, plan);
        const auto& members = index.Classes()[from.count].members;
        Spend(plan.fields.size());
        auto* start = static_cast<char*>(record);
        Input input = MembersOf(from);
        for (std::size_t at = 0; at < members.size(); ++at) {
            // Read even when the member is unknown to us, because only reading it moves input on
            // to the next one.
            const StreamValue value = index.ReadMember(input, members[at]);
            if (const FieldPlan* field = use.fields[at]) ReadValue(*field->value, value, start + field->offset);
        }
        // A new record may hold defaults of its own, and the one element or key that ReadSet and
        // ReadDictionary use again and again would keep what the entry before left in it.
        for (const FieldPlan* field : use.missing) SetNothing(*field->value, start + field->offset);
    }

    void ReadValue(const ValuePlan& plan, const StreamValue& value, void* target) {
        if (value.IsNothing()) return SetNothing(plan, target);
        switch (plan.type->kind) {
            // Compared with 0 rather than copied, since a bool may hold no other byte than 0 or 1.
            case ValueKind::BOOL:
                *static_cast<bool*>(target) = *PrimitiveAt(plan, value) != 0;
                return;
            case ValueKind::INT32:
            case ValueKind::INT64:
            case ValueKind::FLOAT:
            case ValueKind::DOUBLE:
                // Numbers can lie at any address in the stream, so they are copied as bytes; a
                // pointer of their own type would need alignment.
                std::memcpy(target, PrimitiveAt(plan, value), plan.type->size);
                return;
            case ValueKind::DECIMAL:
                return ReadDecimal(plan, value, *static_cast<Decimal*>(target));
            case ValueKind::STRING:
                *static_cast<std::string*>(target) = TextOf(value);
                return;
            case ValueKind::OPTIONAL_STRING:
                *static_cast<std::optional<std::string>*>(target) = TextOf(value);
                return;
            case ValueKind::SHARED:
                return ReadShared(plan, value, target);
            default:
                return ReadObject(plan, value, target);
        }
    }

    // Of a value whose parts lie in it.
    void ReadObject(const ValuePlan& plan, const StreamValue& value, void* target) {
        if (!value.object) Refuse("a number", plan.name);
        constexpr int deepest = 100;
        // Counts only values that lie in each other: a list of lists of records takes three
        // levels. Shared records start from 0 again, as Read fills them from its queue. A hundred
        // levels are read, one more is refused.
        if (depth == deepest) throw UnreadableStream("the stream's records lie too deep in each other");
        ++depth;
        const StreamObject& object = *value.object;
        switch (plan.type->kind) {
            case ValueKind::ENUMERATION:
                ReadEnumeration(plan, object, target);
                break;
            case ValueKind::RECORD:
                if (NameOf(object) != plan.name) Refuse(NameOf(object), plan.name);
                Fill(plan.Record(), object, target);
                break;
            case ValueKind::LIST:
                ReadList(plan, object, target);
                break;
            case ValueKind::SET:
                ReadSet(plan, object, target);
                break;
            case ValueKind::DICTIONARY:
                ReadDictionary(plan, object, target);
                break;
            default:
                ReadNumbers(plan, object, target);
        }
        --depth;
    }

    const std::uint8_t* PrimitiveAt(const ValuePlan& plan, const StreamValue& value) const {
        // The types have to be the same: an INT32 in the stream isn't widened for a field that is
        // an INT64.
        if (value.primitive != plan.primitive) Refuse("another type", plan.name);
        return value.primitiveAt;
    }

    void ReadDecimal(const ValuePlan& plan, const StreamValue& value, Decimal& target) const {
        const std::uint8_t* at = PrimitiveAt(plan, value);
        const auto number = Decimal::Parse(index.From(at).ReadText());
        if (!number) throw UnreadableStream("the stream holds a damaged decimal");
        target = *number;
    }

    std::string_view TextOf(const StreamValue& value) {
        if (!value.object || value.object->kind != StreamObject::TEXT) Refuse("another type", "a text");
        const std::string_view text = index.From(value.object->start).ReadText();
        // Paid for at each mention, as each makes a copy: 1,000 references to a text of 100,000
        // bytes cost 100,000,000.
        Spend(text.size());
        return text;
    }

    void ReadShared(const ValuePlan& plan, const StreamValue& value, void* target) {
        if (!value.object) Refuse("a number", plan.name);
        // The field gets the pointer now, though Read may fill the members of the record only
        // later.
        const auto& [object, type] = Make(*value.object, SaveableTypeOf(*value.object));
        if (!plan.type->SetShared(target, object, *type)) Refuse(type->name, plan.name);
    }

    void ReadEnumeration(const ValuePlan& plan, const StreamObject& object, void* target) {
        if (NameOf(object) != plan.name) Refuse(NameOf(object), plan.name);
        std::memcpy(target, PrimitiveAt(plan, MemberOf(object, enumerationValue)), sizeof(std::int32_t));
    }

    // Nothing when there is no such member.
    StreamValue MemberOf(const StreamObject& object, std::string_view name) {
        // Starts at the first member on each call, since a member's place is known only once those
        // before it are read.
        Input input = MembersOf(object);
        for (const StreamMember& member : index.Classes()[object.count].members) {
            const StreamValue value = index.ReadMember(input, member);
            if (member.name == name) return value;
        }
        return {};
    }

    // The array behind a member of a collection; nullptr when the collection leaves it out.
    const StreamObject* ArrayOf(const StreamObject& collection, std::string_view className, std::string_view member) {
        // Only the start of the name is compared. Elements that don't fit are refused when
        // ReadValue gets to them.
        if (!NameOf(collection).starts_with(className)) Refuse(NameOf(collection), className);
        const StreamObject* array = MemberOf(collection, member).object;
        if (array) ExpectArray(*array);
        return array;
    }
    static void ExpectArray(const StreamObject& object) {
        if (object.kind != StreamObject::OBJECTS && object.kind != StreamObject::PRIMITIVES)
            Refuse("a record", "an array");
    }

    void ReadNumbers(const ValuePlan& plan, const StreamObject& array, void* target) const {
        const std::size_t count = plan.type->count;
        if (array.kind != StreamObject::PRIMITIVES || array.primitive != plan.primitive || array.count != count) {
            Refuse("something else", std::to_string(count) + " numbers");
        }
        std::memcpy(target, index.From(array.start).Skip(plan.type->size), plan.type->size);
    }

    void ReadList(const ValuePlan& plan, const StreamObject& object, void* list) {
        const ListOperations& operations = *plan.type->list;
        operations.clear(list);
        // Lists of a fixed length stand as the bare array, without a class around it that tells
        // their size.
        if (operations.fixedCount > 0) return ReadArray(plan, object, list);
        const StreamObject* array = ArrayOf(object, listClass, listItems);
        const std::size_t count = SizeOf(object);
        if (count == 0) return;
        // The array may be longer than the list, for it can have spare room: with a size of 5 and
        // an array of 8, the last 3 stay unread.
        if (!array || count > array->count) throw UnreadableStream("the stream holds a list that is too short");
        StreamIndex::Elements items = ElementsOf(*array);
        for (std::size_t at = 0; at < count; ++at) {
            // A run of nothings takes few bytes for many elements, so the memory of each is paid
            // for before append makes it.
            Spend(plan.element->type->size);
            const StreamValue value = items.Next();
            ReadValue(*plan.element, value, operations.append(list));
        }
    }

    std::size_t SizeOf(const StreamObject& list) {
        const StreamValue size = MemberOf(list, listSize);
        if (size.primitive != Primitive::INT32) Refuse("another type", "the size of a list");
        return index.From(size.primitiveAt).ReadCount();
    }

    void ReadArray(const ValuePlan& plan, const StreamObject& array, void* list) {
        const ListOperations& operations = *plan.type->list;
        ExpectArray(array);
        if (array.count != operations.fixedCount) Refuse("another number of elements", plan.name);
        StreamIndex::Elements items = ElementsOf(array);
        for (std::size_t at = 0; at < operations.fixedCount; ++at) {
            ReadValue(*plan.element, items.Next(), const_cast<void*>(operations.at(list, at)));
        }
    }

    void ReadSet(const ValuePlan& plan, const StreamObject& object, void* set) {
        plan.type->list->clear(set);
        const StreamObject* array = ArrayOf(object, setClass, elements);
        if (!array) return;
        const auto element = plan.element->type->Make();
        StreamIndex::Elements items = ElementsOf(*array);
        for (std::size_t at = 0; at < array->count; ++at) {
            Spend(plan.element->type->size);
            ReadValue(*plan.element, items.Next(), element.get());
            plan.type->list->add(set, element.get());
        }
    }

    void ReadDictionary(const ValuePlan& plan, const StreamObject& object, void* dictionary) {
        plan.type->dictionary->clear(dictionary);
        const StreamObject* array = ArrayOf(object, dictionaryClass, pairs);
        if (!array) return;
        const auto key = plan.key->type->Make();
        StreamIndex::Elements items = ElementsOf(*array);
        for (std::size_t at = 0; at < array->count; ++at) {
            Spend(plan.key->type->size + plan.element->type->size);
            const StreamObject* pair = items.Next().object;
            if (!pair || !NameOf(*pair).starts_with(pairClass)) Refuse("something else", pairClass);
            // The key has to be complete before add, which returns the place of its value; the
            // value is then read right into that.
            ReadValue(*plan.key, MemberOf(*pair, pairKey), key.get());
            const StreamValue value = MemberOf(*pair, pairValue);
            ReadValue(*plan.element, value, plan.type->dictionary->add(dictionary, key.get()));
        }
    }

    // Numbers become 0 whatever default their class gives them. A record by value is done field by
    // field, so the same holds for the numbers in it.
    static void SetNothing(const ValuePlan& plan, void* target) {
        const ValueType& type = *plan.type;
        switch (type.kind) {
            case ValueKind::BOOL:
            case ValueKind::INT32:
            case ValueKind::INT64:
            case ValueKind::FLOAT:
            case ValueKind::DOUBLE:
            case ValueKind::ENUMERATION:
            case ValueKind::FLOATS:
            case ValueKind::INTEGERS:
                std::memset(target, 0, type.size);
                return;
            case ValueKind::STRING:
                return static_cast<std::string*>(target)->clear();
            case ValueKind::RECORD:
                for (const FieldPlan& field : plan.Record().fields) {
                    SetNothing(*field.value, static_cast<char*>(target) + field.offset);
                }
                return;
            default:
                // Decimals, optional texts, shared pointers and collections take the state of a
                // fresh value, which lives until copy has returned.
                type.copy(target, type.Make().get());
        }
    }

    // Has to stay before classes, which the constructor sizes by it, as members are set up in the
    // order of their declaration. shared and unfilled hold addresses of its objects.
    StreamIndex index;
    std::vector<ClassUse> classes; // by their number in the stream
    std::unordered_map<const StreamObject*, Made> shared;
    std::vector<Unfilled> unfilled;
    std::size_t budget;
    int depth = 0;
};

} // namespace
} // namespace stream

// The bytes are needed only until this returns, for texts and numbers are copied out of them. If
// something throws, no half-filled record gets out.
std::shared_ptr<void> ReadStream(const TypeInfo& type, std::span<const std::uint8_t> bytes) {
    return stream::Reader(bytes).Read(type);
}

} // namespace engine
