#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Pixels in memory, four bytes each (red, green, blue, alpha), the top row first.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    bool IsEmpty() const { return pixels.empty(); }
    // PNG or JPEG; empty and a log line when it can't be read.
    static Picture Load(const std::string& fullPath);
    static Picture Decode(const void* data, size_t size);
    // As PNG with alpha. Replaces the file in one step; false when that fails.
    bool Save(const std::string& fullPath) const;
    std::vector<uint8_t> Encode() const;
};
