#pragma once

#include "engine/Value.h"

#include <string>
#include <string_view>

// What a JSON text says. Comments are allowed; of a repeated member the later value counts, at the place of
// the first.
struct JsonText {
    Value value;
    std::string error;   // empty when all is well
    int line = 1;        // of the error

    // With `noteLines` each value knows its line, for messages to whoever has written it.
    JsonText(std::string_view text, bool noteLines);
};
