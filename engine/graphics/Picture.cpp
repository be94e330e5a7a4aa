#include "engine/graphics/Picture.h"

#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/runtime/DataFile.h"

#include <stb_image.h>
#include <stb_image_write.h>

Picture Picture::Decode(const void* data, size_t size) {
    Picture picture;
    int channels = 0;
    uint8_t* pixels = stbi_load_from_memory(static_cast<const uint8_t*>(data), static_cast<int>(size),
                                            &picture.width, &picture.height, &channels, 4);
    if (!pixels) return {};
    picture.pixels.assign(pixels, pixels + size_t(4) * picture.width * picture.height);
    stbi_image_free(pixels);
    return picture;
}

Picture Picture::Load(const std::string& fullPath) {
    std::string file;
    Picture picture;
    if (ReadFile(fullPath, file)) picture = Decode(file.data(), file.size());
    if (picture.IsEmpty()) Log::Error(fullPath, ": not a picture that can be read");
    return picture;
}

std::vector<uint8_t> Picture::Encode() const {
    std::vector<uint8_t> file;
    auto append = [](void* to, void* data, int size) {
        auto* bytes = static_cast<uint8_t*>(data);
        static_cast<std::vector<uint8_t>*>(to)->insert(static_cast<std::vector<uint8_t>*>(to)->end(), bytes,
                                                       bytes + size);
    };
    stbi_write_png_to_func(append, &file, width, height, 4, pixels.data(), width * 4);
    return file;
}

bool Picture::Save(const std::string& fullPath) const {
    std::vector<uint8_t> bytes = Encode();
    return Files::Write(fullPath, std::string(bytes.begin(), bytes.end()));
}
