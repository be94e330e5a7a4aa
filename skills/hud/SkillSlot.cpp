#include "skills/hud/SkillSlot.h"

#include "engine/input/Bindings.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "skills/SkillConfig.h"
#include "skills/SkillManager.h"
#include "skills/hud/SkillSlotManager.h"
#include "ui/hud/ModelViewer.h"
#include "ui/widgets/CircleProgressBar.h"

REGISTER_COMPONENT(SkillSlot) {
    Field("HotButton", &SkillSlot::HotButton);
    Field("ShowStateControlBySkill", &SkillSlot::ShowStateControlBySkill);
    Field("UiSkillIcon", &SkillSlot::UiSkillIcon);
    Field("PassiveImage", &SkillSlot::PassiveImage);
    Field("HotKeyLabel", &SkillSlot::HotKeyLabel);
    Field("CdBar", &SkillSlot::CdBar);
    Field("CdClearCanvas", &SkillSlot::CdClearCanvas);
}

void SkillSlot::Init() {
    if (!emptySkillSprite) emptySkillSprite = UiSkillIcon->sprite;
    UpdateShowState();
    OnInit();
}

void SkillSlot::OnStart() {
    SkillToggle = Get<Toggle>();
    Input::ControllerChanged.Add(this, [this](Input::Controller) { RefreshUI(); });
    Input::BindingsChanged.Add(this, &SkillSlot::RefreshUI);
    SkillToggle->onChanged.Add(this, &SkillSlot::OnToggleChanged);
    SkillToggle->SetOn(false);
    RefreshUI();
}

// --- What it shows

void SkillSlot::SetSkillData(Ref<SkillBase> shown) {
    if (!shown) return;
    skill = shown;
    skill->OnSkillRefreshEvent.Add(this, &SkillSlot::OnSkillRefresh);
    UpdateSkillDataShow();
}

void SkillSlot::ClearSkillData() {
    if (skill) skill->OnSkillRefreshEvent.Remove(this, &SkillSlot::OnSkillRefresh);
    skill = nullptr;
    UpdateSkillDataShow();
}

void SkillSlot::ChangeSkill(Ref<SkillBase> shown) {
    ClearSkillData();
    SetSkillData(shown);
}

void SkillSlot::UpdateSkillDataShow() {
    UpdateShowState();
    CdBar->SetValue(0);
    bool hasIcon = skill && !skill->SkillIcon.empty();
    UiSkillIcon->sprite = hasIcon ? SkillConfig::GetSkillIcon(skill->SkillIcon) : emptySkillSprite;
    PassiveImage->object->SetActive(skill && skill->SkillType == SkillType::Passive);
    RefreshUI();
}

void SkillSlot::UpdateShowState() {
    if (ShowStateControlBySkill) skill ? Show() : Hide();
}

void SkillSlot::Hide() {
    object->SetActive(false);
    if (skill && skill->skillHotButton == SkillHotButton::Prop) ModelViewer::Instance()->Hide();
}

void SkillSlot::RefreshUI() {
    int action = skill ? skill->PlayerActionID() : -1;
    HotKeyLabel->SetText(action < 0 ? ""
                                    : PlayerInputManager::GetActionButtonDescription(action).description);
}

void SkillSlot::OnSkillRefresh() {
    CdBar->SetValue(0);
    OnCdClear();
}

void SkillSlot::OnCdClear() {
    if (!CdClearCanvas) return;
    Tween::Complete(CdClearCanvas);
    Tween::To(CdClearCanvas, &CanvasGroup::alpha, 1, 0.2f).Loops(2, Loop::ToAndFro);
}

void SkillSlot::OnUpdate() {
    if (!skill || skill->CastType == SkillCastType::None) return;
    if (WasKeyPressed()) SkillToggle->SetOn(true);
    CdBar->SetValue(skill->IsReady() ? 0 : skill->GetRemainCdPercent());
}

// --- Casting

bool SkillSlot::WasKeyPressed() const {
    return skill->PlayerActionID() >= 0 && PlayerInputManager::GetButtonDown(skill->PlayerActionID());
}

void SkillSlot::OnToggleChanged(bool isOn) {
    if (!isOn) return;
    // The skill's manager answers its key; a second cast would make a jump two.
    if (skill && skill->SkillType != SkillType::Passive && !WasKeyPressed() && skill->CheckAvailable()) {
        SkillSlotManager::instance->OnSkillSlotActive(this);
    }
    SkillToggle->SetOn(false);
}

void SkillSlot::OnEndSkillPrepare() {
    SkillToggle->SetOn(false);
    SkillManager::CurrentActiveSkillMgrComponent->StartCastSkill(skill);
}
