#include "frontend/controls/ActionMapModifier.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(ActionMapModifier) {
    Field("controller", &ActionMapModifier::controllerCategory);
    Field("action", &ActionMapModifier::actionName);
    Field("pole", &ActionMapModifier::axisDirection);
    Field("name", &ActionMapModifier::actionNameLabel);
    Field("key", &ActionMapModifier::keyNameLabel);
    Field("icon", &ActionMapModifier::buttonMapIcon);
    Field("bound", &ActionMapModifier::descLayer);
    Field("waiting", &ActionMapModifier::rebindLayer);
    Field("unbound", &ActionMapModifier::unboundLayer);
}

void ActionMapModifier::OnCreate() {
    if (!actionName.empty()) SetAction(controllerCategory, Input::ActionNumber(actionName), axisDirection);
    Get<Button>()->onClick.Add(this, [this] { onClick(Ref(this)); });
}

void ActionMapModifier::SetAction(ControllerCategory category, int action, Input::Pole pole) {
    controllerCategory = category;
    actionId = action;
    axisDirection = pole;
    if (const Input::ActionInfo* info = Input::FindAction(action)) {
        actionName = info->name;
        object->SetName(actionName);
        const std::string& side = pole == Input::Pole::Negative ? info->negativeLabel : info->positiveLabel;
        actionNameLabel->SetKey(info->axis ? side : info->label);
    }
    RefreshButtonDescription();
}

void ActionMapModifier::SetRebinding(bool isRebinding) {
    rebindLayer->SetActive(isRebinding);
    descLayer->SetActive(!isRebinding);
    if (!isRebinding) RefreshButtonDescription();
}

void ActionMapModifier::RefreshButtonDescription() {
    ButtonDescription bound =
        PlayerInputManager::GetActionButtonDescription(actionId, controllerCategory, axisDirection);
    if (!bound.isFound) return ResetButtonDescription();
    unboundLayer->SetActive(false);
    buttonMapIcon->sprite = bound.sprite;
    buttonMapIcon->object->SetActive(bool(bound.sprite));
    keyNameLabel->object->SetActive(!bound.sprite);
    keyNameLabel->SetText(bound.description);
}

void ActionMapModifier::ResetButtonDescription() {
    buttonMapIcon->object->SetActive(false);
    keyNameLabel->object->SetActive(false);
    unboundLayer->SetActive(true);
}

bool ActionMapModifier::SaysUnbound() const { return unboundLayer->IsActive(); }
