/*
 * Keeps elements as std::any in one vector, so that code which doesn't know their type can still
 * count, cut, reverse and sort them. The template on top adds typed access to that same vector:
 * indexing, Enumerator, the searches and the comparisons each cast an element when they reach it.
 * Nothing checks the type on the way in through Context, so a foreign element shows up as an
 * exception at the first typed read. The LinqS functions and ToArray copy a list out into a plain
 * vector.
 */
#pragma once

#include <algorithm>
#include <any>
#include <functional>
#include <stdexcept>
#include <vector>

// Elements of any type, as data or the console put them in. Only reading tests their type: std::bad_any_cast.
class ListViewBase {
public:
    std::vector<std::any> Context;

    virtual ~ListViewBase() = default;
    int Count() const { return static_cast<int>(Context.size()); }
    void Clear() { Context.clear(); }
    void RemoveAt(int index) { RemoveRange(index, 1); }
    void RemoveRange(int index, int count) {
        // The range may end exactly at Count(). With 5 elements, (5, 0) removes nothing, while (4,
        // 2) throws because 6 is beyond 5.
        if (index < 0 || count < 0 || index + count > Count()) throw std::out_of_range("index");
        Context.erase(Context.begin() + index, Context.begin() + index + count);
    }
    void Reverse() { std::ranges::reverse(Context); }
    virtual void Sort() = 0;   // in the elements' own order
};

// A list of T over that storage.
template <class T>
class ListView : public ListViewBase {
public:
    using Comparison = std::function<int(const T&, const T&)>;   // below 0: the first comes first

    // Goes through the elements by their type.
    class Enumerator {
    public:
        // Wraps a plain vector iterator, so a loop over the list must not add or remove elements
        // while it runs.
        explicit Enumerator(std::vector<std::any>::iterator place) : place(place) {}
        T& operator*() const { return std::any_cast<T&>(*place); }
        Enumerator& operator++() {
            ++place;
            return *this;
        }
        bool operator==(const Enumerator& other) const = default;

    private:
        std::vector<std::any>::iterator place;
    };

    ListView() = default;
    // Capacity reserves room but adds no elements: ListView(10) has a Count() of 0.
    explicit ListView(int capacity) { Context.reserve(static_cast<size_t>(capacity)); }
    // The condition keeps this constructor to things with begin(), so a plain number goes to the
    // capacity constructor.
    template <class Sequence>
    requires requires(const Sequence& s) { s.begin(); }
    explicit ListView(const Sequence& elements) { AddRange(elements); }

    // A negative index turns into a huge size_t, so at() throws std::out_of_range for it just as
    // for one past the end.
    T& operator[](int index) { return std::any_cast<T&>(Context.at(static_cast<size_t>(index))); }
    const T& operator[](int index) const {
        return std::any_cast<const T&>(Context.at(static_cast<size_t>(index)));
    }
    // Enumerator holds a mutable iterator, so the const is cast away to let one type serve
    // constant lists too.
    Enumerator begin() const { return Enumerator(const_cast<ListView*>(this)->Context.begin()); }
    Enumerator end() const { return Enumerator(const_cast<ListView*>(this)->Context.end()); }

    void Add(T item) { Context.emplace_back(std::move(item)); }
    template <class Sequence>
    void AddRange(const Sequence& elements) {
        for (const T& element : elements) Add(element);
    }
    void Insert(int index, T item) {
        // An index equal to Count() is allowed and appends.
        if (index < 0 || index > Count()) throw std::out_of_range("index");
        Context.insert(Context.begin() + index, std::any(std::move(item)));
    }
    // Takes out the first equal element alone; later duplicates stay and move down by one.
    bool Remove(const T& item) {
        const int index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    int IndexOf(const T& item) const {
        for (int i = 0; i < Count(); ++i) {
            if ((*this)[i] == item) return i;
        }
        return -1;
    }
    int LastIndexOf(const T& item) const {
        for (int i = Count() - 1; i >= 0; --i) {
            if ((*this)[i] == item) return i;
        }
        return -1;
    }

    // In a sorted list: the item's place, or ~ of the place where it would have to be inserted.
    int BinarySearch(const T& item, const Comparison& compare) const {
        auto before = [&](const std::any& one, const T& sought) {
            return compare(std::any_cast<const T&>(one), sought) < 0;
        };
        // Finds the first element that doesn't come before the item, so among equals it is the
        // earliest. In 10, 20, 30 a search for 20 gives 1, and one for 25 gives ~2, which is -3;
        // applying ~ again yields the place 2. A missing item is thus always negative, even when
        // it belongs at 0.
        const auto found = std::lower_bound(Context.begin(), Context.end(), item, before);
        const int place = static_cast<int>(found - Context.begin());
        return place < Count() && compare((*this)[place], item) == 0 ? place : ~place;
    }
    void Sort(const Comparison& compare) {
        // Stable, so elements that compare as equal keep their order.
        std::ranges::stable_sort(Context, [&](const std::any& a, const std::any& b) {
            return compare(std::any_cast<const T&>(a), std::any_cast<const T&>(b)) < 0;
        });
    }
    void Sort() override {
        // A virtual method is compiled along with its class, so the test at compile time lets a T
        // without < be held in a list; it throws only when sorted this way.
        if constexpr (requires(const T& a, const T& b) { a < b; }) {
            Sort([](const T& a, const T& b) { return a < b ? -1 : b < a ? 1 : 0; });
        } else {
            throw std::logic_error("the elements have no order of their own");
        }
    }
};

namespace LinqS {

template <class T>
std::vector<T> ToArray(const ListView<T>& list) {
    std::vector<T> array;
    for (const T& element : list) array.push_back(element);
    return array;
}
template <class T>
bool Contains(const std::vector<T>& array, const T& value) {
    return std::ranges::find(array, value) != array.end();
}

}   // namespace LinqS

template <class T>
class ListLinqView : public ListView<T> {
public:
    using ListView<T>::ListView;
    // The LinqS:: is needed, because the bare name would find this method itself.
    std::vector<T> ToArray() const { return LinqS::ToArray(*this); }
};
