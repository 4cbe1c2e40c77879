/*
 * Works out, once per type and thread, what save streams say of it: its stored name, the marks
 * that declare members of it, and the finished bytes of its class definitions. PlanOf plans key
 * and element types first, because names of generic classes contain the names of their arguments,
 * and PlanValue then chooses by kind. For a saveable class, PlanRecord gathers the fields with
 * their offsets. Values that are records get only a name at first; ValuePlan::Record plans their
 * class when it's asked for, so classes may refer to each other in circles.
 */
#include "engine/reflection/stream_plan.h"

#include <stdexcept>
#include <unordered_map>
#include <utility>

namespace engine::stream {
namespace {

struct Member {
    std::string_view name;
    // Only a reference, so the mark must live until MakeShape has returned. Marks come from a
    // plan, from IntegerMark's static or from a local variable that outlives the call.
    const TypeMark& mark;
};

// Copies the bytes as they lie in memory. The format wants the lowest byte first, so this counts
// on a little-endian machine, as Input::Read does.
void AppendInteger(std::string& bytes, std::int32_t value) {
    bytes.append(reinterpret_cast<const char*>(&value), sizeof(value));
}

// The details are the single byte that ReadTypeDetails reads back for a primitive or an array of
// primitives.
TypeMark PrimitiveMark(MemberType type, Primitive primitive) {
    return {type, std::string(1, static_cast<char>(primitive))};
}

// Classes of the base library are marked by name alone; for the others the id of their library
// follows, as ReadTypeDetails expects.
TypeMark ClassMark(const std::string& name, Library library) {
    TypeMark mark{library == Library::BASE ? MemberType::SYSTEM_CLASS : MemberType::CLASS, {}};
    AppendText(mark.details, name);
    if (library != Library::BASE) AppendInteger(mark.details, static_cast<std::int32_t>(library));
    return mark;
}

// Lays out the definition in the order in which StreamIndex::AddClass reads it: name, count, all
// member names, all types, all details and, outside the base library, the library's id.
ClassShape MakeShape(std::string_view name, Library library, const std::vector<Member>& members) {
    thread_local std::unordered_map<std::string, std::size_t> numbers;
    ClassShape shape;
    shape.kind = library == Library::BASE ? RecordKind::SYSTEM_CLASS : RecordKind::CLASS;
    AppendText(shape.definition, name);
    AppendInteger(shape.definition, static_cast<std::int32_t>(members.size()));
    for (const Member& member : members) AppendText(shape.definition, member.name);
    for (const Member& member : members) shape.definition += static_cast<char>(member.mark.type);
    for (const Member& member : members) shape.definition += member.mark.details;
    if (library != Library::BASE) AppendInteger(shape.definition, static_cast<std::int32_t>(library));
    // Equal definitions share a number: try_emplace keeps the one that is there, and a new
    // definition gets the count so far, from 0. The numbers are counted per thread, so those of
    // different threads can't be compared.
    shape.number = numbers.try_emplace(shape.definition, numbers.size()).first->second;
    return shape;
}

// "Name`2[[Key, its library],[Value, its library]]"
std::string Generic(std::string_view name, const std::vector<const ValuePlan*>& arguments) {
    std::string text(name);
    // The first argument opens the outer bracket and the later ones put a comma there instead.
    // Without any argument the closing bracket would have no partner, so at least one is needed.
    char before = '[';
    for (const ValuePlan* argument : arguments) {
        text += before;
        text.append("[").append(argument->name).append(", ").append(NameOf(argument->library)).append("]");
        before = ',';
    }
    return text + "]";
}

const TypeMark& IntegerMark() {
    static const TypeMark mark = PrimitiveMark(MemberType::PRIMITIVE, Primitive::INT32);
    return mark;
}

// FLOATS and INTEGERS give the type of their elements. Every kind not listed comes out as a
// decimal, so callers must pass kinds of numbers or BOOL only.
std::pair<std::string_view, Primitive> PrimitiveOf(ValueKind kind) {
    switch (kind) {
        case ValueKind::BOOL:
            return {"System.Boolean", Primitive::BOOL};
        case ValueKind::INT32:
        case ValueKind::INTEGERS:
            return {"System.Int32", Primitive::INT32};
        case ValueKind::INT64:
            return {"System.Int64", Primitive::INT64};
        case ValueKind::FLOAT:
        case ValueKind::FLOATS:
            return {"System.Single", Primitive::FLOAT};
        case ValueKind::DOUBLE:
            return {"System.Double", Primitive::DOUBLE};
        default:
            return {"System.Decimal", Primitive::DECIMAL};
    }
}

// The array mark is for members that hold an array of this class, such as the items of a list.
void PlanClass(ValuePlan& plan, std::string name, Library library) {
    plan.name = std::move(name);
    plan.library = library;
    plan.mark = ClassMark(plan.name, library);
    plan.arrayMark = ClassMark(plan.name + "[]", library);
}

void PlanPrimitive(ValuePlan& plan) {
    const auto [name, primitive] = PrimitiveOf(plan.type->kind);
    plan.name = name;
    plan.primitive = primitive;
    plan.mark = PrimitiveMark(MemberType::PRIMITIVE, primitive);
    plan.arrayMark = PrimitiveMark(MemberType::PRIMITIVE_ARRAY, primitive);
}

void PlanNumbersInARow(ValuePlan& plan) {
    const auto [name, primitive] = PrimitiveOf(plan.type->kind);
    PlanClass(plan, std::string(name) + "[]", Library::BASE);
    plan.primitive = primitive;
    // Must follow PlanClass, which has just set a class mark: an array of primitives is declared
    // by its element type and not by a name.
    plan.mark = PrimitiveMark(MemberType::PRIMITIVE_ARRAY, primitive);
}

// The details stay empty, since the member types of texts say everything already.
void PlanText(ValuePlan& plan) {
    plan.name = "System.String";
    plan.mark.type = MemberType::TEXT;
    plan.arrayMark.type = MemberType::TEXT_ARRAY;
}

// An enumeration is stored as an object with a single integer member, so it needs a shape, unlike
// plain numbers.
void PlanEnumeration(ValuePlan& plan) {
    PlanClass(plan, std::string(plan.type->enumeration().name), Library::SAVEABLE_CLASSES);
    plan.primitive = Primitive::INT32;
    plan.shape = MakeShape(plan.name, plan.library, {{enumerationValue, IntegerMark()}});
}

void PlanList(ValuePlan& plan) {
    const ValuePlan& element = *plan.element;
    // A list of fixed length is stored as a bare array. It takes the element's array mark in place
    // of the one from PlanClass and has no shape, because an array's record holds no class
    // definition.
    if (plan.type->list->fixedCount > 0) {
        PlanClass(plan, element.name + "[]", element.library);
        plan.mark = element.arrayMark;
        return;
    }
    PlanClass(plan, Generic(listClass, {&element}), Library::BASE);
    plan.shape = MakeShape(plan.name, plan.library,
                           {{listItems, element.arrayMark}, {listSize, IntegerMark()}, {listVersion, IntegerMark()}});
}

// Keys and elements of sets are compared by an object without members.
void PlanComparer(ValuePlan& plan) {
    const bool isEnumeration = plan.type->kind == ValueKind::ENUMERATION;
    // The comparer's name contains the name and library of the compared type, so both must be set
    // before this runs.
    const std::string name = Generic(isEnumeration ? enumerationComparerClass : comparerClass, {&plan});
    plan.comparerMark = ClassMark(name, Library::BASE);
    plan.comparerShape = MakeShape(name, Library::BASE, {});
}

const TypeMark& ComparerMark(const ValuePlan& compared) {
    // The details of a class mark hold at least the length of a name, so empty ones mean that
    // PlanComparer never ran for this type. That is so for lists, sets, dictionaries, records and
    // numbers in a row.
    if (!compared.comparerMark.details.empty()) return compared.comparerMark;
    throw std::logic_error("in save files " + compared.name + " can be no key and no element of a set");
}

void PlanSet(ValuePlan& plan) {
    const ValuePlan& element = *plan.element;
    PlanClass(plan, Generic(setClass, {&element}), Library::SETS);
    std::vector<Member> members{{version, IntegerMark()}, {comparer, ComparerMark(element)}, {capacity, IntegerMark()}};
    // Made before the elements are added to the members: the shape for an empty set lacks that
    // member altogether, and so is a class definition with a number of its own.
    plan.emptyShape = MakeShape(plan.name, plan.library, members);
    members.push_back({elements, element.arrayMark});
    plan.shape = MakeShape(plan.name, plan.library, members);
}

void PlanDictionary(ValuePlan& plan) {
    const std::vector arguments{plan.key, plan.element};
    PlanClass(plan, Generic(dictionaryClass, arguments), Library::BASE);
    const std::string pairName = Generic(pairClass, arguments);
    plan.pairMark = ClassMark(pairName, Library::BASE);
    plan.pairShape = MakeShape(pairName, Library::BASE, {{pairKey, plan.key->mark}, {pairValue, plan.element->mark}});

    // Kept in a variable because the member added below only refers to it; a temporary would be
    // gone before MakeShape reads it.
    const TypeMark pairsMark = ClassMark(pairName + "[]", Library::BASE);
    std::vector<Member> members{
        {version, IntegerMark()}, {comparer, ComparerMark(*plan.key)}, {hashSize, IntegerMark()}};
    // As for sets, the empty form is made first, without the member for the pairs.
    plan.emptyShape = MakeShape(plan.name, plan.library, members);
    members.push_back({pairs, pairsMark});
    plan.shape = MakeShape(plan.name, plan.library, members);
}

void PlanValue(ValuePlan& plan) {
    switch (plan.type->kind) {
        case ValueKind::BOOL:
        case ValueKind::INT32:
        case ValueKind::INT64:
        case ValueKind::FLOAT:
        case ValueKind::DOUBLE:
        case ValueKind::DECIMAL:
            PlanPrimitive(plan);
            return PlanComparer(plan);
        case ValueKind::STRING:
        case ValueKind::OPTIONAL_STRING:
            PlanText(plan);
            return PlanComparer(plan);
        case ValueKind::ENUMERATION:
            PlanEnumeration(plan);
            return PlanComparer(plan);
        case ValueKind::FLOATS:
        case ValueKind::INTEGERS:
            return PlanNumbersInARow(plan);
        case ValueKind::LIST:
            return PlanList(plan);
        case ValueKind::SET:
            return PlanSet(plan);
        case ValueKind::DICTIONARY:
            return PlanDictionary(plan);
        case ValueKind::RECORD:
        case ValueKind::SHARED:
            // Only names the class and leaves its fields alone. Planning them here would never end
            // for a class that holds a shared pointer to itself.
            return PlanClass(plan, plan.type->record().name, Library::SAVEABLE_CLASSES);
        default:
            throw std::logic_error("save files hold no assets, no scene objects and no events");
    }
}

// Adds the fields of a class and then those of its bases. object is an instance as that class.
void CollectFields(const TypeInfo& type, void* object, const ClassPlan& whole, const void* start,
                   std::vector<FieldPlan>& fields, std::vector<FieldPlan>& privateOfBases) {
    for (const FieldInfo& field : type.fields) {
        if (!field.isSaved) continue;
        // A class and its base may both have a private field of the same name. The base's is
        // therefore stored with its class in front: a private speed of a base Vehicle becomes
        // Vehicle+speed. Fields of the class itself keep their plain names.
        const bool isPrivateOfBase = field.isPrivate && &type != whole.type;
        // Measured from the start of the whole object and not of the base in it, so one offset is
        // enough to reach the field from a pointer to the record.
        const auto offset = static_cast<const char*>(field.In(object)) - static_cast<const char*>(start);
        (isPrivateOfBase ? privateOfBases : fields)
            .push_back({isPrivateOfBase ? type.name + "+" + field.storedName : field.storedName,
                        static_cast<std::size_t>(offset), &PlanOf(field.type())});
    }
    if (const TypeInfo* base = type.Base()) {
        // The pointer goes through toBase because a base needn't lie at the start of the object;
        // start stays the same throughout.
        CollectFields(*base, type.toBase(object), whole, start, fields, privateOfBases);
    }
}

void PlanRecord(ClassPlan& plan) {
    const TypeInfo& type = *plan.type;
    // Checked before makeShared is called, since an empty function can't be.
    if (!type.isSaveable || !type.makeShared) throw std::logic_error(type.name + " is not saveable");
    // Offsets are measured on a real object. It lives only until the end of this function, and the
    // plan keeps no pointer into it.
    const std::shared_ptr<void> example = type.makeShared();
    std::vector<FieldPlan> privateOfBases;
    CollectFields(type, example.get(), plan, example.get(), plan.fields, privateOfBases);
    // The private fields of bases go last, behind the other fields of the class and of all its
    // bases.
    plan.fields.insert(plan.fields.end(), privateOfBases.begin(), privateOfBases.end());

    std::vector<Member> members;
    for (const FieldPlan& field : plan.fields) members.push_back({field.name, field.value->mark});
    plan.shape = MakeShape(type.name, Library::SAVEABLE_CLASSES, members);
}

} // namespace

// The reverse of Input::ReadText: 300 gives 0xAC, which is its low seven bits with the top bit
// set, and then 0x02. An empty text is a single zero byte.
void AppendText(std::string& bytes, std::string_view text) {
    std::size_t length = text.size();
    for (; length > 127; length >>= 7) bytes += static_cast<char>(length | 128);
    bytes += static_cast<char>(length);
    bytes += text;
}

// Only for values whose type has a record. The first call looks up the class's plan, making it if
// needed, and later calls return the stored pointer.
const ClassPlan& ValuePlan::Record() const {
    if (!record) record = &PlanOf(type->record());
    return *record;
}

const ValuePlan& PlanOf(const ValueType& type) {
    thread_local std::unordered_map<const ValueType*, std::unique_ptr<ValuePlan>> plans;
    // Plans are known by the address of their type, so a ValueType must stay where it is for as
    // long as the thread uses its plan.
    if (const auto known = plans.find(&type); known != plans.end()) return *known->second;
    auto plan = std::make_unique<ValuePlan>();
    plan->type = &type;
    if (type.key) plan->key = &PlanOf(type.key());
    if (type.element) plan->element = &PlanOf(type.element());
    PlanValue(*plan);
    // Stored only when finished, so a plan that throws leaves nothing half made behind. It also
    // means that a type can't contain itself through its keys or elements alone; a record has to
    // lie between.
    return *(plans[&type] = std::move(plan));
}

// Planning a class plans the types of its fields but not the classes they name, so this doesn't
// call itself. The returned plan stays valid until the thread ends.
const ClassPlan& PlanOf(const TypeInfo& type) {
    thread_local std::unordered_map<const TypeInfo*, std::unique_ptr<ClassPlan>> plans;
    if (const auto known = plans.find(&type); known != plans.end()) return *known->second;
    auto plan = std::make_unique<ClassPlan>();
    plan->type = &type;
    PlanRecord(*plan);
    return *(plans[&type] = std::move(plan));
}

} // namespace engine::stream
