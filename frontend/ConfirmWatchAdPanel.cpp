#include "frontend/ConfirmWatchAdPanel.h"

REGISTER_COMPONENT(ConfirmWatchAdPanel) {}

ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetAdVideoType(AdVideoType) { return *this; }
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetAdConfirmCallBack(std::function<void()>) { return *this; }
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetShowConfirmButtonIcon() { return *this; }
ConfirmWatchAdPanel& ConfirmWatchAdPanel::SetCountDown(int) { return *this; }
