/*
 * Checks texts for refused words and hands out waiting gifts, both a frame after the call.
 */
#include "engine/services/PlayerTexts.h"

#include <algorithm>
#include <utility>

Task<bool> PlayerTexts::IsAllowed(std::string text) {
    co_await NextFrame();
    co_return std::none_of(refusedWords.begin(), refusedWords.end(),
                           [&](const std::string& word) { return text.find(word) != std::string::npos; });
}

Task<std::vector<LiveStream::Gift>> LiveStream::TakeGifts() {
    co_await NextFrame();
    // Empties the list in the same step, so no gift is handed out twice.
    co_return std::exchange(waiting, {});
}
