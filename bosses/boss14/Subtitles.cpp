#include "engine/Component.h"
#include "engine/flowcharts/Dialogs.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/ui/text/Label.h"

#include <utility>

// Shows what the scene's flowcharts say without waiting for the player, who may be busy fighting: each line stays
// for as long as it takes to read.
class Subtitles : public Component, public SayDialog {
public:
    Ref<SceneObject> box;
    Ref<Label> nameLabel, textLabel;
    std::string sound;

    void Show(const std::string& speaker, const std::string& text, std::function<void()> read) override;
    void Change(const std::string& speaker, const std::string& text) override;
    void Hide() override;
    bool IsShown() const override { return box->IsActive(); }
    void OnStart() override { Service<Dialogs>().Use(Ref<SayDialog>(this)); }
    void OnUpdate() override;

private:
    void EndLine();

    std::function<void()> onRead;
    float secondsLeft = 0;
};

REGISTER_COMPONENT(Subtitles) {
    Field("box", &Subtitles::box);
    Field("name", &Subtitles::nameLabel);
    Field("text", &Subtitles::textLabel);
    Field("sound", &Subtitles::sound);
}

void Subtitles::Show(const std::string& speaker, const std::string& text, std::function<void()> read) {
    // By bytes: a Chinese character has three, and takes about as long to read as three letters.
    constexpr float ToNotice = 1.2f, BytesPerSecond = 24;
    EndLine();
    Change(speaker, text);
    box->SetActive(true);
    Sound::Post(sound, object);
    onRead = std::move(read);
    secondsLeft = ToNotice + static_cast<float>(text.size()) / BytesPerSecond;
}

void Subtitles::Change(const std::string& speaker, const std::string& text) {
    nameLabel->SetText(speaker);
    textLabel->SetText(text);
}

void Subtitles::Hide() {
    box->SetActive(false);
    EndLine();
}

void Subtitles::EndLine() {
    if (std::function<void()> read = std::exchange(onRead, nullptr)) read();
}

void Subtitles::OnUpdate() {
    secondsLeft -= Time::Delta();
    if (secondsLeft <= 0) EndLine();
}
