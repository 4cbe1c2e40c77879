/*
 * Turns a record of a described class into the bytes of a save file by walking its plan. Numbers,
 * enumerations and the first mention of a text go straight into their owner; other values leave a
 * reference there and wait in a queue. The loop in Write takes them in order, and writing one may
 * add more, until none is left. All ids come from one counter, and tables by shape, text and
 * address let later mentions use an id again.
 */
#include <algorithm>
#include <bit>
#include <cstring>
#include <optional>
#include <utility>

#include "engine/math/decimal.h"
#include "engine/reflection/stream.h"
#include "engine/reflection/stream_ids.h"
#include "engine/reflection/stream_plan.h"

namespace engine {
namespace stream {
namespace {

// The bytes of a file as they grow.
class Output {
public:
    template <class Number>
    void Add(Number number) {
        std::memcpy(Grow(sizeof(Number)), &number, sizeof(Number));
    }
    void AddBytes(const void* from, std::size_t count) { std::memcpy(Grow(count), from, count); }
    void AddText(std::string_view text) {
        std::size_t length = text.size();
        // Seven bits a byte, the lowest first, with the top bit set while more follow. A length of
        // 300 gives 172, which is 300 | 128 cut to a byte, and then 2, which is 300 >> 7.
        for (; length > 127; length >>= 7) Add(static_cast<std::uint8_t>(length | 128));
        Add(static_cast<std::uint8_t>(length));
        AddBytes(text.data(), text.size());
    }
    std::vector<std::uint8_t> Take() {
        bytes.resize(used);
        return std::move(bytes);
    }

private:
    // The pointer holds only until the next call, which may move the bytes. bytes.size() is the
    // room and used what is filled: a first request for 4 bytes makes room for 16388, and a small
    // one that no longer fits then for 65552.
    std::uint8_t* Grow(std::size_t count) {
        if (used + count > bytes.size()) bytes.resize(std::max(4 * bytes.size(), used + count + 16384));
        return bytes.data() + std::exchange(used, used + count);
    }

    std::vector<std::uint8_t> bytes;
    std::size_t used = 0;
};

// Ids by the number of a shape; 0 when there is none yet.
class Ids {
public:
    std::int32_t& operator[](std::size_t number) {
        // May move the ids, so a reference from an earlier call must not be used after this.
        if (number >= ids.size()) ids.resize(number + 64);
        return ids[number];
    }

private:
    std::vector<std::int32_t> ids;
};

// Objects are written in the order in which somebody refers to them, each after the whole of the one before. Values
// such as enumerations stand inside their owner.
class Writer {
public:
    std::vector<std::uint8_t> Write(const ClassPlan& root, const void* record) {
        AddKind(RecordKind::HEADER);
        for (const std::int32_t number : {rootId, -1, 1, 0}) output.Add(number);
        for (const Library library : {Library::SAVEABLE_CLASSES, Library::SETS}) {
            AddKind(RecordKind::LIBRARY);
            output.Add(library);
            output.AddText(NameOf(library));
        }
        // Entered before anything is written, so that a record that points back at the root refers
        // to its id instead of writing it a second time.
        sharedIds[record] = rootId;
        WriteRecord(root, rootId, record);
        // The copy is needed because WriteObject can append to waiting, which may move its
        // entries.
        for (std::size_t at = 0; at < waiting.size(); ++at) WriteObject(Waiting(waiting[at]));
        AddKind(RecordKind::END);
        return output.Take();
    }

private:
    // ITEMS is the array behind a list, set or dictionary, an object with an id of its own. A list
    // without a fixed length therefore takes two turns: WHOLE for its class and size, then ITEMS.
    enum class Part { WHOLE, ITEMS, COMPARER };
    struct Waiting {
        std::int32_t id;
        Part part;
        const ValuePlan* plan;
        const ClassPlan* record; // of shared records: the class that they were made as
        // Only an address: the value is read when its turn comes, so it has to stay in place and
        // unchanged until Write ends.
        const void* value;
    };

    static constexpr std::int32_t rootId = 1;

    void AddKind(RecordKind kind) { output.Add(kind); }

    void BeginClass(const ClassShape& shape, std::int32_t id) {
        // The first object of a shape carries the definition, later ones only the id of that first
        // one. For enumerations and entries of dictionaries these ids are negative: if -7 brought
        // the definition, -8 is followed by -7.
        std::int32_t& first = classIds[shape.number];
        AddKind(first ? RecordKind::CLASS_AS_BEFORE : shape.kind);
        output.Add(id);
        if (first) {
            output.Add(first);
        } else {
            output.AddBytes(shape.definition.data(), shape.definition.size());
            first = id;
        }
    }

    void Refer(std::int32_t id) {
        AddKind(RecordKind::REFERENCE);
        output.Add(id);
    }
    // To an object that is written later.
    void Refer(Part part, const ValuePlan& plan, const void* value, const ClassPlan* record = nullptr) {
        const std::int32_t id = NewId();
        waiting.push_back({id, part, &plan, record, value});
        Refer(id);
    }
    // To one that several owners share; value is what tells it from others.
    void ReferOnce(std::int32_t& known, Part part, const ValuePlan& plan, const void* value = nullptr,
                   const ClassPlan* record = nullptr) {
        if (known) {
            ReferAgain(known);
        } else {
            // Refer takes its id from NewId, which returns this same nextId, so nothing may ask
            // for an id in between.
            known = nextId;
            Refer(part, plan, value, record);
        }
    }
    // Ids are counted by mentions, except for one that only repeats the last.
    void ReferAgain(std::int32_t id) {
        // With nextId 10 and lastId 9, a mention of 9 changes neither, while one of 5 makes them
        // 11 and 5, so that no object gets the id 10.
        if (id != lastId) ++nextId;
        lastId = id;
        Refer(id);
    }
    std::int32_t NewId() { return lastId = nextId++; }

    void AddNothings(std::size_t count) {
        if (count == 0) return;
        // A byte holds a run of up to 255; one of 300 needs the longer form with four bytes for
        // its count.
        if (count == 1) {
            AddKind(RecordKind::NOTHING);
        } else if (count < 256) {
            AddKind(RecordKind::FEW_NOTHINGS);
            output.Add(static_cast<std::uint8_t>(count));
        } else {
            AddKind(RecordKind::MANY_NOTHINGS);
            output.Add(static_cast<std::int32_t>(count));
        }
    }

    void WriteText(std::string_view text) {
        // The keys are views of the record's own texts, so these have to stay where they are until
        // the file is done.
        std::int32_t& known = texts[text];
        if (known) return ReferAgain(known);
        AddKind(RecordKind::TEXT);
        output.Add(known = NewId());
        output.AddText(text);
    }

    static bool IsNothing(const ValuePlan& plan, const void* value) {
        // An empty text or list isn't nothing: it is written as an object, and only a missing
        // value, a null pointer or a list that isNull reports counts.
        switch (plan.type->kind) {
            case ValueKind::OPTIONAL_STRING:
                return !*static_cast<const std::optional<std::string>*>(value);
            case ValueKind::SHARED:
                return !plan.type->ObjectOf(value);
            case ValueKind::LIST:
                return plan.type->list->isNull && plan.type->list->isNull(value);
            default:
                return false;
        }
    }

    void WriteValue(const ValuePlan& plan, const void* value) {
        if (IsNothing(plan, value)) return AddNothings(1);
        switch (plan.type->kind) {
            case ValueKind::DECIMAL:
                return output.AddText(static_cast<const Decimal*>(value)->ToText());
            case ValueKind::STRING:
                return WriteText(*static_cast<const std::string*>(value));
            case ValueKind::OPTIONAL_STRING:
                return WriteText(**static_cast<const std::optional<std::string>*>(value));
            case ValueKind::ENUMERATION:
                // Stands inside its owner, so nothing refers to it, but its id still comes off the
                // common counter, negated.
                BeginClass(plan.shape, -NewId());
                return output.AddBytes(value, sizeof(std::int32_t));
            case ValueKind::SHARED:
                return WriteShared(plan, value);
            case ValueKind::RECORD:
            case ValueKind::LIST:
            case ValueKind::SET:
            case ValueKind::DICTIONARY:
            case ValueKind::FLOATS:
            case ValueKind::INTEGERS:
                return Refer(Part::WHOLE, plan, value);
            default:
                return output.AddBytes(value, plan.type->size);
        }
    }

    void WriteShared(const ValuePlan& plan, const void* value) {
        const TypeInfo* type = plan.type->ClassOf(value);
        if (!type) throw std::logic_error("no types.cpp lists a class derived from " + plan.name);
        const void* object = plan.type->ObjectOf(value);
        // The address tells shared objects apart, so each is written once. Its plan goes along
        // because it may be of a class derived from the declared one, which is all that plan
        // knows.
        ReferOnce(sharedIds[object], Part::WHOLE, plan, object, &PlanOf(*type));
    }

    void WriteObject(const Waiting& object) {
        const ValuePlan& plan = *object.plan;
        if (object.part == Part::COMPARER) return BeginClass(plan.comparerShape, object.id);
        const bool isWhole = object.part == Part::WHOLE;
        switch (plan.type->kind) {
            case ValueKind::RECORD:
                return WriteRecord(plan.Record(), object.id, object.value);
            case ValueKind::SHARED:
                return WriteRecord(*object.record, object.id, object.value);
            case ValueKind::LIST:
                // A list of a fixed length has no class around it: its WHOLE is already the array,
                // just as ReadArray expects it.
                if (isWhole && plan.type->list->fixedCount == 0) return WriteList(plan, object.id, object.value);
                return WriteItems(plan, object.id, object.value);
            case ValueKind::SET:
                return isWhole ? WriteSet(plan, object.id, object.value) : WriteItems(plan, object.id, object.value);
            case ValueKind::DICTIONARY:
                return isWhole ? WriteDictionary(plan, object.id, object.value)
                               : WritePairs(plan, object.id, object.value);
            default:
                return WriteNumbers(plan, object.id, object.value);
        }
    }

    void WriteRecord(const ClassPlan& plan, std::int32_t id, const void* record) {
        BeginClass(plan.shape, id);
        // Values carry no names, so they have to come in the order in which the definition of the
        // shape lists the members.
        for (const FieldPlan& field : plan.fields) {
            WriteValue(*field.value, static_cast<const char*>(record) + field.offset);
        }
    }

    void WriteList(const ValuePlan& plan, std::int32_t id, const void* list) {
        const auto count = static_cast<std::int32_t>(plan.type->list->count(list));
        BeginClass(plan.shape, id);
        if (count == 0) {
            ReferOnce(emptyIds[plan.shape.number], Part::ITEMS, plan, list);
        } else {
            Refer(Part::ITEMS, plan, list);
        }
        output.Add(count);
        output.Add(count); // as many changes
    }

    void WriteSet(const ValuePlan& plan, std::int32_t id, const void* set) {
        const std::size_t count = plan.type->list->count(set);
        // The shape for an empty set lacks the member for the items, so the reference below has to
        // be left out in the same case.
        BeginClass(count ? plan.shape : plan.emptyShape, id);
        WriteHashing(*plan.element, count);
        if (count) Refer(Part::ITEMS, plan, set);
    }

    void WriteDictionary(const ValuePlan& plan, std::int32_t id, const void* dictionary) {
        const std::size_t count = plan.type->dictionary->count(dictionary);
        BeginClass(count ? plan.shape : plan.emptyShape, id);
        WriteHashing(*plan.key, count);
        if (count) Refer(Part::ITEMS, plan, dictionary);
    }

    // The number of changes, the comparer and the room for entries.
    void WriteHashing(const ValuePlan& hashed, std::size_t count) {
        output.Add(static_cast<std::int32_t>(count));
        ReferOnce(comparerIds[hashed.comparerShape.number], Part::COMPARER, hashed);
        // Once there is an entry, the room is at least 3: 2 entries give 3, 10 give 10 and none
        // give 0.
        output.Add(static_cast<std::int32_t>(count ? std::max<std::size_t>(count, 3) : 0));
    }

    // Lists have room for 4, 8, 16 ... elements.
    static std::size_t RoomOf(const ValuePlan& plan, std::size_t count) {
        const bool isTight = plan.type->kind == ValueKind::SET || plan.type->list->fixedCount > 0 ||
                             plan.element->type->kind == ValueKind::ENUMERATION;
        if (isTight || count == 0) return count;
        // 5 elements give 8, 8 stay 8, and a single one, for which bit_ceil returns 1, is lifted
        // to 4.
        return std::max<std::size_t>(std::bit_ceil(count), 4);
    }

    void BeginArray(const ValuePlan& element, std::int32_t id, std::size_t count) {
        const auto length = static_cast<std::int32_t>(count);
        const MemberType type = element.arrayMark.type;
        if (type == MemberType::PRIMITIVE_ARRAY || type == MemberType::TEXT_ARRAY) {
            AddKind(type == MemberType::TEXT_ARRAY ? RecordKind::TEXT_ARRAY : RecordKind::PRIMITIVE_ARRAY);
            output.Add(id);
            output.Add(length);
            if (type == MemberType::PRIMITIVE_ARRAY) output.Add(element.primitive);
        } else {
            BeginObjectArray(element.mark, id, length);
        }
    }

    void BeginObjectArray(const TypeMark& elementMark, std::int32_t id, std::int32_t length) {
        // Relies on the order of MemberType: OBJECT_ARRAY and the values after it have to be the
        // kinds of arrays.
        const bool isOfArrays = elementMark.type >= MemberType::OBJECT_ARRAY;
        constexpr std::int32_t dimensions = 1;
        AddKind(RecordKind::ARRAY);
        output.Add(id);
        output.Add(isOfArrays);
        output.Add(dimensions);
        output.Add(length);
        output.Add(elementMark.type);
        output.AddBytes(elementMark.details.data(), elementMark.details.size());
    }

    void WriteItems(const ValuePlan& plan, std::int32_t id, const void* list) {
        const ListOperations& operations = *plan.type->list;
        const std::size_t count = operations.count(list);
        const std::size_t room = RoomOf(plan, count);
        BeginArray(*plan.element, id, room);

        struct Walk {
            Writer& writer;
            const ValuePlan& element;
            std::size_t nothings = 0; // in a row, not yet written
        } walk{*this, *plan.element};
        // A plain function without captures, so its state comes through context. visit has to pass
        // the elements themselves and not passing copies, for WriteValue may put their addresses
        // in the queue.
        operations.visit(list, &walk, [](void* context, const void* item) {
            Walk& walking = *static_cast<Walk*>(context);
            if (IsNothing(walking.element, item)) {
                ++walking.nothings;
                return;
            }
            walking.writer.AddNothings(std::exchange(walking.nothings, 0));
            walking.writer.WriteValue(walking.element, item);
        });
        // Nothings at the end are joined with the spare room: 5 shared records of which the last
        // is null, with room for 8, end in one run of 1 + 3 = 4.
        AddPadding(*plan.element, walk.nothings, room - count);
    }

    void AddPadding(const ValuePlan& element, std::size_t nothings, std::size_t count) {
        if (element.mark.type != MemberType::PRIMITIVE) return AddNothings(nothings + count);
        // Arrays of numbers hold no nothings, so spare room is filled with zeros: 5 INT32 with
        // room for 8 get 3 * 4 bytes more. ReadList stops at the size of the list and doesn't read
        // them.
        for (; count > 0; --count) {
            if (element.type->kind == ValueKind::DECIMAL) {
                output.AddText("0");
            } else {
                output.AddBytes(&zeros, element.type->size);
            }
        }
    }

    void WritePairs(const ValuePlan& plan, std::int32_t id, const void* dictionary) {
        BeginObjectArray(plan.pairMark, id, static_cast<std::int32_t>(plan.type->dictionary->count(dictionary)));
        struct Walk {
            Writer& writer;
            const ValuePlan& plan;
        } walk{*this, plan};
        plan.type->dictionary->visit(dictionary, &walk, [](void* context, const void* key, const void* value) {
            auto& [writer, walked] = *static_cast<Walk*>(context);
            writer.BeginClass(walked.pairShape, -writer.NewId());
            writer.WriteValue(*walked.key, key);
            writer.WriteValue(*walked.element, value);
        });
    }

    void WriteNumbers(const ValuePlan& plan, std::int32_t id, const void* numbers) {
        AddKind(RecordKind::PRIMITIVE_ARRAY);
        output.Add(id);
        output.Add(static_cast<std::int32_t>(plan.type->count));
        output.Add(plan.primitive);
        output.AddBytes(numbers, plan.type->count * sizeof(float));
    }

    // Has to be at least as large as the largest number that AddPadding fills in, for it copies
    // element.type->size bytes from here.
    static constexpr std::int64_t zeros = 0;

    Output output;
    std::vector<Waiting> waiting;
    std::int32_t nextId = 4; // after the root and the libraries
    std::int32_t lastId = 0;
    Ids classIds;    // by shape: the object that defines it
    Ids comparerIds; // by shape
    Ids emptyIds;    // by shape: the items of all empty lists of a type
    IdTable<std::string_view> texts;
    IdTable<const void*> sharedIds;
};

} // namespace
} // namespace stream

// Each call has a Writer of its own, so ids and definitions start anew in each file. The record
// has to be of just this type, since nothing here can check an untyped address.
std::vector<std::uint8_t> WriteStream(const TypeInfo& type, const void* record) {
    return stream::Writer().Write(stream::PlanOf(type), record);
}

} // namespace engine
