#pragma once

#include <string>

// A screen size, as text "1920×1080".
struct ResolutionInfo {
    int width = 0, height = 0;

    std::string ToString() const;
    // Throws std::invalid_argument without the sign; a part that is no number counts as 0.
    static ResolutionInfo Parse(const std::string& text);
    bool operator==(const ResolutionInfo&) const = default;
};
