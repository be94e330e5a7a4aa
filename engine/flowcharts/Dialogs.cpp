/*
 * Plays dialogs without a screen: Show logs the texts and keeps the callback, and GoOn or Choose
 * later calls it in the player's place.
 */
#include "engine/flowcharts/Dialogs.h"

#include "engine/Log.h"

#include <utility>

void PlainSayDialog::Show(const std::string& newSpeaker, const std::string& newText,
                          std::function<void()> newRead) {
    Change(newSpeaker, newText);
    read = std::move(newRead);
    isShown = true;
}

void PlainSayDialog::Change(const std::string& newSpeaker, const std::string& newText) {
    speaker = newSpeaker;
    text = newText;
    Log::Info(speaker, ": ", text);
}

void PlainSayDialog::GoOn() {
    // The member is emptied before the call, so a second GoOn does nothing and a callback may show
    // the next line at once.
    if (std::function<void()> now = std::exchange(read, nullptr)) now();
}

void PlainChoiceDialog::Show(const std::vector<std::string>& newTexts, std::function<void(int)> newChosen) {
    texts = newTexts;
    chosen = std::move(newChosen);
    isShown = true;
    for (const std::string& text : texts) Log::Info("- ", text);
}

void PlainChoiceDialog::Choose(int index) {
    if (std::function<void(int)> now = std::exchange(chosen, nullptr)) now(index);
}
