#pragma once

#include "engine/Component.h"
#include "engine/cameras/CameraView.h"

// A camera that may be chosen to show the scene: while it is on, it competes with the others by
// priority; of equal ones the last that was switched on wins.
class CandidateCamera : public Component {
public:
    int priority = 10;

    // The present view. Moves the camera on once a frame, however many ask; also when it is off, for the
    // blend that leads away from it.
    const CameraView& Update(const CameraFrame& frame);

    // The winner of all that compete; may be absent.
    static Ref<CandidateCamera> Best();

    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual bool Competes() const { return true; }
    virtual CameraView Move(const CameraFrame& frame) = 0;

private:
    CameraView view;
    long updatedIn = -1;   // the frame
    bool isFresh = true;   // switched on since the last update
};
