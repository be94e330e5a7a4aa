#pragma once

#include "engine/Random.h"

#include <stdexcept>
#include <utility>
#include <vector>

// Draws at random, but each item once before any of them comes again.
template <class T>
class AveragePool {
public:
    // An item that is given twice is an error.
    void Init(const std::vector<T>& items) {
        counts.clear();
        for (const T& item : items) {
            for (auto& [known, count] : counts) {
                if (known == item) throw std::invalid_argument("an item stands twice in a pool");
            }
            counts.emplace_back(item, 0);
        }
    }

    // None from an empty pool. Without `countIndex` the item may be drawn again.
    const T* GetRandomObj(bool countIndex) {
        std::vector<size_t> candidates;
        for (size_t i = 0; i < counts.size(); ++i) {
            if (counts[i].second == 0) candidates.push_back(i);
        }
        if (candidates.empty()) return nullptr;
        auto& [item, count] = counts[Random::Pick(candidates)];
        if (countIndex) ++count;
        if (countIndex && candidates.size() == 1) Clear();
        return &item;
    }

    void Clear() {
        for (auto& [item, count] : counts) count = 0;
    }

private:
    std::vector<std::pair<T, int>> counts;   // since the last round began
};
