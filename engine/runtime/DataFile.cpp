/*
 * Reads data from the asset folder. LoadData takes a whole file through ReadFile and passes the
 * text to ParseData, which has JsonText parse it with line numbers. Failures are logged with their
 * place and leave a none value, so the result alone doesn't tell a missing file from a broken one.
 */
#include "engine/runtime/DataFile.h"

#include "engine/Log.h"
#include "engine/runtime/JsonText.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

static std::string assetFolder = "assets";

void SetAssetFolder(std::string folder) { assetFolder = std::move(folder); }
const std::string& AssetFolder() { return assetFolder; }

Value ParseData(const std::string& text, const std::string& source) {
    JsonText json(text, true);
    if (!json.error.empty()) Log::Error(source, ":", json.line, ": ", json.error);
    return std::move(json.value);
}

bool ReadFile(const std::string& fullPath, std::string& content) {
    std::ifstream file(fullPath, std::ios::binary);
    if (!file) return false;
    content.clear();
    char block[1 << 16];
    // The last read comes up short and fails, yet its bytes count: 70000 bytes arrive as 65536 and
    // then 4464.
    while (file.read(block, sizeof block) || file.gcount() > 0) {
        content.append(block, static_cast<size_t>(file.gcount()));
    }
    return !file.bad();
}

Value LoadData(const std::string& path) {
    std::string text;
    if (!ReadFile(assetFolder + "/" + path, text)) {
        Log::Error(path, ": the file is missing or can't be read");
        return {};
    }
    return ParseData(text, path);
}

bool AssetExists(const std::string& path) {
    return std::filesystem::is_regular_file(assetFolder + "/" + path);
}

std::vector<std::string> ListAssets(const std::string& folder, const std::string& ending) {
    std::vector<std::string> files;
    std::error_code error;
    // With `error` given, a folder that doesn't exist yields an empty list instead of an
    // exception.
    for (auto& entry : std::filesystem::recursive_directory_iterator(assetFolder + "/" + folder, error)) {
        std::string path = std::filesystem::relative(entry.path(), assetFolder).generic_string();
        if (entry.is_regular_file() && path.ends_with(ending)) files.push_back(path);
    }
    std::sort(files.begin(), files.end());
    return files;
}
