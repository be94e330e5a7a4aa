#include "frontend/CreditsPanel.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Templates.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/widgets/ScenePicture.h"

REGISTER_COMPONENT(CreditsPanel) {
    Field("night", &CreditsPanel::night);
    Field("content", &CreditsPanel::m_ContentRoot);
    Field("text", &CreditsPanel::m_ContentText);
    Field("picture", &CreditsPanel::m_ContentImage);
    Field("portrait", &CreditsPanel::portrait);
}

static bool RollsAtHome() {
    return SceneStartSetting::instance && SceneStartSetting::instance->sceneType == SceneType::HomeScene;
}

void CreditsPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    L10NManager::OnLanguageChanged.Add(this, [this](const std::string&, L10NManager&) { LoadData(); });
    LoadData();
    m_ContentTextList = {m_ContentText};
    m_ContentImageList = {m_ContentImage};
    portraitRows = {portrait->object->Parent()->Get<Rect>()};
}

void CreditsPanel::LoadData() {
    CsvStreamReader titles = CsvStreamReader::FromAsset(GameConfig::CFG_CREDITS_CATEGORY);
    categories.assign(static_cast<size_t>(titles.RowCount() - 1), {});
    auto categoryOf = [&](const CsvStreamReader& table, int row) -> Category& {
        auto index = static_cast<size_t>(table.Int(row, 1));
        if (index >= categories.size()) table.Fail(row, 1, "the index of a category");
        return categories[index];
    };
    for (int row = 2; row <= titles.RowCount(); ++row) {
        categoryOf(titles, row) = {L10NManager::GetCurrentL10NContentByKey(titles.Cell(row, 2)) + "\n",
                                   titles.Int(row, 3)};
    }
    CsvStreamReader names = CsvStreamReader::FromAsset(GameConfig::CFG_CREDITS_NAME_LIST);
    for (int row = 2; row <= names.RowCount(); ++row) {
        const std::string& line = names.Cell(row, 2);
        categoryOf(names, row).text += L10NManager::GetCurrentL10NContentByKey(line, line) + "\n";
    }
}

void CreditsPanel::OnShow() {
    BaseUIForm::OnShow();
    if (RollsAtHome()) {
        HintMessagePanel::Instance()->SetSkipHintActive(true);
        night->alpha = 0.85f;   // the title's fighter stands where the portraits pass
    }
    StopAllRoutines();
    StartRoutine(Scrolling());
}

void CreditsPanel::OnHide() {
    BaseUIForm::OnHide();
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    if (!scene || !scene->IsBattleScene()) HintMessagePanel::Instance()->SetSkipHintActive(false);
}

void CreditsPanel::OnUpdate() {
    if (RollsAtHome() && PlayerInputManager::GetButtonDown(InputConsts::Menu)) Skip();
}

// The one at this place of the pool, shown below all others.
template <class Part>
static Part& ShowPooled(std::vector<Ref<Part>>& pool, size_t index) {
    Ref<SceneObject> first = pool.front()->object;
    if (index == pool.size()) pool.push_back(Instantiate<Part>(first, first->Parent()));
    pool[index]->object->SetActive(true);
    pool[index]->object->SetSiblingIndex(first->Parent()->ChildCount() - 1);
    return *pool[index];
}

void CreditsPanel::ShowCategory(const std::string& text) {
    for (const Ref<SceneObject>& child : m_ContentRoot->object->Children()) child->SetActive(false);
    std::vector<std::string> scenes;
    for (size_t start = 0, piece = 0; start <= text.size(); ++piece) {
        size_t end = std::min(text.find('"', start), text.size());
        std::string content = text.substr(start, end - start);
        if (piece % 2 == 0) {
            ShowPooled(m_ContentTextList, piece / 2).SetText(content);
        } else if (Templates::Has(content)) {
            ShowPooled(portraitRows, scenes.size());
            scenes.push_back(content);
        } else {
            ShowPooled(m_ContentImageList, piece / 2 - scenes.size()).sprite = Sprite(content);
        }
        start = end + 1;
    }
    StartRoutine(TakePortraits(std::move(scenes)));
}

// One after the other, as the roll brings them in.
Routine CreditsPanel::TakePortraits(std::vector<std::string> scenes) {
    constexpr int FramesForEach = 4;
    auto pictureOf = [this](size_t row) {
        return portraitRows[row]->object->GetBelow<ScenePicture>(Which::All);
    };
    for (size_t row = 0; row < scenes.size(); ++row) pictureOf(row)->object->SetActive(false);
    for (size_t row = 0; row < scenes.size(); ++row) {
        Ref<ScenePicture> picture = pictureOf(row);
        Ref<Rect> place = picture->Get<Rect>();
        if (row % 2 == 1) place->SetAnchoredPosition(portrait->Get<Rect>()->AnchoredPosition() * Vec2(-1, 1));
        picture->object->SetActive(true);
        picture->Show(scenes[row]);
        for (int frame = 0; frame < FramesForEach; ++frame) co_await NextFrame();
    }
}

bool CreditsPanel::MoveOnToNextText() {
    if (next >= categories.size()) return false;
    ShowCategory(categories[next++].text);
    return true;
}

Routine CreditsPanel::Scrolling() {
    constexpr float Speed = 300, HurriedSpeed = 1000;   // units a second
    auto isHurried = [] { return PlayerInputManager::GetButton(InputConsts::Attack); };
    next = 0;
    while (MoveOnToNextText()) {
        bool hasPaused = false;
        for (float y = 0; y < m_ContentRoot->Size().y + SCREEN_HEIGHT;) {
            if (!hasPaused && y >= SCREEN_HEIGHT * PAUSE_HEIGHT_PERCENT) {
                hasPaused = true;
                co_await Seconds(isHurried() ? 0 : categories[next - 1].pause);
            }
            y += (isHurried() ? HurriedSpeed : Speed) * Time::Delta();
            m_ContentRoot->SetAnchoredPosition({0, y});
            co_await NextFrame();
        }
    }
    End();
}

void CreditsPanel::Skip() {
    StopAllRoutines();
    End();
}

void CreditsPanel::End() {
    if (std::function<void()> end = std::exchange(onEnd, nullptr)) end();
}
