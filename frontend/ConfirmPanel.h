#pragma once

#include "ui/framework/BaseUIForm.h"

#include <functional>
#include <string>

// The dialog that asks yes or no. The setters return it, so that a call reads as one sentence.
class ConfirmPanel : public BaseUIForm {
public:
    ConfirmPanel& SetTitle(const std::string& title);
    ConfirmPanel& SetContent(const std::string& content);
    ConfirmPanel& SetConfirmButtonText(const std::string& text);
    ConfirmPanel& SetCancelButtonText(const std::string& text);
    ConfirmPanel& SetConfirmCallBack(std::function<void()> callback);
    ConfirmPanel& SetCancelCallBack(std::function<void()> callback);
    ConfirmPanel& SetHideCallback(std::function<void()> callback, bool isOnlyTriggerWhenConfirmButtonClicked);
    ConfirmPanel& SetIsConfirm(bool isConfirm);   // false: a notice with one button
    ConfirmPanel& SetShowIconAndCount(int count);
};
