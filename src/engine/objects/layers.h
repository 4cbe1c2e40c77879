#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The 32 layers that objects lie on; "Default" is 0. Content names them all in one place. Where it doesn't, as in small
// tests, a name gets the next free number when it is first read.
class Layers {
public:
    static void SetNames(std::vector<std::string> names);
    static void Clear(); // the engine stops
    static std::optional<int> Find(std::string_view name);
    static int Named(std::string_view name); // 0, with an error in the log, when there is none
    static std::string NameOf(int layer);
};

// A set of layers. Its written form is their names with commas between them, "all" or nothing.
class LayerMask {
public:
    static constexpr std::uint32_t all = 0xffffffff;
    std::uint32_t bits = 0;

    constexpr LayerMask() = default;
    explicit constexpr LayerMask(std::uint32_t bits) : bits(bits) {}
    static LayerMask Of(std::string_view names) { return Parse(names).value(); }

    // Numbers beyond 31 start again from 0.
    bool Contains(int layer) const { return bits & Bit(layer); }
    void Add(int layer) { bits |= Bit(layer); }
    void Remove(int layer) { bits &= ~Bit(layer); }
    bool operator==(const LayerMask&) const = default;

    static std::optional<LayerMask> Parse(std::string_view text);
    std::string ToText() const;

private:
    static std::uint32_t Bit(int layer) { return 1u << (static_cast<std::uint32_t>(layer) % 32); }
};

} // namespace engine
