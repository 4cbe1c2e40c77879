/*
 * Declares the records that the stream tests read from the sample files and write back, with
 * Record as the root. Between them they cover plain values, decimals, optional members,
 * collections and a line of derived classes held through shared pointers. Each class lists its
 * base, its fields and the names they are stored under in Describe, so a renamed member no longer
 * matches the files unless StoredAs keeps the old name.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/decimal.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "engine/objects/shared.h"
#include "engine/reflection/type_builder.h"

// The made-up classes of record.bin and empty-collections.bin, which a stock serialiser wrote.
namespace sample {

using namespace engine;

// STORE is 2000, which does not fit into one byte, so a Kind has to be stored at its full width.
enum class Kind { NONE = 0, CARGO = 1, STORE = 2000 };
inline EnumTable Describe(Kind) { return EnumTable::Of<Kind::NONE, Kind::CARGO, Kind::STORE>(); }

struct Item {
    std::string id;
    // Makes the class polymorphic, so a Catch held as an Item can be recognised as one and is
    // destroyed whole.
    virtual ~Item() = default;
    static void Describe(TypeBuilder<Item>& type) {
        type.Saveable();
        type.Fields<&Item::id>();
    }
};

class Placed : public Item {
public:
    int x = 0;
    int y = 0;
    float wear = 0;
    bool IsMarked() const { return marked; }
    void Mark() { marked = true; }
    static void Describe(TypeBuilder<Placed>& type) {
        // The id is described in Item; listed here are the members that Placed adds.
        type.Base<Item>();
        type.Saveable();
        // Being a member of the class, Describe may take the address of the private field.
        type.Field<&Placed::marked>("marked").Private();
        type.Fields<&Placed::x, &Placed::y, &Placed::wear>();
    }

private:
    bool marked = false;
};

struct Catch : Placed {
    float size = 0;
    bool infected = false;
    static void Describe(TypeBuilder<Catch>& type) {
        type.Base<Placed>();
        type.Saveable();
        type.Fields<&Catch::size, &Catch::infected>();
    }
};

struct Box {
    // An empty list and no list at all are different values: in record.bin the CARGO box has the
    // first and the STORE box the second.
    std::optional<std::vector<Shared<Placed>>> under;
    std::vector<Shared<Placed>> items;
    static void Describe(TypeBuilder<Box>& type) {
        type.Saveable();
        type.Fields<&Box::under, &Box::items>();
    }
};

struct History {
    std::string id;
    Decimal total;
    std::vector<int> days;
    static void Describe(TypeBuilder<History>& type) {
        type.Saveable();
        type.Fields<&History::id, &History::total, &History::days>();
    }
};

struct Record {
    bool hidden = false;
    bool isLocked = false;
    std::int64_t when = 0;
    int version = 0;
    std::optional<std::string> dock;
    std::optional<std::string> absent;
    Dictionary<Kind, Box> boxes;
    Dictionary<std::string, Decimal> decimals;
    Dictionary<std::string, int> ints;
    Dictionary<std::string, float> floats;
    Dictionary<std::string, std::string> strings;
    Dictionary<std::string, bool> bools;
    Set<std::string> names;
    // May hold the same object as a box does: in record.bin its second entry is the cod that also
    // lies in the CARGO box.
    std::vector<Shared<Item>> owned;
    Dictionary<std::string, History> histories;
    std::vector<std::string> texts;
    std::vector<float> numbers;
    std::vector<std::string> empty;
    Kind kind = Kind::NONE;
    std::optional<std::vector<History>> missing;
    Vector2 pair{0, 0};
    double wide = 0;

    static void Describe(TypeBuilder<Record>& type) {
        type.Saveable();
        // Here and in the next line the file uses another name than the code. Without StoredAs the
        // member would not be found and would be read as one that the file lacks, that is, as
        // false.
        type.Field<&Record::hidden>("hidden").StoredAs("_hidden_");
        type.Field<&Record::isLocked>("isLocked").StoredAs("<Locked>k__BackingField");
        type.Fields<&Record::when, &Record::version, &Record::dock, &Record::absent, &Record::boxes, &Record::decimals,
                    &Record::ints, &Record::floats, &Record::strings, &Record::bools, &Record::names, &Record::owned,
                    &Record::histories, &Record::texts, &Record::numbers, &Record::empty, &Record::kind,
                    &Record::missing, &Record::pair, &Record::wide>();
    }
};

// Has to run before a stream is read, since a Shared<Placed> may turn out in the file to be a
// Catch, which is then needed by name.
inline void AddTypes() {
    Types::Add<Item>();
    Types::Add<Placed>();
    Types::Add<Catch>();
    Types::Add<Box>();
    Types::Add<History>();
    Types::Add<Record>();
}

} // namespace sample
