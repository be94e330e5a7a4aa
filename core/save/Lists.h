// The lists of ids in the save, in which each id stands once.
#pragma once

#include <algorithm>
#include <vector>

inline bool Contains(const std::vector<int>& ids, int id) {
    return std::find(ids.begin(), ids.end(), id) != ids.end();
}

// False when it was there already.
inline bool AddOnce(std::vector<int>& ids, int id) {
    if (Contains(ids, id)) return false;
    ids.push_back(id);
    return true;
}
