/*
 * A growing list with a separate enumerator. The vector's size is the capacity, while _size tells
 * how many places at its front are in use; the places behind them are spare. Adding, clearing and
 * removing elements raise _version, and an enumerator compares it with the value it copied when
 * made, so it throws when moved after such a change. Removal goes through RemoveRange and Shift,
 * which close the gap and empty the places left over.
 */
#pragma once

#include <algorithm>
#include <stdexcept>
#include <vector>

class ListValueViewBase {
public:
    static constexpr int DefaultCapacity = 4;
    int Count() const { return _size; }

protected:
    int _size = 0;
    int _version = 0;   // changes with the list, so that an enumeration notices
};

// A list in an array of its own, which grows 0, 4, 8, 16.
template <class T>
class ListValueView : public ListValueViewBase {
public:
    class Enumerator {
    public:
        explicit Enumerator(ListValueView& list) : list(&list), version(list._version) {}
        // To the next element, first to the first one. False behind the last.
        bool MoveNext() {
            Check();
            // The place starts at -1, before the first element: with two elements the calls give
            // true, true and false.
            return ++place < list->_size;
        }
        void Reset() {
            Check();
            place = -1;
        }
        // From here on MoveNext, Reset and Current all throw, since they need the list.
        void Dispose() { list = nullptr; }
        T& Current() const {
            if (!list || place < 0 || place >= list->_size)
                throw std::logic_error("there is no current element");
            return list->_items[static_cast<size_t>(place)];
        }

    private:
        void Check() const {
            if (!list) throw std::logic_error("Enumerator");
            if (version != list->_version)
                throw std::logic_error("Collection was modified; enumeration operation may not execute.");
        }
        ListValueView* list;
        int version, place = -1;
    };

    ListValueView() = default;
    explicit ListValueView(int capacity) {
        if (capacity < 0) throw std::out_of_range("capacity");
        _items.resize(static_cast<size_t>(capacity));
    }

    int Capacity() const { return static_cast<int>(_items.size()); }
    void SetCapacity(int capacity) {
        // A capacity below the count is refused, as it would cut off elements in use.
        if (capacity < _size) throw std::out_of_range("capacity");
        _items.resize(static_cast<size_t>(capacity));
    }
    void GrowIfNeeded(int count) {
        // Doubles, but takes at least 4 and at least what is needed: a full list of 4 goes to 8
        // for one more, and an empty one asked for 10 goes straight to 10.
        if (Capacity() < _size + count)
            SetCapacity(std::max({2 * Capacity(), DefaultCapacity, _size + count}));
    }

    T& operator[](int index) {
        CheckIndex(index);
        // Writing through this reference leaves the version as it is, so a running enumeration
        // goes on.
        return _items[static_cast<size_t>(index)];
    }
    Enumerator GetEnumerator() { return Enumerator(*this); }

    void Add(T item) {
        GrowIfNeeded(1);
        _items[static_cast<size_t>(_size++)] = std::move(item);
        ++_version;
    }
    void Clear() {
        // Overwrites the elements so that they let go of what they hold; the capacity stays.
        std::ranges::fill(_items, T{});
        _size = 0;
        ++_version;
    }
    void RemoveAt(int index) {
        CheckIndex(index);
        RemoveRange(index, 1);
    }
    void RemoveRange(int index, int count) {
        CheckRange(index, count);
        // Removing nothing does not count as a change, so enumerators stay valid.
        if (count == 0) return;
        Shift(index + count, -count);
        ++_version;
    }
    int IndexOf(const T& item) const { return IndexOf(item, 0, _size); }
    int IndexOf(const T& item, int index) const { return IndexOf(item, index, _size - index); }
    int IndexOf(const T& item, int index, int count) const {
        CheckRange(index, count);
        const auto first = _items.begin() + index, found = std::find(first, first + count, item);
        // The result counts from the start of the list, not from index: a match at place 5 in a
        // search from 3 gives 5.
        return found == first + count ? -1 : static_cast<int>(found - _items.begin());
    }

private:
    void CheckIndex(int index) const {
        if (index < 0 || index >= _size) throw std::out_of_range("index");
    }
    void CheckRange(int index, int count) const {
        if (index < 0) throw std::out_of_range("index");
        if (count < 0) throw std::out_of_range("count");
        if (index + count > _size) throw std::invalid_argument("index and count exceed length of list");
    }
    // Moves the elements from `start` on; the places that get free are emptied.
    void Shift(int start, int delta) {
        // Used for removal, with a delta of zero or less, since this move is only right towards
        // the front. Removing 2 at place 1 from 5 elements calls it with 3 and -2: places 3 and 4
        // go to 1 and 2, the size becomes 3, and places 3 and 4 are emptied.
        std::move(_items.begin() + start, _items.begin() + _size, _items.begin() + start + delta);
        _size += delta;
        std::fill_n(_items.begin() + _size, -delta, T{});
    }

    std::vector<T> _items;
};
