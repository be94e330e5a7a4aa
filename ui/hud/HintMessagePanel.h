#pragma once

#include "engine/Component.h"

#include <string>

enum class FixedLabelType { BottomCenter = 0, BottomRight = 1, BottomLeft = 2, LeftCenter = 3 };

// Short messages on the screen: passing ones, four fixed labels, and the button that skips a movie.
class HintMessagePanel : public Component {
public:
    static Ref<HintMessagePanel> Instance();

    void ShowPopMessage(const std::string& content, float duration = 2);   // a text or its key
    void ShowFixedMessage(const std::string& content, FixedLabelType type, bool autoHide = false,
                          float duration = 2, bool showTween = false);
    void HideFixedMessage(FixedLabelType type);
    void HideFixedMessage();   // all four
    bool IsShow() const;
    void SetSkipHintActive(bool active);
};
