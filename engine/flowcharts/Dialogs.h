#pragma once

#include "engine/Ref.h"

#include <functional>
#include <string>
#include <vector>

// Shows what somebody says in a story.
class SayDialog {
public:
    virtual ~SayDialog() = default;
    // `read` has to be called once: when the player goes on, or when the dialog is closed in another way. The
    // speaker is empty for what is told.
    virtual void Show(const std::string& speaker, const std::string& text, std::function<void()> read) = 0;
    // The line that is shown, in another language.
    virtual void Change(const std::string& speaker, const std::string& text) = 0;
    virtual void Hide() = 0;
    virtual bool IsShown() const = 0;
};

// Lets the player choose one of several texts.
class ChoiceDialog {
public:
    virtual ~ChoiceDialog() = default;
    // `chosen` is called once, with the index of the text.
    virtual void Show(const std::vector<std::string>& texts, std::function<void(int)> chosen) = 0;
    virtual void Change(const std::vector<std::string>& texts) = 0;
    virtual void Hide() = 0;
    virtual bool IsShown() const = 0;
};

// The stand-ins write into the log and wait for a test to go on.
class PlainSayDialog : public SayDialog {
public:
    std::string speaker, text;
    void GoOn();

    void Show(const std::string& speaker, const std::string& text, std::function<void()> read) override;
    void Change(const std::string& newSpeaker, const std::string& newText) override;
    void Hide() override { isShown = false; }
    bool IsShown() const override { return isShown; }

private:
    std::function<void()> read;
    bool isShown = false;
};

class PlainChoiceDialog : public ChoiceDialog {
public:
    std::vector<std::string> texts;
    void Choose(int index);

    void Show(const std::vector<std::string>& texts, std::function<void(int)> chosen) override;
    void Change(const std::vector<std::string>& newTexts) override { texts = newTexts; }
    void Hide() override { isShown = false; }
    bool IsShown() const override { return isShown; }

private:
    std::function<void(int)> chosen;
    bool isShown = false;
};

// The dialogs of the game, as Service<Dialogs>().
class Dialogs {
public:
    PlainSayDialog plainSay;
    PlainChoiceDialog plainChoice;
    const void* usedBy = nullptr;   // the block of a flowchart whose lines are shown

    // A form of the game takes the stand-in's place until it is destroyed.
    void Use(Ref<SayDialog> dialog) { say = dialog; }
    void Use(Ref<ChoiceDialog> dialog) { choice = dialog; }
    SayDialog& Say() { return say ? *say : plainSay; }
    ChoiceDialog& Choice() { return choice ? *choice : plainChoice; }

private:
    Ref<SayDialog> say;
    Ref<ChoiceDialog> choice;
};
