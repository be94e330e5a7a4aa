#pragma once

#include "ui/framework/BaseUIForm.h"

#include <deque>

// Presents what the player has got, one after the other. Any button leads to the next, and the player takes
// no other input meanwhile. Each form has a queue of its own, which outlives it.
class QueuedPopUp : public BaseUIForm {
public:
    void OnAwake() override;
    void OnShow() override;
    void OnHideAnimationEnd() override;
    void OnUpdate() override;

protected:
    void Add(int id);                         // also to a form that has never been shown
    virtual std::deque<int>& Waiting() = 0;   // for their turn
    virtual void Present(int id) = 0;
    virtual void OnQueueEnded() {}

private:
    bool isRunning = false;   // from the first one until the last one has gone
    bool hadInput = true;     // before that
    double shownAt = 0;       // scaled time
};
