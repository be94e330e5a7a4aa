#include "engine/runtime/DataFile.h"

#include "engine/Log.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

namespace {

std::string assetFolder = "assets";

// Walks the text for the parser and counts its lines.
class LineCounter {
public:
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    LineCounter(const char* at, int* line) : at(at), line(line) {}
    const char& operator*() const { return *at; }
    LineCounter& operator++() {
        // The parser reads one character too many behind a number: a line's end counts once the next
        // character is asked for.
        if (endPending) ++*line;
        endPending = *at == '\n';
        ++at;
        return *this;
    }
    LineCounter operator++(int) {
        LineCounter before = *this;
        ++*this;
        return before;
    }
    bool operator==(const LineCounter& other) const { return at == other.at; }
    bool operator!=(const LineCounter& other) const { return at != other.at; }

private:
    const char* at;
    int* line;
    bool endPending = false;
};

// Builds values from what the parser reports.
class ValueBuilder : public nlohmann::json_sax<nlohmann::json> {
public:
    ValueBuilder(const std::string& source, int& line) : source(source), line(line) {}

    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(int64_t{value}); }
    bool number_unsigned(number_unsigned_t value) override { return Put(static_cast<int64_t>(value)); }
    bool number_float(number_float_t value, const string_t&) override { return Put(value); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Open(Value(Value::Map{})); }
    bool start_array(size_t) override { return Open(Value(Value::List{})); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool key(string_t& value) override {
        open.back().key = std::move(value);
        return true;
    }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& error) override {
        std::string message = error.what();
        size_t colon = message.find(": ");   // leaves out the parser's own place
        Log::Error(source, ":", line, ": ", colon == std::string::npos ? message : message.substr(colon + 2));
        return false;
    }

    Value result;

private:
    struct Group {
        Value value;
        std::string key;
    };

    bool Put(Value value) {
        if (value.line == 0) value.line = line;
        if (open.empty()) {
            result = std::move(value);
        } else if (open.back().value.IsMap()) {
            open.back().value.MakeMap().emplace_back(std::move(open.back().key), std::move(value));
        } else {
            open.back().value.MakeList().push_back(std::move(value));
        }
        return true;
    }
    bool Open(Value group) {
        group.line = line;
        open.push_back({std::move(group), {}});
        return true;
    }
    bool Close() {
        Value group = std::move(open.back().value);
        open.pop_back();
        return Put(std::move(group));
    }

    const std::string& source;
    int& line;
    std::vector<Group> open;
};

}   // namespace

void SetAssetFolder(std::string folder) { assetFolder = std::move(folder); }
const std::string& AssetFolder() { return assetFolder; }

Value ParseData(const std::string& text, const std::string& source) {
    int line = 1;
    ValueBuilder builder(source, line);
    const char* begin = text.c_str();
    bool whole = nlohmann::json::sax_parse(LineCounter(begin, &line), LineCounter(begin + text.size(), &line),
                                           &builder, nlohmann::json::input_format_t::json, true, true);
    return whole ? std::move(builder.result) : Value();
}

bool ReadFile(const std::string& fullPath, std::string& content) {
    std::ifstream file(fullPath, std::ios::binary);
    if (!file) return false;
    content.clear();
    char block[1 << 16];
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
    for (auto& entry : std::filesystem::recursive_directory_iterator(assetFolder + "/" + folder, error)) {
        std::string path = std::filesystem::relative(entry.path(), assetFolder).generic_string();
        if (entry.is_regular_file() && path.ends_with(ending)) files.push_back(path);
    }
    std::sort(files.begin(), files.end());
    return files;
}
