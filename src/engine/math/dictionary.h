/*
 * Containers that look up by hash and are walked in the order of adding. The entries stand in a
 * vector of slots and a hash map leads from a key to its slot, so a lookup goes through the map
 * and a walk through the vector. Removing a key empties its slot without moving the others; once
 * there are too many gaps, the slots are packed and the map is renumbered. The two have to be
 * changed together. Set is a thin layer over a Dictionary with empty values.
 */
#pragma once

#include <cstddef>
#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

// Hashes keys of dictionaries and sets; texts can be looked up without making a string.
template <class Key>
struct KeyHash : std::hash<Key> {};
// A string_view hashes like a string with the same text, and is_transparent together with the
// equal_to<> of places lets find take either.
template <>
struct KeyHash<std::string> : std::hash<std::string_view> {
    using is_transparent = void;
};

// Keys with values, walked in the order in which the keys were added.
template <class Key, class Value>
class Dictionary {
public:
    using Entry = std::pair<const Key, Value>;

    Dictionary() = default;
    Dictionary(std::initializer_list<Entry> entries) {
        for (const auto& [key, value] : entries) (*this)[key] = value;
    }
    Dictionary(const Dictionary&) = default;
    Dictionary(Dictionary&&) = default;
    // Takes a copy and swaps, because the const key keeps an Entry from being assigned; swapping
    // exchanges just the buffers.
    Dictionary& operator=(Dictionary other) {
        std::swap(entries, other.entries);
        std::swap(places, other.places);
        return *this;
    }

    std::size_t Count() const { return places.size(); }
    bool IsEmpty() const { return places.empty(); }

    template <class Like>
    bool Contains(const Like& key) const {
        return places.find(key) != places.end();
    }
    // The value of a key, or nullptr. Valid until the dictionary changes.
    template <class Like>
    const Value* Find(const Like& key) const {
        const auto found = places.find(key);
        return found == places.end() ? nullptr : &entries[found->second]->second;
    }
    template <class Like>
    Value* Find(const Like& key) {
        return const_cast<Value*>(std::as_const(*this).Find(key));
    }
    template <class Like>
    Value GetOr(const Like& key, Value otherwise) const {
        const Value* value = Find(key);
        return value ? *value : otherwise;
    }

    // Adds the key with a neutral value when it is missing.
    Value& operator[](const Key& key) {
        // The index handed over is the one that the new slot gets below. A key that was removed
        // and is added again goes to the end. Growth may move the entries, so earlier references
        // don't outlast an addition.
        const auto [place, added] = places.try_emplace(key, entries.size());
        if (added) entries.emplace_back(std::in_place, key, Value{});
        return entries[place->second]->second;
    }

    template <class Like>
    bool Remove(const Like& key) {
        const auto found = places.find(key);
        if (found == places.end()) return false;
        // The slot is emptied before found is erased, as its index comes from there. The key isn't
        // read after the lookup, so it may refer to the one inside the entry.
        entries[found->second].reset();
        places.erase(found);
        // 20 slots are packed when 5 keys are left (20 > 18), but not yet at 6 (20 > 20 fails).
        // Packing moves the entries, so pointers and iterators don't outlast it.
        if (entries.size() > 2 * places.size() + 8) CloseGaps();
        return true;
    }
    void Clear() {
        entries.clear();
        places.clear();
    }

    template <bool isConst>
    class Iterator {
    public:
        using Slot = std::conditional_t<isConst, const std::optional<Entry>, std::optional<Entry>>;
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;

        Iterator() = default;
        // Skipping here takes begin() past removed entries at the front, and to end() when nothing
        // is left.
        Iterator(Slot* at, Slot* end) : at(at), end(end) { SkipGaps(); }
        auto& operator*() const { return **at; }
        auto* operator->() const { return &**at; }
        Iterator& operator++() {
            ++at;
            SkipGaps();
            return *this;
        }
        Iterator operator++(int) {
            auto before = *this;
            ++*this;
            return before;
        }
        bool operator==(const Iterator& other) const { return at == other.at; }

    private:
        void SkipGaps() {
            while (at != end && !*at) ++at;
        }
        Slot* at = nullptr;
        Slot* end = nullptr;
    };
    auto begin() { return Iterator<false>(entries.data(), entries.data() + entries.size()); }
    auto end() { return Iterator<false>(entries.data() + entries.size(), entries.data() + entries.size()); }
    auto begin() const { return Iterator<true>(entries.data(), entries.data() + entries.size()); }
    auto end() const { return Iterator<true>(entries.data() + entries.size(), entries.data() + entries.size()); }

    // The order of the keys counts for nothing here.
    bool operator==(const Dictionary& other) const {
        // Keys are distinct, so with equal counts it is enough to find each key of this one in the
        // other.
        if (Count() != other.Count()) return false;
        for (const auto& [key, value] : *this) {
            const Value* theirs = other.Find(key);
            if (!theirs || !(*theirs == value)) return false;
        }
        return true;
    }

private:
    void CloseGaps() {
        std::vector<std::optional<Entry>> kept;
        kept.reserve(places.size());
        for (auto& entry : entries) {
            if (!entry) continue;
            // The number of entries kept so far is the new index, so it has to be read before the
            // entry is appended.
            places.find(entry->first)->second = kept.size();
            kept.emplace_back(std::move(entry));
        }
        entries = std::move(kept);
    }

    // In the order of adding; an empty slot belonged to a removed key.
    std::vector<std::optional<Entry>> entries;
    std::unordered_map<Key, std::size_t, KeyHash<Key>, std::equal_to<>> places;
};

// Distinct values, walked in the order in which they were added.
template <class Value>
class Set {
public:
    Set() = default;
    Set(std::initializer_list<Value> values) {
        for (const Value& value : values) Add(value);
    }

    std::size_t Count() const { return values.Count(); }
    bool IsEmpty() const { return values.IsEmpty(); }
    template <class Like>
    bool Contains(const Like& value) const {
        return values.Contains(value);
    }
    // False when the value was there already.
    bool Add(const Value& value) {
        // Asked first, because operator[] doesn't tell whether it added something.
        if (values.Contains(value)) return false;
        values[value] = {};
        return true;
    }
    template <class Like>
    bool Remove(const Like& value) {
        return values.Remove(value);
    }
    void Clear() { values.Clear(); }

    // Shows the key of an entry as the value and keeps it const, since a changed key would no
    // longer match its hash. Comparison comes from the base.
    class Iterator : public Dictionary<Value, std::monostate>::template Iterator<true> {
    public:
        using Base = typename Dictionary<Value, std::monostate>::template Iterator<true>;
        using value_type = Value;
        Iterator() = default;
        explicit Iterator(Base base) : Base(base) {}
        const Value& operator*() const { return Base::operator*().first; }
        const Value* operator->() const { return &**this; }
        Iterator& operator++() {
            Base::operator++();
            return *this;
        }
        Iterator operator++(int) {
            auto before = *this;
            ++*this;
            return before;
        }
    };
    Iterator begin() const { return Iterator(std::as_const(values).begin()); }
    Iterator end() const { return Iterator(std::as_const(values).end()); }

    bool operator==(const Set& other) const { return values == other.values; }

private:
    Dictionary<Value, std::monostate> values;
};

} // namespace engine
