#pragma once

#include "engine/flowcharts/Dialogs.h"
#include "engine/ui/sprites/Sprite.h"
#include "ui/framework/BaseUIForm.h"

#include <map>

class Image;
class Label;

// Shows the lines of flowcharts, from when it is loaded. Any key finishes the typing, and the next one goes on.
class StoryDialoguePanel : public BaseUIForm, public SayDialog {
public:
    Ref<Label> nameLabel, textLabel;
    Ref<Image> portrait;
    Ref<SceneObject> goOnSign;
    std::map<std::string, Sprite> portraits;   // by the speakers' names in flowcharts
    std::string typeAudio;

    void Show(const std::string& speaker, const std::string& text, std::function<void()> read) override;
    void Change(const std::string& speaker, const std::string& text) override;
    void Hide() override;
    bool IsShown() const override { return isShow; }

    void OnAwake() override;
    void OnHide() override;
    void OnCancel() override {}
    void OnUpdate() override;

private:
    Routine TypeOut(std::string text);
    void EndTyping();
    void GoOn();

    std::function<void()> onRead;
    RoutineHandle typing;
    double shownAt = 0;   // real time
};
