#include "ui/panels/PrivacyPolicyPanel.h"

#include "core/util/CommonUtil.h"
#include "engine/data/Preferences.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"

REGISTER_COMPONENT(PrivacyPolicyPanel) {
    Field("agreeButton", &PrivacyPolicyPanel::agreeButton);
    Field("refuseButton", &PrivacyPolicyPanel::refuseButton);
    Operation("OpenURL", &PrivacyPolicyPanel::OpenURL);
}

static constexpr const char* AgreedKey = "privacyPolicyAgreed";

bool PrivacyPolicyPanel::PrivacyPolicyAgreed() { return Preferences::Int(AgreedKey) == 1; }
void PrivacyPolicyPanel::SetPrivacyPolicyAgreed(bool agreed) { Preferences::Set(AgreedKey, agreed ? 1 : 0); }

void PrivacyPolicyPanel::OnCreate() {
    agreeButton->onClick.Add(this, &PrivacyPolicyPanel::Agree);
    refuseButton->onClick.Add(CommonUtil::QuitGame);
}

void PrivacyPolicyPanel::Agree() {
    SetPrivacyPolicyAgreed(true);
    Hide();
    if (agreeCallback) agreeCallback();
}

void PrivacyPolicyPanel::Show(std::function<void()> callback) {
    agreeCallback = std::move(callback);
    Ref<CanvasGroup> group = &CanvasGroup::Of(*object);
    Tween::Kill(group);
    group->alpha = 1;
    object->SetActive(true);
}

void PrivacyPolicyPanel::Hide() {
    Ref<CanvasGroup> group = &CanvasGroup::Of(*object);
    Tween::To(group, &CanvasGroup::alpha, 0, 0.5f).OnComplete([this] { object->SetActive(false); });
}

void PrivacyPolicyPanel::OpenURL(const std::string& url) { Service<Device>().OpenAddress(url); }
