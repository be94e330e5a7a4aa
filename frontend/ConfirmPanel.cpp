#include "frontend/ConfirmPanel.h"

REGISTER_COMPONENT(ConfirmPanel) {}

ConfirmPanel& ConfirmPanel::SetTitle(const std::string&) { return *this; }
ConfirmPanel& ConfirmPanel::SetContent(const std::string&) { return *this; }
ConfirmPanel& ConfirmPanel::SetConfirmButtonText(const std::string&) { return *this; }
ConfirmPanel& ConfirmPanel::SetCancelButtonText(const std::string&) { return *this; }
ConfirmPanel& ConfirmPanel::SetConfirmCallBack(std::function<void()>) { return *this; }
ConfirmPanel& ConfirmPanel::SetCancelCallBack(std::function<void()>) { return *this; }
ConfirmPanel& ConfirmPanel::SetHideCallback(std::function<void()>, bool) { return *this; }
ConfirmPanel& ConfirmPanel::SetIsConfirm(bool) { return *this; }
ConfirmPanel& ConfirmPanel::SetShowIconAndCount(int) { return *this; }
