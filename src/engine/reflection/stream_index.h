#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <string_view>
#include <vector>

#include "engine/reflection/stream.h"
#include "engine/reflection/stream_format.h"

// Finds the objects of a file and checks every byte of its structure before anything is made of it.
namespace engine::stream {

// Reads on from a place in the file and never beyond its end.
class Input {
public:
    explicit Input(std::span<const std::uint8_t> rest) : rest(rest) {}

    template <class Number>
    Number Read() {
        Number number;
        std::memcpy(&number, Skip(sizeof(Number)), sizeof(Number));
        return number;
    }
    const std::uint8_t* Skip(std::size_t count) {
        if (count > rest.size()) throw UnreadableStream("the stream is cut off");
        const std::uint8_t* at = rest.data();
        rest = rest.subspan(count);
        return at;
    }
    std::size_t ReadCount(); // an integer that can't be negative
    std::string_view ReadText();
    std::size_t BytesLeft() const { return rest.size(); }

private:
    std::span<const std::uint8_t> rest;
};

struct StreamMember {
    std::string_view name;
    MemberType type;
    Primitive primitive;
};

struct StreamClass {
    std::string_view name;
    std::vector<StreamMember> members;
};

// A record that others can refer to. Places are counted from the start of the file.
struct StreamObject {
    enum Kind : std::uint8_t { MISSING, CLASS, TEXT, PRIMITIVES, OBJECTS };
    Kind kind = MISSING;
    Primitive primitive = Primitive::NONE; // of the elements
    std::uint32_t count = 0;               // of elements; of a class: its number
    std::uint32_t start = 0;               // of the members, the elements or the text
    std::uint32_t end = 0;                 // of the whole record
};

// What a member or an element holds: an object, a primitive or nothing.
struct StreamValue {
    const StreamObject* object = nullptr;
    const std::uint8_t* primitiveAt = nullptr;
    Primitive primitive = Primitive::NONE;

    bool IsNothing() const { return !object && !primitiveAt; }
};

class StreamIndex {
public:
    explicit StreamIndex(std::span<const std::uint8_t> bytes);

    const StreamObject& Root() const { return Find(rootId); }
    const std::vector<StreamClass>& Classes() const { return classes; }
    Input From(std::size_t place) const { return Input(bytes.subspan(place)); }
    Input From(const std::uint8_t* place) const { return From(static_cast<std::size_t>(place - bytes.data())); }

    StreamValue ReadMember(Input& input, const StreamMember& member) const {
        if (member.type == MemberType::PRIMITIVE) return ReadPrimitive(input, member.primitive);
        return ReadObject(input);
    }

    // Walks the elements of an array.
    class Elements {
    public:
        Elements(const StreamIndex& index, const StreamObject& array)
            : index(index), array(array), input(index.From(array.start)) {}
        StreamValue Next();

    private:
        const StreamIndex& index;
        const StreamObject& array;
        Input input;
        std::size_t nothings = 0;
    };

private:
    static StreamValue ReadPrimitive(Input& input, Primitive primitive);
    StreamValue ReadObject(Input& input) const;
    const StreamObject& Find(std::int32_t id) const;

    void ScanRecords(Input& input);
    // Returns how many values the record stands for: several nothings can be one record.
    std::size_t ScanRecord(Input& input, int depth);
    void ScanClass(Input& input, RecordKind kind, int depth);
    void ScanArray(Input& input, RecordKind kind, int depth);
    StreamObject ReadArrayHead(Input& input, RecordKind kind) const;
    std::uint32_t AddClass(Input& input, RecordKind kind);
    void Add(std::int32_t id, const StreamObject& object);
    std::uint32_t PlaceOf(const Input& input) const {
        return static_cast<std::uint32_t>(bytes.size() - input.BytesLeft());
    }

    std::span<const std::uint8_t> bytes;
    std::int32_t rootId = 0;
    std::vector<StreamClass> classes;
    std::vector<StreamObject> objects; // by NumberOf their id
};

} // namespace engine::stream
