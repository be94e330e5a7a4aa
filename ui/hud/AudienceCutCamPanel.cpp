#include "ui/hud/AudienceCutCamPanel.h"

#include "arena/requests/hud/AudienceMissionItem.h"
#include "arena/requests/hud/AudienceMissionPanel.h"
#include "engine/Timers.h"
#include "engine/ui/Rect.h"
#include "engine/ui/drawing/RawImage.h"
#include "ui/framework/UIManager.h"

REGISTER_ENUM(AudienceCamPosition) {
    Member("Normal", AudienceCamPosition::Normal);
    Member("NormalMission", AudienceCamPosition::NormalMission);
    Member("TimedMission", AudienceCamPosition::TimedMission);
    Member("Speech", AudienceCamPosition::Speech);
}

REGISTER_COMPONENT(AudienceCutCamPanel) {
    Field("frame", &AudienceCutCamPanel::frame);
    Field("picture", &AudienceCutCamPanel::picture);
}

void AudienceCutCamPanel::OnAwake() { uiType.UIForms_Type = UIFormType::Fixed; }

void AudienceCutCamPanel::SetPosition(AudienceCamPosition position) {
    m_AudienceCamPosition = position;
    if (IsShow()) Place();   // one cut follows another
}

void AudienceCutCamPanel::OnShow() {
    isWanted = true;
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (!self || !self->isWanted) return;
        self->BaseUIForm::OnShow();
        self->Place();
    });
}

void AudienceCutCamPanel::OnHide() {
    isWanted = false;
    BaseUIForm::OnHide();
}

Ref<Rect> AudienceCutCamPanel::Card() const {
    Ref<AudienceMissionPanel> requests = UIManager::Instance()->GetUIForm<AudienceMissionPanel>();
    bool isTimed = m_AudienceCamPosition == AudienceCamPosition::TimedMission;
    if (!requests || (!isTimed && m_AudienceCamPosition != AudienceCamPosition::NormalMission))
        return nullptr;
    return (isTimed ? requests->timedMissionItem : requests->normalMissionItem)->Get<Rect>();
}

// The cards hang from the top left corner of the screen.
void AudienceCutCamPanel::Place() {
    Ref<Rect> card = Card();
    // While somebody speaks the HUD is faded out. Pop-ups are not.
    bool isSpeech = m_AudienceCamPosition == AudienceCamPosition::Speech;
    object->SetParent(object->Root()->FindBelow(isSpeech ? "PopUp" : "Fixed"));
    Vec2 size = card ? missionSize : normalSize, anchor = card ? card->AnchorMin() : Vec2(0.5f);
    frame->SetAnchors(anchor, anchor);
    frame->SetSize(size);
    Vec2 position = isSpeech ? speechPosition : m_NormalOriginalPosition;
    if (card) position = card->AnchoredPosition() + Vec2(card->Size().x / 2, 0) + m_MissionOriginalPosition;
    frame->SetAnchoredPosition(position);
    // The camera aims at the spectator's feet, so the upper part of its picture is the one to show.
    constexpr float Height = 0.6f, CameraAspect = 848 / 468.0f;
    float width = Height * size.x / size.y / CameraAspect;
    picture->part = {(1 - width) / 2, 1 - Height, width, Height};
}
