#pragma once

#include <string>

// The texts of what a sword can do when enough of its parts are of one set.
struct SwordBuffConfigData {
    int id = 0;
    std::string swordPartNameKey, nameKey, descKey;
};
