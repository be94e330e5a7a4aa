#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <vector>

class ChallengeMatchTypeItem;
struct ChallengeMatchConfigInfo;

// The list of series in the challenge menu; beside their toggle group.
class ChallengeMatchTypeSelector : public Component {
public:
    Ref<SceneObject> typeItemPrefab;
    std::vector<Ref<ChallengeMatchTypeItem>> typeItems;
    Event<Ref<ChallengeMatchTypeItem>> OnSelectedTypeChanged;

    void Config(const std::vector<ChallengeMatchConfigInfo>& types);
    Ref<ChallengeMatchTypeItem> currentSelectedTypeToggle() const { return m_CurrentSelectedTypeItem; }
    void RefreshUI();              // every entry, and whoever listens
    void ForceSendEvent();         // of the selected one
    void ResetCurrentProgress();   // shows it from the first match on

private:
    Ref<ChallengeMatchTypeItem> m_CurrentSelectedTypeItem;
};
