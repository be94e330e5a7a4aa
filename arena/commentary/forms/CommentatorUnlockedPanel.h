#pragma once

#include "ui/framework/BaseUIForm.h"

struct CommentatorInfo;

// Presents a commentator who was just unlocked, until any key is pressed.
class CommentatorUnlockedPanel : public BaseUIForm {
public:
    void SetCommentatorInfo(const CommentatorInfo& info);

    void OnAwake() override { uiType.UIForms_Type = UIFormType::PopUp; }
    void OnShow() override;
    void OnUpdate() override;

private:
    double lastShowTime = 0;   // real seconds
};
