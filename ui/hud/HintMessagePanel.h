#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"

#include <array>
#include <string>
#include <vector>

class Button;
class HintMessageItem;
class Label;

enum class FixedLabelType { BottomCenter = 0, BottomRight = 1, BottomLeft = 2, LeftCenter = 3 };

// Short messages on the screen: passing ones, four fixed labels, and the button that skips a movie.
class HintMessagePanel : public Component {
public:
    std::vector<Ref<HintMessageItem>> messageItems;   // as many notices show at once
    Ref<Label> bottomCenterLabel, bottomRightLabel, bottomLeftLabel, leftCenter;
    Ref<Button> skipButton;

    static Ref<HintMessagePanel> Instance();

    // What stands there already is said anew in its line. With no free line it takes the place of the last one.
    void ShowPopMessage(const std::string& content, float duration = 2);   // a text or its key
    // For what goes wrong just as the scene may change: the loading screen would cover it.
    static void ShowPopMessageOnArrival(const std::string& content, float duration);
    // Hides after real seconds, whatever has been shown there since without `autoHide`.
    void ShowFixedMessage(const std::string& content, FixedLabelType type, bool autoHide = false,
                          float duration = 2, bool showTween = false);
    void HideFixedMessage(FixedLabelType type);
    void HideFixedMessage();   // all four
    Ref<Label> GetFixedLabel(FixedLabelType type) const;
    bool IsShow() const;   // any passing message

    void SetSkipHintActive(bool active);
    // Ends what is running: the console of the tutorial, a movie, the credits.
    void Skip();

    void OnCreate() override;

private:
    std::array<Timer, 4> pendingHides;   // by label type
};
