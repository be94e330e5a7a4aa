#include "ui/hud/HintMessagePanel.h"

#include "arena/stage/StartMovieControl.h"
#include "battle/Battle14PlotController.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/tween/Tween.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/CreditsPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/guide/FakeConsolePanel.h"
#include "ui/hud/HintMessageItem.h"

#include <algorithm>

REGISTER_ENUM(FixedLabelType) {
    Member("BottomCenter", FixedLabelType::BottomCenter);
    Member("BottomRight", FixedLabelType::BottomRight);
    Member("BottomLeft", FixedLabelType::BottomLeft);
    Member("LeftCenter", FixedLabelType::LeftCenter);
}

REGISTER_COMPONENT(HintMessagePanel) {
    Field("messageItems", &HintMessagePanel::messageItems);
    Field("bottomCenterLabel", &HintMessagePanel::bottomCenterLabel);
    Field("bottomRightLabel", &HintMessagePanel::bottomRightLabel);
    Field("bottomLeftLabel", &HintMessagePanel::bottomLeftLabel);
    Field("leftCenter", &HintMessagePanel::leftCenter);
    Field("skipButton", &HintMessagePanel::skipButton);
    Operation("ShowPopMessage", &HintMessagePanel::ShowPopMessage);
    Operation("SetSkipHintActive", &HintMessagePanel::SetSkipHintActive);
    Operation("Skip", &HintMessagePanel::Skip);
}

static constexpr FixedLabelType AllLabels[] = {FixedLabelType::BottomCenter, FixedLabelType::BottomRight,
                                               FixedLabelType::BottomLeft, FixedLabelType::LeftCenter};

static Ref<HintMessagePanel> instance;

// It comes with the root of all forms.
Ref<HintMessagePanel> HintMessagePanel::Instance() {
    if (!instance) UIManager::Instance();
    return instance;
}

void HintMessagePanel::OnCreate() {
    instance = this;
    for (const Ref<HintMessageItem>& item : messageItems) item->object->SetActive(false);
    for (const Ref<Label>& label : {bottomCenterLabel, bottomRightLabel, bottomLeftLabel}) {
        label->object->SetActive(false);
    }
    SetSkipHintActive(false);
    skipButton->onClick.Add(this, &HintMessagePanel::Skip);
}

// --- Passing messages

void HintMessagePanel::ShowPopMessage(const std::string& content, float duration) {
    // Whoever taps a locked button again and again needs its reason only once.
    auto chosen = std::find_if(messageItems.begin(), messageItems.end(),
                               [&](const Ref<HintMessageItem>& item) { return item->Says(content); });
    if (chosen == messageItems.end()) {
        chosen = std::find_if(messageItems.begin(), messageItems.end(),
                              [](const Ref<HintMessageItem>& item) { return !item->IsShow(); });
    }
    (chosen == messageItems.end() ? messageItems.back() : *chosen)->Show(content, duration);
}

static Routine ShowOnArrival(std::string content, float duration) {
    co_await NextFrame();   // whoever has just read or saved something may go on to load a scene
    while (SceneSwitchManager::IsLoadingScene()) co_await NextFrame();
    if (Ref<HintMessagePanel> panel = HintMessagePanel::Instance()) panel->ShowPopMessage(content, duration);
}

void HintMessagePanel::ShowPopMessageOnArrival(const std::string& content, float duration) {
    Routines::Start(ShowOnArrival(content, duration));
}

bool HintMessagePanel::IsShow() const {
    return std::any_of(messageItems.begin(), messageItems.end(),
                       [](const Ref<HintMessageItem>& item) { return item->object->IsActive(); });
}

// --- Fixed labels

Ref<Label> HintMessagePanel::GetFixedLabel(FixedLabelType type) const {
    switch (type) {
        case FixedLabelType::BottomRight: return bottomRightLabel;
        case FixedLabelType::BottomLeft: return bottomLeftLabel;
        case FixedLabelType::LeftCenter: return leftCenter;
        default: return bottomCenterLabel;
    }
}

void HintMessagePanel::ShowFixedMessage(const std::string& content, FixedLabelType type, bool autoHide,
                                        float duration, bool showTween) {
    Ref<Label> label = GetFixedLabel(type);
    label->object->SetActive(true);
    label->SetText(content);
    if (showTween) {
        Tween::Kill(label->object);
        Tween::ScaleTo(label->object, 1.2f, 0.1f).From(One).Loops(2, Loop::ToAndFro).RealTime();
    }
    if (!autoHide) return;
    Timer& pending = pendingHides[static_cast<size_t>(type) % pendingHides.size()];
    Timers::Cancel(pending);
    pending = Timers::AfterReal(
        duration, [this, type] { HideFixedMessage(type); }, this);
}

void HintMessagePanel::HideFixedMessage(FixedLabelType type) {
    GetFixedLabel(type)->object->SetActive(false);
}
void HintMessagePanel::HideFixedMessage() {
    for (FixedLabelType type : AllLabels) HideFixedMessage(type);
}

// --- Skipping

void HintMessagePanel::SetSkipHintActive(bool active) { skipButton->object->SetActive(active); }

void HintMessagePanel::Skip() {
    Ref<UIManager> forms = UIManager::Instance();
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    if (Ref<FakeConsolePanel> console = forms->GetUIForm<FakeConsolePanel>()) {
        console->Skip(0);
    } else if (Ref<Battle14PlotController> story = SceneStartSetting::FlowchartPlotController()) {
        story->Skip();
    } else if (scene && scene->sceneType != SceneType::HomeScene) {
        if (scene->StartMovie) scene->StartMovie->Skip();
    } else if (Ref<CreditsPanel> credits = forms->GetUIForm<CreditsPanel>()) {
        credits->Skip();
    }
}
