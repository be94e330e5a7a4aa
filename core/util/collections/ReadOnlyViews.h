/*
 * Lets code read a vector or an OrderedMap that belongs to someone else. Both views keep a pointer
 * and no copy, so the owner must outlive them, and its later changes show through. In the
 * dictionary, indexing and Contains rest on TryGetValue, while the writing methods all end in
 * Refuse.
 */
#pragma once

#include "engine/data/OrderedMap.h"

#include <stdexcept>
#include <vector>

// Somebody else's list, to be counted and gone through.
template <class T>
class ReadonlyContext {
public:
    explicit ReadonlyContext(const std::vector<T>& list) : Reference(&list) {}
    int Count() const { return static_cast<int>(Reference->size()); }
    auto begin() const { return Reference->begin(); }
    auto end() const { return Reference->end(); }

private:
    const std::vector<T>* Reference;
};

// The reading half of somebody else's dictionary. It has the writing half, too, for code that takes any dictionary:
// every write throws.
template <class Key, class T>
class ReadOnlyDictionary {
public:
    explicit ReadOnlyDictionary(const OrderedMap<Key, T>& dictionary) : _dictionary(&dictionary) {}

    static constexpr bool IsReadOnly = true;
    int Count() const { return _dictionary->Count(); }
    bool ContainsKey(const Key& key) const { return _dictionary->Has(key); }
    const T* TryGetValue(const Key& key) const { return _dictionary->Find(key); }   // none when absent
    const T& operator[](const Key& key) const {
        const T* value = TryGetValue(key);
        if (!value) throw std::out_of_range("there is no such key");
        return *value;
    }
    // A copy in the map's own order, so Keys()[i] belongs to Values()[i] while the map isn't
    // changed in between.
    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (const auto& [key, value] : *_dictionary) keys.push_back(key);
        return keys;
    }
    std::vector<T> Values() const {
        std::vector<T> values;
        for (const auto& [key, value] : *_dictionary) values.push_back(value);
        return values;
    }
    // Key and value must both match: the right key with another value gives false.
    bool Contains(const std::pair<Key, T>& entry) const {
        const T* value = TryGetValue(entry.first);
        return value && *value == entry.second;
    }
    void CopyTo(std::vector<std::pair<Key, T>>& array, size_t index) const {
        // The array must already be long enough, as at() throws instead of growing it. Three
        // entries from index 2 need a size of 5; entries written before the throw stay.
        for (const auto& entry : *_dictionary) array.at(index++) = entry;
    }
    auto begin() const { return _dictionary->begin(); }
    auto end() const { return _dictionary->end(); }

    // Calls to these compile, and throw std::logic_error when they run.
    [[noreturn]] void Add(const Key&, const T&) { Refuse(); }
    [[noreturn]] void Remove(const Key&) { Refuse(); }
    [[noreturn]] void Set(const Key&, const T&) { Refuse(); }
    [[noreturn]] void Clear() { Refuse(); }

private:
    [[noreturn]] static void Refuse() { throw std::logic_error("This dictionary is read-only"); }

    const OrderedMap<Key, T>* _dictionary;
};
