#pragma once

#include "ui/framework/BaseUIForm.h"

#include <functional>
#include <utility>
#include <vector>

class CanvasGroup;
class Image;
class Label;
class Rect;
class ScenePicture;

// Those who made the game, one category at a time: it rises, rests, and rises out of sight. Holding the attack
// button hurries it.
class CreditsPanel : public BaseUIForm {
public:
    static constexpr float SCREEN_HEIGHT = 1080;
    static constexpr float PAUSE_HEIGHT_PERCENT = 0.618f;   // of the screen: where a category rests

    Ref<CanvasGroup> night;    // dims what the text rolls over
    Ref<Rect> m_ContentRoot;   // as high as what is in it; at height 0 it lies just below the screen
    Ref<Label> m_ContentText;
    Ref<Image> m_ContentImage;
    Ref<ScenePicture> portrait;   // on one side of the roll; every other one changes over

    // Once, when the roll has ended or was skipped.
    void SetEndCallback(std::function<void()> callback) { onEnd = std::move(callback); }
    void Skip();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnUpdate() override;

private:
    struct Category {
        std::string text;   // what stands between double quotes is the path of a picture or a little scene
        int pause = 0;      // seconds
    };

    void LoadData();
    void ShowCategory(const std::string& text);
    bool MoveOnToNextText();   // false after the last one
    Routine TakePortraits(std::vector<std::string> scenes);
    Routine Scrolling();
    void End();

    std::vector<Category> categories;
    size_t next = 0;   // of them
    std::vector<Ref<Label>> m_ContentTextList;
    std::vector<Ref<Image>> m_ContentImageList;
    std::vector<Ref<Rect>> portraitRows;
    std::function<void()> onEnd;
};
