/*
 * Walks a save stream once, record by record, and notes for each object with an id where its
 * contents start and end and what they consist of. The constructor checks the header, then
 * ScanRecord recurses through the nested records by way of ScanClass and ScanArray, and broken
 * structure ends in UnreadableStream. Later, ReadMember and Elements use the noted places to step
 * over nested records without scanning them again. References are looked up only then, since they
 * may stand before the object they name. Names and values stay views into the stream's bytes,
 * which must outlive the index.
 */
#include "engine/reflection/stream_index.h"

#include <limits>

namespace engine::stream {
namespace {

// Nested records are scanned by recursion, so this limits how much stack a stream can use up. The
// outermost records have depth 0.
constexpr int deepest = 100;

// Ids of values that lie in their owner are negative.
std::size_t NumberOf(std::int32_t id) {
    // Both signs share one vector: 1 becomes 2, 2 becomes 4, -1 becomes 1 and -2 becomes 3.
    // Negating in 64 bits keeps the smallest int32 from overflowing.
    return id < 0 ? 2 * static_cast<std::size_t>(-std::int64_t{id}) - 1 : 2 * static_cast<std::size_t>(id);
}

// 0 for those whose length varies.
std::size_t SizeOf(Primitive primitive) {
    switch (primitive) {
        case Primitive::BOOL:
        case Primitive::BYTE:
        case Primitive::SIGNED_BYTE:
            return 1;
        case Primitive::INT16:
        case Primitive::UNSIGNED_INT16:
            return 2;
        case Primitive::INT32:
        case Primitive::UNSIGNED_INT32:
        case Primitive::FLOAT:
            return 4;
        case Primitive::INT64:
        case Primitive::UNSIGNED_INT64:
        case Primitive::DOUBLE:
        case Primitive::DURATION:
        case Primitive::DATE:
            return 8;
        case Primitive::CHARACTER:
        case Primitive::DECIMAL:
        case Primitive::TEXT:
            return 0;
        case Primitive::NONE:
            break;
    }
    // The kind comes straight from a byte of the stream, so it may be a number that the
    // enumeration doesn't have; such numbers match no case and end here.
    throw UnreadableStream("the stream holds an unknown kind of value");
}

// Values of a fixed size are skipped in one step. The others are walked one by one, and each takes
// at least a byte, so a huge count soon runs into the end of the stream and throws.
void SkipPrimitives(Input& input, Primitive primitive, std::size_t count) {
    if (const std::size_t size = SizeOf(primitive)) {
        input.Skip(count * size);
        return;
    }
    for (; count > 0; --count) {
        if (primitive == Primitive::CHARACTER) {
            const auto first = input.Read<std::uint8_t>();
            // A character is stored as UTF-8, and its first byte tells how many more follow: 0xE2
            // lies below 0xF0, so two more are skipped.
            input.Skip(first < 0xC0 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3);
        } else {
            input.ReadText();
        }
    }
}

bool IsUtf8(std::string_view text) {
    for (std::size_t at = 0; at < text.size();) {
        const auto first = static_cast<std::uint8_t>(text[at++]);
        if (first < 0x80) continue;
        // The bytes 0x80 to 0xC1 and those from 0xF5 can't begin a character, and 0 marks them as
        // wrong. The limits for the second byte below rule out overlong forms, surrogates and
        // anything above U+10FFFF.
        const std::size_t more = first < 0xC2 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : first < 0xF5 ? 3 : 0;
        if (more == 0 || text.size() - at < more) return false;
        const auto second = static_cast<std::uint8_t>(text[at]);
        const int lowest = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
        const int highest = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
        if (second < lowest || second > highest) return false;
        // The second byte is checked already, so this looks at the rest. For E2 82 AC, at is 1 and
        // more is 2: end becomes 3 and only the byte at 2 is left to check.
        for (std::size_t end = at++ + more; at < end; ++at) {
            if ((static_cast<std::uint8_t>(text[at]) & 0xC0) != 0x80) return false;
        }
    }
    return true;
}

// Of a member or of the elements of an array; the names of classes say nothing that we need.
Primitive ReadTypeDetails(Input& input, MemberType type) {
    // Even details that nobody uses must be read to their exact length, or everything after them
    // would be read from the wrong place.
    switch (type) {
        case MemberType::PRIMITIVE:
        case MemberType::PRIMITIVE_ARRAY:
            return input.Read<Primitive>();
        case MemberType::SYSTEM_CLASS:
            input.ReadText();
            return Primitive::NONE;
        case MemberType::CLASS:
            input.ReadText();
            input.Read<std::int32_t>();
            return Primitive::NONE;
        case MemberType::TEXT:
        case MemberType::OBJECT:
        case MemberType::OBJECT_ARRAY:
        case MemberType::TEXT_ARRAY:
            return Primitive::NONE;
    }
    throw UnreadableStream("the stream holds an unknown kind of member");
}

// Depends on the class kinds standing next to each other in RecordKind, from 1 to 5.
bool IsClass(RecordKind kind) { return kind >= RecordKind::CLASS_AS_BEFORE && kind <= RecordKind::CLASS; }

bool IsArray(RecordKind kind) {
    return kind == RecordKind::ARRAY || (kind >= RecordKind::PRIMITIVE_ARRAY && kind <= RecordKind::TEXT_ARRAY);
}

void SkipLibrary(Input& input) {
    input.Read<std::int32_t>();
    input.ReadText();
}

} // namespace

std::size_t Input::ReadCount() {
    const auto count = Read<std::int32_t>();
    if (count < 0) throw UnreadableStream("the stream holds a negative count");
    return static_cast<std::size_t>(count);
}

// The length comes first, seven bits to a byte with the lowest first, and a set top bit means that
// another byte follows: 0x96 0x01 gives 22 + 128 = 150. At most five bytes are taken. The result
// points into the stream.
std::string_view Input::ReadText() {
    std::uint64_t length = 0;
    for (int shift = 0;; shift += 7) {
        const auto part = Read<std::uint8_t>();
        length |= std::uint64_t{part & 127U} << shift;
        if (part < 128) break;
        if (shift == 28) throw UnreadableStream("the stream holds a text without an end");
    }
    return {reinterpret_cast<const char*>(Skip(length)), length};
}

StreamIndex::StreamIndex(std::span<const std::uint8_t> bytes) : bytes(bytes) {
    // Places are kept as 32-bit numbers in StreamObject, so a longer stream couldn't be indexed.
    if (bytes.size() > std::numeric_limits<std::int32_t>::max()) throw UnreadableStream("the stream is too long");
    Input input(bytes);
    const auto kind = input.Read<RecordKind>();
    rootId = input.Read<std::int32_t>();
    input.Read<std::int32_t>();
    const auto majorVersion = input.Read<std::int32_t>();
    input.Read<std::int32_t>();
    if (kind != RecordKind::HEADER || majorVersion != 1) throw UnreadableStream("this is no stream of records");
    ScanRecords(input);
}

void StreamIndex::ScanRecords(Input& input) {
    for (;;) {
        // Looks at the kind through a copy, so that input stays in front of the record and
        // ScanRecord can read the kind itself. Bytes after the END record aren't looked at.
        const auto kind = static_cast<RecordKind>(*Input(input).Skip(1));
        if (kind == RecordKind::END) return;
        ScanRecord(input, 0);
    }
}

std::size_t StreamIndex::ScanRecord(Input& input, int depth) {
    if (depth > deepest) throw UnreadableStream("the stream's records lie too deep in each other");
    auto kind = input.Read<RecordKind>();
    // Library records may stand before any record, even that of a member, and don't count as
    // values.
    for (; kind == RecordKind::LIBRARY; kind = input.Read<RecordKind>()) SkipLibrary(input);
    if (IsClass(kind)) {
        ScanClass(input, kind, depth);
        return 1;
    }
    if (IsArray(kind)) {
        ScanArray(input, kind, depth);
        return 1;
    }
    switch (kind) {
        case RecordKind::TEXT: {
            const auto id = input.Read<std::int32_t>();
            const std::uint32_t start = PlaceOf(input);
            if (!IsUtf8(input.ReadText())) throw UnreadableStream("the stream holds a damaged text");
            Add(id, {.kind = StreamObject::TEXT, .start = start, .end = PlaceOf(input)});
            return 1;
        }
        case RecordKind::BOXED_PRIMITIVE:
            SkipPrimitives(input, input.Read<Primitive>(), 1);
            return 1;
        case RecordKind::REFERENCE:
            input.Read<std::int32_t>();
            return 1;
        case RecordKind::NOTHING:
            return 1;
        case RecordKind::FEW_NOTHINGS:
            return input.Read<std::uint8_t>();
        case RecordKind::MANY_NOTHINGS:
            return input.ReadCount();
        default:
            throw UnreadableStream("the stream holds an unknown record");
    }
}

// A record of kind CLASS_AS_BEFORE takes names and types from an object that must already be
// scanned. The other kinds bring their own definition, which AddClass stores.
void StreamIndex::ScanClass(Input& input, RecordKind kind, int depth) {
    const auto id = input.Read<std::int32_t>();
    std::uint32_t number = 0;
    if (kind == RecordKind::CLASS_AS_BEFORE) {
        const StreamObject& before = Find(input.Read<std::int32_t>());
        if (before.kind != StreamObject::CLASS) throw UnreadableStream("the stream refers to an unknown class");
        number = before.count;
    } else {
        number = AddClass(input, kind);
    }
    // Added before its members are scanned, because a nested record may already refer to this one
    // for its class. The end isn't known yet and is filled in last.
    Add(id, {.kind = StreamObject::CLASS, .count = number, .start = PlaceOf(input)});
    for (std::size_t at = 0; at < classes[number].members.size(); ++at) {
        // A copy, since scanning a nested record can add classes and move the vector's contents.
        // For the same reason classes is indexed anew on each round, and objects after the loop.
        const StreamMember member = classes[number].members[at];
        if (member.type == MemberType::PRIMITIVE) {
            SkipPrimitives(input, member.primitive, 1);
        } else if (ScanRecord(input, depth + 1) != 1) {
            throw UnreadableStream("the stream gives a member several values");
        }
    }
    objects[NumberOf(id)].end = PlaceOf(input);
}

std::uint32_t StreamIndex::AddClass(Input& input, RecordKind kind) {
    StreamClass added{.name = input.ReadText(), .members = {}};
    const std::size_t count = input.ReadCount();
    // Each name takes at least its length byte, so more members than bytes can't be right.
    // Checking this first keeps a few bytes from asking for a huge allocation.
    if (count > input.BytesLeft()) throw UnreadableStream("the stream is cut off");
    added.members.resize(count, {{}, MemberType::OBJECT, Primitive::NONE});
    for (StreamMember& member : added.members) member.name = input.ReadText();
    if (kind == RecordKind::CLASS || kind == RecordKind::SYSTEM_CLASS) {
        // The types of all members come first and then the details of all, hence two loops.
        // Untyped classes have neither, and their members stay OBJECT, each a record of its own.
        for (StreamMember& member : added.members) member.type = input.Read<MemberType>();
        for (StreamMember& member : added.members) member.primitive = ReadTypeDetails(input, member.type);
    }
    if (kind == RecordKind::CLASS || kind == RecordKind::UNTYPED_CLASS) input.Read<std::int32_t>(); // its library
    classes.push_back(std::move(added));
    return static_cast<std::uint32_t>(classes.size() - 1);
}

void StreamIndex::ScanArray(Input& input, RecordKind kind, int depth) {
    const auto id = input.Read<std::int32_t>();
    const StreamObject array = ReadArrayHead(input, kind);
    Add(id, array);
    if (array.kind == StreamObject::PRIMITIVES) {
        SkipPrimitives(input, array.primitive, array.count);
    } else {
        for (std::size_t at = 0; at < array.count;) {
            // One record can fill several elements: three objects and a FEW_NOTHINGS of 5 make up
            // an array of 8. A run that goes past the count is refused.
            at += ScanRecord(input, depth + 1);
            if (at > array.count) throw UnreadableStream("the stream gives an array too many elements");
        }
    }
    objects[NumberOf(id)].end = PlaceOf(input);
}

// Reads up to the first element. Only the ARRAY kind states shape, dimensions and element type;
// the others imply them by their kind. An array of arrays counts as OBJECTS, since its elements
// are records.
StreamObject StreamIndex::ReadArrayHead(Input& input, RecordKind kind) const {
    if (kind == RecordKind::ARRAY) {
        constexpr std::uint8_t arrayOfArrays = 1;
        const auto shape = input.Read<std::uint8_t>();
        const auto dimensions = input.Read<std::int32_t>();
        if (shape > arrayOfArrays || dimensions != 1) throw UnreadableStream("the stream holds an unknown array");
    }
    StreamObject array{.kind = StreamObject::OBJECTS, .count = static_cast<std::uint32_t>(input.ReadCount())};
    auto type = kind == RecordKind::PRIMITIVE_ARRAY ? MemberType::PRIMITIVE : MemberType::OBJECT;
    if (kind == RecordKind::ARRAY) type = input.Read<MemberType>();
    array.primitive = ReadTypeDetails(input, type);
    if (type == MemberType::PRIMITIVE) array.kind = StreamObject::PRIMITIVES;
    array.start = PlaceOf(input);
    return array;
}

void StreamIndex::Add(std::int32_t id, const StreamObject& object) {
    const std::size_t number = NumberOf(id);
    // Ids are counted from 1 by mentions, and each mention takes some bytes.
    if (id == 0 || number > 2 * bytes.size()) throw UnreadableStream("the stream holds a wrong id");
    // Ids may come in any order; the numbers skipped here stay MISSING until their object turns
    // up, if it ever does.
    if (number >= objects.size()) objects.resize(number + 1);
    if (objects[number].kind != StreamObject::MISSING) throw UnreadableStream("the stream holds an id twice");
    objects[number] = object;
}

// The reference holds only until the next Add, which may move the objects. Once the constructor is
// done nothing is added any more.
const StreamObject& StreamIndex::Find(std::int32_t id) const {
    const std::size_t number = NumberOf(id);
    if (number >= objects.size() || objects[number].kind == StreamObject::MISSING) {
        throw UnreadableStream("the stream refers to a missing object");
    }
    return objects[number];
}

// Doesn't decode the value but keeps its place, and moves input behind it.
StreamValue StreamIndex::ReadPrimitive(Input& input, Primitive primitive) {
    const std::uint8_t* at = input.Skip(0);
    SkipPrimitives(input, primitive, 1);
    return {.primitiveAt = at, .primitive = primitive};
}

StreamValue StreamIndex::ReadObject(Input& input) const {
    auto kind = input.Read<RecordKind>();
    for (; kind == RecordKind::LIBRARY; kind = input.Read<RecordKind>()) SkipLibrary(input);
    if (kind == RecordKind::NOTHING) return {};
    if (kind == RecordKind::BOXED_PRIMITIVE) return ReadPrimitive(input, input.Read<Primitive>());
    const StreamObject& object = Find(input.Read<std::int32_t>());
    // An object written in place has its id right after the kind, as a reference does. Its
    // contents are still ahead of input, so reading goes on at its noted end.
    if (kind != RecordKind::REFERENCE) input = From(object.end);
    return {.object = &object};
}

// Doesn't watch the array's count: the caller must stop after that many elements, or it would read
// into the records that follow.
StreamValue StreamIndex::Elements::Next() {
    if (array.kind == StreamObject::PRIMITIVES) return ReadPrimitive(input, array.primitive);
    // A run is read once and then handed out one nothing per call. It's a loop because a run may
    // have length 0, after which the next record must be looked at.
    while (nothings == 0) {
        Input ahead = input;
        const auto kind = ahead.Read<RecordKind>();
        if (kind != RecordKind::FEW_NOTHINGS && kind != RecordKind::MANY_NOTHINGS) return index.ReadObject(input);
        nothings = kind == RecordKind::FEW_NOTHINGS ? ahead.Read<std::uint8_t>() : ahead.ReadCount();
        input = ahead;
    }
    --nothings;
    return {};
}

} // namespace engine::stream
