#include "ui/story/StoryDialoguePanel.h"

#include "engine/data/Language.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(StoryDialoguePanel) {
    Field("name", &StoryDialoguePanel::nameLabel);
    Field("text", &StoryDialoguePanel::textLabel);
    Field("portrait", &StoryDialoguePanel::portrait);
    Field("goOnSign", &StoryDialoguePanel::goOnSign);
    Field("portraits", &StoryDialoguePanel::portraits);
    Field("typeAudio", &StoryDialoguePanel::typeAudio);
}

void StoryDialoguePanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;   // seen also while a movie has faded the rest out
    willHideTouchController = true;
    Service<Dialogs>().Use(Ref<SayDialog>(this));
}

void StoryDialoguePanel::Show(const std::string& speaker, const std::string& text,
                              std::function<void()> read) {
    UIManager::Instance()->ShowUIForm<StoryDialoguePanel>();
    onRead = std::move(read);
    shownAt = Time::Real();
    Change(speaker, text);
    typing = StartRoutine(TypeOut(text));
}

void StoryDialoguePanel::Change(const std::string& speaker, const std::string& text) {
    nameLabel->SetText(speaker);
    portrait->sprite = {};
    for (const auto& [name, face] : portraits) {
        if (Language::Text(name, name) == speaker) portrait->sprite = face;
    }
    portrait->object->SetActive(bool(portrait->sprite));
    textLabel->SetText(text);
    EndTyping();
}

Routine StoryDialoguePanel::TypeOut(std::string text) {
    constexpr int LettersOfBlip = 4;
    goOnSign->SetActive(false);
    TypingPace pace;
    pace.character = 0.03f;
    pace.isReal = true;
    pace.onTyped = [this, count = 0](char32_t) mutable {
        if (count++ % LettersOfBlip == 0) Sound::Post(typeAudio);
    };
    co_await textLabel->Type(text, pace);
    goOnSign->SetActive(true);
}

void StoryDialoguePanel::EndTyping() {
    StopRoutine(typing);
    textLabel->ShowCharacters(-1);
    goOnSign->SetActive(true);
}

void StoryDialoguePanel::OnUpdate() {
    constexpr double Deafness = 0.15;   // to the press that has brought the line
    if (!onRead || !HasFocus() || !PlayerInputManager::AnyKeyDown() || Time::Real() < shownAt + Deafness)
        return;
    goOnSign->IsActive() ? GoOn() : EndTyping();
}

void StoryDialoguePanel::GoOn() {
    goOnSign->SetActive(false);
    if (auto read = std::exchange(onRead, nullptr)) read();
}

void StoryDialoguePanel::Hide() {
    if (isShow) Close();
}

// Closed by somebody else, the story must still go on.
void StoryDialoguePanel::OnHide() {
    BaseUIForm::OnHide();
    GoOn();
}
