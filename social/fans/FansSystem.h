#pragma once

#include "arena/audience/FansDirection.h"
#include "engine/Component.h"

class FansSeat;
class FansSlotPanel;
class FansViewer;

// The app's page on which fans get their seats: a model of the arena, and beside it either the four seats or
// the fans to choose from for one.
class FansSystem : public Component {
public:
    Ref<SceneObject> fansSeatRoot;
    Ref<SceneObject> camera;   // stands where the whole arena is seen
    Ref<FansSlotPanel> fansSlotPanel;
    Ref<FansViewer> fansViewer;

    static void SetFans(FansDirection direction, int fansId);   // who is seen in that seat
    static void FocusFansSeat(FansDirection direction);
    static void ClearFocus(bool useTween);
    static Ref<FansSeat> CurrentFocusSeat();

    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override { ClearFocus(false); }

private:
    Ref<FansSeat> SeatOf(FansDirection direction) const;
    void FlyTo(const Vec3& position, const Vec3& angles, float seconds);

    Ref<FansSeat> currentFocusSeat;
    Vec3 overviewPosition{0}, overviewAngles{0};
};
