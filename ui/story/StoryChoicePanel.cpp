#include "ui/story/StoryChoicePanel.h"

#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/services/Service.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "ui/framework/ReadingTime.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(StoryChoicePanel) {
    Field("list", &StoryChoicePanel::list);
    Field("choice", &StoryChoicePanel::choicePrefab);
}

void StoryChoicePanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    Service<Dialogs>().Use(Ref<ChoiceDialog>(this));
}

void StoryChoicePanel::Show(const std::vector<std::string>& texts, std::function<void(int)> chosen) {
    onChosen = std::move(chosen);
    list->DestroyChildren();
    for (int i = 0; i < std::ssize(texts); ++i) {
        Instantiate<Button>(choicePrefab, list)->onClick.Add(this, [this, i] { Choose(i); });
    }
    Change(texts);
    firstSelectObject = lastSelectObject = list->Child(0);
    UIManager::Instance()->ShowUIForm<StoryChoicePanel>();
    // Later, so that the press that has ended the question doesn't answer it.
    Timers::AfterFrames(0, [first = firstSelectObject] { UI::Select(first); });
    // Who presses his way through the lines has not read the answers.
    ReadingTime::Of(*list).Begin();
}

void StoryChoicePanel::Change(const std::vector<std::string>& texts) {
    for (int i = 0; i < std::ssize(texts); ++i) list->Child(i)->Get<Button>()->SetCaptionText(texts[i]);
}

void StoryChoicePanel::Choose(int index) {
    if (auto chosen = std::exchange(onChosen, nullptr)) chosen(index);
}

void StoryChoicePanel::Hide() {
    if (isShow) Close();
}

void StoryChoicePanel::OnCancel() {
    if (!ReadingTime::Of(*list).Lasts()) BaseUIForm::OnCancel();
}

void StoryChoicePanel::OnHide() {
    BaseUIForm::OnHide();
    Choose(list->ChildCount() - 1);
}
