#include "arena/commentary/forms/CommentatorUnlockedPanel.h"

#include "arena/commentary/forms/CommentatorItem.h"
#include "core/config/AudioEventDefine.h"
#include "engine/sound/Sound.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(CommentatorUnlockedPanel) {}

void CommentatorUnlockedPanel::SetCommentatorInfo(const CommentatorInfo& info) {
    Get<CommentatorCard>()->Show(info);
}

void CommentatorUnlockedPanel::OnShow() {
    BaseUIForm::OnShow();
    Sound::Post(AudioEventDefine::NEW_SKIN, object);
    lastShowTime = Time::Real();
}

// Not at once: the finger that has entered the code may still be at work.
void CommentatorUnlockedPanel::OnUpdate() {
    constexpr double Shortest = 1;
    if (Time::Real() - lastShowTime > Shortest && PlayerInputManager::AnyKeyDown()) Close();
}
