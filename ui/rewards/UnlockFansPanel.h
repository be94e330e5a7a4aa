#pragma once

#include "engine/ResetAtStop.h"
#include "ui/rewards/QueuedPopUp.h"

class AudienceBase;
class Image;
class Label;

// Presents new fans. The social app waits until they have introduced themselves.
class UnlockFansPanel : public QueuedPopUp {
public:
    static inline bool hasFansToShow = false;

    Ref<Image> iconImage, propIconImage;
    Ref<Label> fansNameLabel, fansSelfStatementLabel;
    Ref<Label> propNameLabel, propDescLabel, countLabel;   // what a fan brings to the arena

    static void AddFansToDisplay(Ref<AudienceBase> fans);
    // Those won in a battle wait for the rest room, and there until the player has his hands free.
    static void PresentWaiting();

    void OnAwake() override;
    void OnShow() override;
    void OnHideAnimationEnd() override;

protected:
    std::deque<int>& Waiting() override { return waiting; }
    void Present(int id) override;
    void OnQueueEnded() override { hasFansToShow = false; }

private:
    static inline std::deque<int> waiting;
    static inline const ResetAtStop reset{hasFansToShow, waiting};
};
