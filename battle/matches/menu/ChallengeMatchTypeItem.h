#pragma once

#include "battle/matches/ChallengeMatchConfig.h"
#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

class Label;
struct ChallengeMatchData;

// A series in the list of the challenge menu; beside a toggle.
class ChallengeMatchTypeItem : public Component {
public:
    Ref<Label> progressLabel, nameLabel, unlockInfoLabel;
    Ref<SceneObject> completedLabel, lockedObject;
    Sprite normalSprite, lockedSprite;

    const ChallengeMatchConfigInfo& ConfigInfo() const { return m_ConfigInfo; }
    void SetConfigInfo(ChallengeMatchConfigInfo value);
    ChallengeMatchData& Data() const;   // in the save, from the first time that it is asked for
    bool IsLocked() const;
    bool IsProgressFinished() const;
    std::string ProgressText() const;

    void RefreshUI();
    void ResetProgress();   // to before the first match

private:
    ChallengeMatchConfigInfo m_ConfigInfo;
};
