#include "ui/framework/BaseUIForm.h"

#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(BaseUIForm) {
    Field("firstSelectObject", &BaseUIForm::firstSelectObject);
    Field("willHideTouchController", &BaseUIForm::willHideTouchController);
    Operation("Close", &BaseUIForm::Close);
}

void BaseUIForm::Close() { UIManager::Instance()->CloseUIForm(GetType().Name()); }
void BaseUIForm::OnCreate() { OnAwake(); }
void BaseUIForm::OnStart() { OnFormStart(); }
void BaseUIForm::OnUpdate() {}
void BaseUIForm::OnShow() { isShow = true; }
void BaseUIForm::OnHide() { isShow = false; }
void BaseUIForm::OnShowAnimationStart() {}
void BaseUIForm::OnShowAnimationEnd() {}
void BaseUIForm::OnHideAnimationStart() {}
void BaseUIForm::OnHideAnimationEnd() {}
void BaseUIForm::OnReceivedAnimaitonEvent(const std::string&) {}
void BaseUIForm::OnCancel() {}
