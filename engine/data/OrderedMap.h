/*
 * Pairs a vector, which holds the entries in order, with a hash table from each key to its index
 * there. Adding and removing have to change both together, since lookups trust the index without
 * checking it. The Converter below reads and writes such a map as a group, turning keys that are
 * not strings into text by WriteKey and ReadKey.
 */
#pragma once

#include "engine/Convert.h"

#include <initializer_list>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

// A map that keeps its entries in the order in which they were added. A key that is set again keeps its
// place. In files the keys are texts: numbers in decimal, enumerations by name.
template <class Key, class T>
class OrderedMap {
public:
    using Entry = std::pair<Key, T>;   // leave the key as it is

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> given) {
        // Of a repeated key the last value counts, at the first place: {a,1}, {b,2}, {a,3} gives
        // a=3, b=2.
        for (const Entry& entry : given) (*this)[entry.first] = entry.second;
    }

    T& operator[](const Key& key) {
        // The size before the append is the index that the new entry will get. The reference
        // returned holds only until an entry is added or removed, as the vector may move its
        // entries.
        auto [place, isNew] = places.try_emplace(key, entries.size());
        if (isNew) entries.emplace_back(key, T{});
        return entries[place->second].second;
    }
    // None when absent.
    T* Find(const Key& key) {
        auto place = places.find(key);
        return place == places.end() ? nullptr : &entries[place->second].second;
    }
    const T* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Has(const Key& key) const { return places.count(key) > 0; }
    bool Remove(const Key& key) {
        auto place = places.find(key);
        if (place == places.end()) return false;
        // Copied first, because erasing makes `place` invalid.
        size_t index = place->second;
        places.erase(place);
        entries.erase(entries.begin() + static_cast<long>(index));
        // All entries behind the gap have moved up by one. With four entries and index 1 removed,
        // the former 2 and 3 are now 1 and 2.
        for (; index < entries.size(); ++index) places[entries[index].first] = index;
        return true;
    }
    void Clear() {
        entries.clear();
        places.clear();
    }
    int Count() const { return static_cast<int>(entries.size()); }
    bool IsEmpty() const { return entries.empty(); }

    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }
    // Order counts: equal entries in another order make unequal maps.
    bool operator==(const OrderedMap& other) const { return entries == other.entries; }

private:
    std::vector<Entry> entries;
    std::unordered_map<Key, size_t> places;
};

// Keys that are numbers or, with their type, enumerations.
std::string WriteKey(int64_t key, const Type* enumeration);
bool ReadKey(const std::string& text, int64_t& key, const Type* enumeration);

template <class Key, class T>
struct Converter<OrderedMap<Key, T>> {
    static bool Read(const Value& value, OrderedMap<Key, T>& out, Reader& reader) {
        // In stored data null stands for an empty map; elsewhere it is a mistake like any other
        // wrong kind.
        if (reader.stored && value.IsNone()) {
            out.Clear();
            return true;
        }
        if (!value.IsMap()) return reader.Expected("a group {}", value);
        for (auto& [text, member] : value.AsMap()) {
            Key key{};
            if constexpr (std::is_same_v<Key, std::string>) {
                key = text;
            } else {
                int64_t number = 0;
                const Type* enumeration = nullptr;
                if constexpr (std::is_enum_v<Key>) enumeration = &TypeFor<Key>();
                if (!ReadKey(text, number, enumeration)) {
                    reader.Mistake(member, "'" + text + "' is no key of this group");
                    // Only this entry is lost; the others are still read and the result stays
                    // true.
                    continue;
                }
                key = static_cast<Key>(number);
            }
            // Read apart from the map, so that a member that fails neither adds an entry nor
            // spoils the one already there. A member that succeeds replaces the old value as a
            // whole.
            T element{};
            if (Converter<T>::Read(member, element, reader)) out[key] = std::move(element);
        }
        return true;
    }
    static Value Write(const OrderedMap<Key, T>& from) {
        Value::Map map;
        for (auto& [key, member] : from) {
            if constexpr (std::is_same_v<Key, std::string>) {
                map.emplace_back(key, Converter<T>::Write(member));
            } else {
                const Type* enumeration = nullptr;
                if constexpr (std::is_enum_v<Key>) enumeration = &TypeFor<Key>();
                map.emplace_back(WriteKey(static_cast<int64_t>(key), enumeration),
                                 Converter<T>::Write(member));
            }
        }
        return Value(std::move(map));
    }
    static void Retarget(OrderedMap<Key, T>& map) {
        for (auto& [key, member] : map) Converter<T>::Retarget(member);
    }
};
