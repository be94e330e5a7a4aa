/*
 * Two dictionaries that keep their values as std::any and cast them back to T at each access.
 * DictionaryView leaves lookup and order to an OrderedMap, while DictionaryObjectView keeps a
 * plain vector of pairs and searches it from the front. In both, indexing adds a missing key, Add
 * refuses a known one and TryGetValue leaves the entries as they are.
 */
#pragma once

#include "engine/data/OrderedMap.h"

#include <any>
#include <stdexcept>
#include <utility>
#include <vector>

// A dictionary whose values are stored untyped; reading one of another type is std::bad_any_cast. It is enumerated in
// the order of insertion.
template <class Key, class T>
class DictionaryView {
public:
    OrderedMap<Key, std::any> Context;

    class Enumerator {
    public:
        explicit Enumerator(typename std::vector<std::pair<Key, std::any>>::iterator place) : place(place) {}
        std::pair<const Key&, T&> operator*() const {
            // Hands out a reference into the stored value, so writing to the second part changes
            // the dictionary.
            return {place->first, std::any_cast<T&>(place->second)};
        }
        Enumerator& operator++() {
            ++place;
            return *this;
        }
        bool operator==(const Enumerator& other) const = default;

    private:
        typename std::vector<std::pair<Key, std::any>>::iterator place;
    };

    int Count() const { return Context.Count(); }
    T& operator[](const Key& key) {
        std::any& value = Context[key];
        // A new entry holds an empty any, which could not be cast, so it gets a T{} first. Reading
        // an absent key therefore adds it; TryGetValue does not.
        if (!value.has_value()) value = T{};
        return std::any_cast<T&>(value);
    }
    void Add(const Key& key, T value) {
        // Tested before anything is written, so a refused Add leaves the old value in place.
        if (ContainsKey(key)) throw std::invalid_argument("an item with the same key has been added already");
        Context[key] = std::move(value);
    }
    void Clear() { Context.Clear(); }
    bool ContainsKey(const Key& key) const { return Context.Has(key); }
    bool Remove(const Key& key) { return Context.Remove(key); }
    // None when absent.
    T* TryGetValue(const Key& key) {
        std::any* value = Context.Find(key);
        // The pointer leads into the dictionary's own storage and must not be used once its entry
        // is removed.
        return value ? &std::any_cast<T&>(*value) : nullptr;
    }
    const T* TryGetValue(const Key& key) const { return const_cast<DictionaryView*>(this)->TryGetValue(key); }
    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (const auto& [key, value] : Context) keys.push_back(key);
        return keys;
    }
    // The const is cast away because the enumerator gives out T&; values can thus be changed even
    // through a const view.
    Enumerator begin() const { return Enumerator(const_cast<DictionaryView*>(this)->Context.begin()); }
    Enumerator end() const { return Enumerator(const_cast<DictionaryView*>(this)->Context.end()); }
};

// The same with untyped keys, which are compared one by one.
template <class Key, class T>
class DictionaryObjectView {
public:
    std::vector<std::pair<std::any, std::any>> Context;

    int Count() const { return static_cast<int>(Context.size()); }
    T& operator[](const Key& key) {
        if (T* known = TryGetValue(key)) return *known;
        // Growing the vector may move its entries, so references and pointers obtained earlier
        // must not be used after a key was added.
        return std::any_cast<T&>(Context.emplace_back(key, T{}).second);
    }
    void Add(const Key& key, T value) {
        if (ContainsKey(key)) throw std::invalid_argument("an item with the same key has been added already");
        Context.emplace_back(key, std::move(value));
    }
    void Clear() { Context.clear(); }
    bool ContainsKey(const Key& key) { return TryGetValue(key) != nullptr; }
    bool Remove(const Key& key) {
        // Each stored key is cast to Key here, so one of another type throws std::bad_any_cast
        // instead of counting as different.
        return std::erase_if(Context,
                             [&](auto& entry) { return std::any_cast<const Key&>(entry.first) == key; }) > 0;
    }
    T* TryGetValue(const Key& key) {
        for (auto& [known, value] : Context) {
            if (std::any_cast<const Key&>(known) == key) return &std::any_cast<T&>(value);
        }
        return nullptr;
    }
};
