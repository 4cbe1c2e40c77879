#pragma once

#include <cstdint>
#include <string_view>

// The numbers of the published MS-NRBF format, and the names under which save files know classes and libraries.
namespace engine::stream {

enum class RecordKind : std::uint8_t {
    HEADER = 0,
    CLASS_AS_BEFORE = 1, // refers to the first record of its class for names and types
    UNTYPED_SYSTEM_CLASS = 2,
    UNTYPED_CLASS = 3,
    SYSTEM_CLASS = 4, // of the base library, which needs no library record
    CLASS = 5,
    TEXT = 6,
    ARRAY = 7,
    BOXED_PRIMITIVE = 8,
    REFERENCE = 9,
    NOTHING = 10,
    END = 11,
    LIBRARY = 12,
    FEW_NOTHINGS = 13,  // up to 255 in a row
    MANY_NOTHINGS = 14, // in a row
    PRIMITIVE_ARRAY = 15,
    OBJECT_ARRAY = 16,
    TEXT_ARRAY = 17,
};

// What a member or an array element may be.
enum class MemberType : std::uint8_t {
    PRIMITIVE = 0,
    TEXT = 1,
    OBJECT = 2,
    SYSTEM_CLASS = 3,
    CLASS = 4,
    OBJECT_ARRAY = 5,
    TEXT_ARRAY = 6,
    PRIMITIVE_ARRAY = 7,
};

enum class Primitive : std::uint8_t {
    NONE = 0,
    BOOL = 1,
    BYTE = 2,
    CHARACTER = 3,
    DECIMAL = 5,
    DOUBLE = 6,
    INT16 = 7,
    INT32 = 8,
    INT64 = 9,
    SIGNED_BYTE = 10,
    FLOAT = 11,
    DURATION = 12,
    DATE = 13,
    UNSIGNED_INT16 = 14,
    UNSIGNED_INT32 = 15,
    UNSIGNED_INT64 = 16,
    TEXT = 18,
};

// The value is the library's id in our files.
enum class Library : std::int32_t { BASE = 0, SAVEABLE_CLASSES = 2, SETS = 3 };

constexpr std::string_view NameOf(Library library) {
    switch (library) {
        case Library::SAVEABLE_CLASSES:
            return "engine, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
        case Library::SETS:
            return "System.Core, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
        case Library::BASE:
            break;
    }
    return "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
}

// Saveable classes and enumerations stand under their own names.
inline constexpr std::string_view listClass = "System.Collections.Generic.List`1";
inline constexpr std::string_view dictionaryClass = "System.Collections.Generic.Dictionary`2";
inline constexpr std::string_view pairClass = "System.Collections.Generic.KeyValuePair`2";
inline constexpr std::string_view setClass = "System.Collections.Generic.HashSet`1";
inline constexpr std::string_view comparerClass = "System.Collections.Generic.GenericEqualityComparer`1";
inline constexpr std::string_view enumerationComparerClass = "System.Collections.Generic.EnumEqualityComparer`1";

inline constexpr std::string_view listItems = "_items";
inline constexpr std::string_view listSize = "_size";
inline constexpr std::string_view listVersion = "_version";
inline constexpr std::string_view version = "Version";
inline constexpr std::string_view comparer = "Comparer";
inline constexpr std::string_view hashSize = "HashSize";
inline constexpr std::string_view pairs = "KeyValuePairs";
inline constexpr std::string_view pairKey = "key";
inline constexpr std::string_view pairValue = "value";
inline constexpr std::string_view capacity = "Capacity";
inline constexpr std::string_view elements = "Elements";
inline constexpr std::string_view enumerationValue = "value__";

} // namespace engine::stream
