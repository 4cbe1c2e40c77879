/*
 * Provides the records on which the JSON and copying tests work, with Zoo as the root and Animal
 * and Spider as a base and a derived class behind shared pointers. Classes list their fields for a
 * TypeBuilder, enums their values in an EnumTable. AddTypes has to run before a class is looked up
 * by its name.
 */
#pragma once

#include <array>
#include <limits>
#include <optional>

#include "engine/reflection/type_builder.h"

// Classes with a field of every kind.
namespace zoo {

using namespace engine;

enum class Colour { RED, GREEN };
inline EnumTable Describe(Colour) { return EnumTable::Of<Colour::RED, Colour::GREEN>(); }

// The values are bits that can be joined, so PLANTS and MEAT together are 3. ALL is -1, which has
// every bit set and is therefore another value than the two together.
enum class Diet { NONE = 0, PLANTS = 1, MEAT = 2, ALL = -1 };
inline EnumTable Describe(Diet) {
    return EnumTable::Of<Diet::NONE, Diet::PLANTS, Diet::MEAT, Diet::ALL>(EnumTable::FLAGS);
}

struct Size {
    // Neither default is 0, so a size read from {} can be told from one that was zeroed.
    float height = 1;
    float weight = 2;
    static void Describe(TypeBuilder<Size>& type) { type.Fields<&Size::height, &Size::weight>(); }
};

class Animal {
public:
    virtual ~Animal() = default;
    // Makes Animal abstract: a reader cannot create one and needs to be told the derived class.
    virtual int Legs() const = 0;

    std::string name;
    Shared<Animal> friendOf;

    static void Describe(TypeBuilder<Animal>& type) { type.Fields<&Animal::name, &Animal::friendOf>(); }
};

class Spider final : public Animal {
public:
    int Legs() const override { return legs; }

    static void Describe(TypeBuilder<Spider>& type) {
        type.Base<Animal>();
        // The field is private but still described, so JSON can set it: "legs": 7 shows up in
        // Legs().
        type.Field<&Spider::legs>("legs").Private();
    }

private:
    int legs = 8;
};

struct Zoo {
    Size size;
    bool isOpen = false;
    std::int32_t visitors = 0;
    std::int64_t founded = 0;
    float area = 0;
    double exactArea = 0;
    Decimal price;
    std::string name;
    // Absent and empty are different values here: a comparison reports null against "".
    std::optional<std::string> motto;
    Colour colour = Colour::RED;
    Diet diet = Diet::NONE;
    Vector3 place{0, 0, 0};
    Quaternion turn{1, 0, 0, 0};
    IntVector2 cell{0, 0};
    std::vector<Size> sizes;
    std::array<int, 3> opening{1, 2, 3};
    Set<std::string> rules;
    Dictionary<Colour, std::vector<float>> byColour;
    Dictionary<Diet, int> byDiet;
    Dictionary<std::int32_t, std::string> byNumber;
    std::optional<std::vector<Size>> plans;
    std::vector<Shared<Animal>> animals;
    int cachedCount = 0;

    static void Describe(TypeBuilder<Zoo>& type) {
        type.Fields<&Zoo::isOpen, &Zoo::visitors, &Zoo::founded, &Zoo::area, &Zoo::exactArea, &Zoo::price, &Zoo::name,
                    &Zoo::motto, &Zoo::colour, &Zoo::diet, &Zoo::place, &Zoo::turn, &Zoo::cell, &Zoo::sizes,
                    &Zoo::opening, &Zoo::rules, &Zoo::byColour, &Zoo::byDiet, &Zoo::byNumber, &Zoo::plans, &Zoo::size,
                    &Zoo::animals>();
        // Being NotSaved, it is 0 in a deep copy whatever the source holds, and a difference in it
        // does not count in AreEqual.
        type.Field<&Zoo::cachedCount>("cachedCount").NotSaved();
    }
};

// Zoo is added although it is no animal: a Zoo given as an animal then gets the complaint that it
// is no Animal, not that there is no such class.
inline void AddTypes() {
    Types::Add<Animal>();
    Types::Add<Spider>();
    Types::Add<Zoo>();
}

} // namespace zoo
