#pragma once

#include <cstdint>
#include <fstream>
#include <string>
#include <vector>

// A stereo recording. Complete once it is closed.
class WaveFile {
public:
    explicit WaveFile(const std::string& path);
    ~WaveFile();

    bool IsOpen() const { return file.is_open(); }
    void Add(const std::vector<int16_t>& samples);

private:
    void WriteHeader();

    std::ofstream file;
    uint32_t bytes = 0;
};
