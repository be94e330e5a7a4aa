/*
 * Writes 16-bit stereo samples behind a header of 44 bytes. Their size is known only at the end,
 * so the constructor writes a header for no samples to keep the place, and the destructor goes
 * back and writes it again with the count from Add.
 */
#include "engine/sound/WaveFile.h"

#include "engine/sound/Synth.h"

WaveFile::WaveFile(const std::string& path) : file(path, std::ios::binary) { WriteHeader(); }

WaveFile::~WaveFile() {
    file.seekp(0);
    WriteHeader();
}

void WaveFile::Add(const std::vector<int16_t>& samples) {
    auto size = static_cast<uint32_t>(samples.size() * sizeof(int16_t));
    file.write(reinterpret_cast<const char*>(samples.data()), size);
    bytes += size;
}

void WaveFile::WriteHeader() {
    constexpr uint32_t Rate = Samples::Rate, Frame = 2 * sizeof(int16_t);
    struct {
        char riff[4] = {'R', 'I', 'F', 'F'};
        uint32_t rest;
        char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        uint32_t formatSize = 16;
        uint16_t format = 1, sides = 2;
        uint32_t rate = Rate, bytesASecond = Rate * Frame;
        uint16_t frame = Frame, bits = 16;
        char data[4] = {'d', 'a', 't', 'a'};
        uint32_t size;
    } header{.rest = bytes + 36, .size = bytes};
    // Padding between the fields would move them away from where a reader looks for them.
    static_assert(sizeof header == 44);
    file.write(reinterpret_cast<const char*>(&header), sizeof header);
}
