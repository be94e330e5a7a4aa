#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"
#include "skills/SkillTypes.h"

class CanvasGroup;
class CircleProgressBar;
class Image;
class Label;
class SkillBase;
class Toggle;

// A button on the screen that shows the skill of one hot button, with its key and cooldown, and casts it.
class SkillSlot : public Component {
public:
    SkillHotButton HotButton = SkillHotButton::None;
    bool ShowStateControlBySkill = false;   // hidden while it is empty
    Ref<Image> UiSkillIcon, PassiveImage;
    Ref<Label> HotKeyLabel;
    Ref<CircleProgressBar> CdBar;
    Ref<CanvasGroup> CdClearCanvas;   // flashes when the cooldown is over; may be missing

    void Init();
    Ref<SkillBase> Skill() const { return skill; }
    bool IsVaild() const { return bool(skill); }
    void SetSkillData(Ref<SkillBase> shown);
    void ClearSkillData();
    void ChangeSkill(Ref<SkillBase> shown);

    void Show() { object->SetActive(true); }
    void Hide();
    bool IsShowing() const { return object->IsActiveInHierarchy(); }
    void RefreshUI();
    void OnEndSkillPrepare();   // casts

    void OnStart() override;
    void OnUpdate() override;

protected:
    virtual void OnInit() {}
    virtual void UpdateShowState();

private:
    void UpdateSkillDataShow();
    void OnSkillRefresh();
    void OnCdClear();
    void OnToggleChanged(bool isOn);
    bool WasKeyPressed() const;

    Ref<SkillBase> skill;
    Ref<Toggle> SkillToggle;   // beside it
    Sprite emptySkillSprite;
};
