#include "ui/hud/HintMessagePanel.h"

#include "engine/Scenes.h"

REGISTER_COMPONENT(HintMessagePanel) {}

Ref<HintMessagePanel> HintMessagePanel::Instance() { return Scenes::Find<HintMessagePanel>(); }
void HintMessagePanel::ShowPopMessage(const std::string&, float) {}
void HintMessagePanel::ShowFixedMessage(const std::string&, FixedLabelType, bool, float, bool) {}
void HintMessagePanel::HideFixedMessage(FixedLabelType) {}
void HintMessagePanel::HideFixedMessage() {}
bool HintMessagePanel::IsShow() const { return false; }
void HintMessagePanel::SetSkipHintActive(bool) {}
