/*
 * Parses JSON text into a Value without building the library's own tree. The library pulls
 * characters through LineCounter, which keeps JsonText::line current, and reports what it finds to
 * ValueBuilder. That one keeps a stack of open groups: a finished value goes into the innermost
 * group, or becomes the result when none is open. A callback that returns false ends the parse.
 */
#include "engine/runtime/JsonText.h"

#include <nlohmann/json.hpp>

#include <iterator>
#include <unordered_map>

namespace {

using Library = nlohmann::ordered_json;

// Deeper texts come from nobody who means well, and would exhaust the stack.
constexpr size_t DeepestNesting = 200;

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
    // A pointer, because the parser works on copies of the iterator and the count has to reach
    // JsonText::line.
    int* line;
    bool endPending = false;
};

// Builds values from what the parser reports.
class ValueBuilder : public nlohmann::json_sax<Library> {
public:
    ValueBuilder(JsonText& text, bool noteLines) : text(text), noteLines(noteLines) {}

    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(int64_t{value}); }
    bool number_unsigned(number_unsigned_t value) override {
        // What no signed number holds stays a text, from which it can still be read.
        return Put(value <= INT64_MAX ? Value(static_cast<int64_t>(value)) : Value(std::to_string(value)));
    }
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
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& problem) override {
        text.error = problem.what();
        text.error.erase(0, text.error.find(": ") + 2);   // the library's own number and place of the mistake
        return false;
    }

private:
    struct Group {
        Value value;
        // Kept per group, so that a member's name survives while the group that is its value is
        // being filled.
        std::string key;
        std::unordered_map<std::string, size_t> places;   // of the members, once there are many

        // None when the key is new.
        Value* FindMember(Value::Map& map) {
            // A short map is searched directly. From 16 members on, `places` catches up with the
            // map first: at the 17th new name it takes in the 16 before it, later one at a time.
            // This relies on names in the map being unique and on members only being added at the
            // end.
            if (map.size() < 16) {
                for (auto& [name, member] : map) {
                    if (name == key) return &member;
                }
                return nullptr;
            }
            while (places.size() < map.size()) places.emplace(map[places.size()].first, places.size());
            // Indexes stay right when the map grows and moves its members; pointers would not.
            auto place = places.find(key);
            return place == places.end() ? nullptr : &map[place->second].second;
        }
    };

    bool Put(Value value) {
        if (noteLines && value.line == 0) value.line = text.line;
        if (open.empty()) {
            text.value = std::move(value);
        } else if (Group& group = open.back(); group.value.IsMap()) {
            Value::Map& map = group.value.MakeMap();
            // {"a":1,"b":2,"a":3} ends as a = 3, b = 2.
            if (Value* member = group.FindMember(map)) {
                *member = std::move(value);
            } else {
                map.emplace_back(std::move(group.key), std::move(value));
            }
        } else {
            group.value.MakeList().push_back(std::move(value));
        }
        return true;
    }
    bool Open(Value group) {
        // The 201st open group ends the parse; the message set here is kept by the constructor.
        if (open.size() >= DeepestNesting) {
            text.error = "too many groups inside each other";
            return false;
        }
        if (noteLines) group.line = text.line;
        open.push_back({std::move(group), {}, {}});
        return true;
    }
    bool Close() {
        // Taken off the stack before Put, which then sees the enclosing group as the innermost
        // one.
        Value group = std::move(open.back().value);
        open.pop_back();
        return Put(std::move(group));
    }

    JsonText& text;
    bool noteLines;
    std::vector<Group> open;
};

}   // namespace

JsonText::JsonText(std::string_view text, bool noteLines) {
    ValueBuilder builder(*this, noteLines);
    // The last two arguments refuse further text behind the value and allow comments.
    bool isWhole =
        Library::sax_parse(LineCounter(text.data(), &line), LineCounter(text.data() + text.size(), &line),
                           &builder, Library::input_format_t::json, true, true);
    if (isWhole) return;
    // When text follows a complete value, `value` is already filled although the parse has failed.
    value = {};
    if (error.empty()) error = "this is no JSON";
}
