#include "arena/commentary/forms/CommentatorItem.h"

#include "engine/input/Keys.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "ui/widgets/ScenePicture.h"

#include <algorithm>

REGISTER_COMPONENT(CommentatorCard) {
    Field("picture", &CommentatorCard::m_IconImage);
    Field("name", &CommentatorCard::m_NameLabel);
    Field("description", &CommentatorCard::m_DescLabel);
}
REGISTER_COMPONENT(CommentatorItem) { Field("flag", &CommentatorItem::currentCommentatingFlag); }
REGISTER_COMPONENT(DefaultCommentatorItem) {
    Field("up", &DefaultCommentatorItem::m_UpButton);
    Field("down", &DefaultCommentatorItem::m_DownButton);
    Field("language", &DefaultCommentatorItem::m_LanguageText);
}

// --- The card

void CommentatorCard::Show(const CommentatorInfo& info) {
    shown = &info;
    m_NameLabel->SetKey(info.nameKey);
    m_DescLabel->SetKey(info.descKey);
    if (IsRunning()) OnEnable();
}

// The picture is filmed only while it is seen.
void CommentatorCard::OnEnable() {
    if (shown) m_IconImage->Show(shown->PictureTemplate());
}

// --- An entry

Ref<Toggle> CommentatorItem::GetToggle() const { return Get<Toggle>(); }

void CommentatorItem::SetInfo(const CommentatorInfo& info) {
    m_Info = &info;
    RefreshUI();
}

void CommentatorItem::RefreshUI() { Get<CommentatorCard>()->Show(*m_Info); }

void CommentatorItem::OnSelect() {
    if (PlayerInputManager::UsesSelection()) GetToggle()->SetOn(true);
}

void CommentatorItem::OnDisable() {
    if (Ref<Toggle> toggle = GetToggle()) toggle->SetOn(false);
}

// --- The default group

static std::vector<int> DefaultCommentators() {
    std::vector<int> ids = CommentatorManager::GetAllCommentatorsId();
    std::erase_if(ids, [](int id) { return !CommentatorManager::CheckIsDefaultGroupCommentator(id); });
    return ids;
}

void DefaultCommentatorItem::OnCreate() {
    m_UpButton->onClick.Add(this, [this] { Step(-1); });
    m_DownButton->onClick.Add(this, [this] { Step(1); });
}

void DefaultCommentatorItem::SetConfig(int currentID) {
    bool isOfGroup = CommentatorManager::CheckIsDefaultGroupCommentator(currentID);
    SetInfo(CommentatorManager::GetCommentatorInfoById(isOfGroup ? currentID : DefaultCommentators().at(0)));
}

void DefaultCommentatorItem::Step(int by) {
    std::vector<int> ids = DefaultCommentators();
    auto place = std::ranges::find(ids, Info()->id) - ids.begin();
    SetConfig(ids[static_cast<size_t>((place + by + std::ssize(ids)) % std::ssize(ids))]);
}

void DefaultCommentatorItem::RefreshUI() {
    CommentatorItem::RefreshUI();
    m_LanguageText->SetKey("Commentator.Language." + std::to_string(Info()->id));
}

void DefaultCommentatorItem::OnUpdate() {
    if (!GetToggle()->IsOn() || !GetToggle()->IsInteractable()) return;
    if (PlayerInputManager::GetButtonDown(InputConsts::UIVertical)) m_UpButton->Click();
    if (PlayerInputManager::GetButtonDown(InputConsts::UIVertical, Input::Pole::Negative))
        m_DownButton->Click();
}
