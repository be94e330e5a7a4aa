#pragma once

#include "ui/framework/BaseUIForm.h"

class Label;
class Rect;

// A duel with pistols. Two crosses slide toward each other while the seconds run; where they meet it is time
// to shoot. The other bars are hidden meanwhile.
class DuelQtePanel : public BaseUIForm {
public:
    Ref<SceneObject> QteIcon;      // asks for the shot
    Ref<SceneObject> BackGround;   // until the duel begins
    Ref<Rect> CrossLeft, CrossRight, CrossDone, CrossLeftFailed, CrossRightFailed;
    Ref<Label> QteHintInfo;

    DuelQtePanel& SetHintInfo(const std::string& text);
    void ResetPanel();
    void ResetShootHint();
    void StartShow();
    virtual void UpdateQteTimeBar(float f);   // what is left, 1 to 0
    void ShowShootHint();
    void EarlierShootHint();   // the player didn't wait: the crosses stay where they are

    void OnAwake() override { uiType.UIForms_Type = UIFormType::Fixed; }
    void OnShow() override;
    void OnHide() override;

private:
    void ShowOthers(bool show);
    bool isStopped = false;
    bool hadFansProps = false;   // the form with the fans' props was shown before
};
