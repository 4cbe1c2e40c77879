#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflection/stream_format.h"
#include "engine/reflection/type_info.h"

// How save files hold the described classes. Worked out once a class and thread: then reading and writing a record only
// walks a list.
namespace engine::stream {

// A class as it first appears in a file: its name, members, their types and its library.
struct ClassShape {
    std::size_t number = 0; // the same for equal ones
    RecordKind kind = RecordKind::CLASS;
    std::string definition; // what follows the object's id
};

// How a type is announced where members or elements of it follow.
struct TypeMark {
    MemberType type = MemberType::PRIMITIVE;
    std::string details;
};

struct ClassPlan;

struct ValuePlan {
    const ValueType* type = nullptr;
    std::string name; // as files call its type
    Library library = Library::BASE;
    Primitive primitive = Primitive::NONE; // its own, or that of its numbers in a row
    TypeMark mark;
    TypeMark arrayMark; // of an array of such values
    const ValuePlan* key = nullptr;
    const ValuePlan* element = nullptr;
    ClassShape shape;      // of enumerations, lists, sets and dictionaries
    ClassShape emptyShape; // of sets and dictionaries: a member is missing then
    ClassShape pairShape;  // of the entries of dictionaries
    TypeMark pairMark;
    TypeMark comparerMark;
    ClassShape comparerShape; // of what compares such values when they are keys or elements of a set

    // The declared class, for records.
    const ClassPlan& Record() const;

private:
    mutable const ClassPlan* record = nullptr;
};

struct FieldPlan {
    std::string name;
    std::size_t offset; // from the start of the whole object
    const ValuePlan* value;
};

struct ClassPlan {
    const TypeInfo* type = nullptr;
    std::vector<FieldPlan> fields; // its own, those of its bases, and last the private ones of its bases
    ClassShape shape;
};

// They throw std::logic_error for what has no place in save files.
const ValuePlan& PlanOf(const ValueType& type);
const ClassPlan& PlanOf(const TypeInfo& type);

void AppendText(std::string& bytes, std::string_view text); // with its length before it

} // namespace engine::stream
