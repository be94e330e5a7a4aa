#include "ui/widgets/ActivityButton.h"

#include "engine/ui/controls/Button.h"
#include "online/activities/DailyActivityPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(ActivityButton) {}

void ActivityButton::OnCreate() { Get<Button>()->onClick.Add(this, &ActivityButton::OnButtonClick); }
void ActivityButton::OnButtonClick() { UIManager::Instance()->ShowUIForm<DailyActivityPanel>(); }
