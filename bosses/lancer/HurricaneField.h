#pragma once

#include "units/UnitBase.h"

#include <unordered_map>

class AtkActionController;
class CollisionCheckHelper;
class VisualEffect;

// The storm over the whole arena. Only around its boss there is calm, and less and less of it. What lies out in
// the storm is carried away.
class HurricaneField : public UnitBase {
public:
    Ref<VisualEffect> m_HurricaneFieldEffect;
    Ref<SceneObject> m_SafeZoneEffect;   // of radius 1
    Ref<CollisionCheckHelper> m_CollisionCheckHelper;
    float startRadius = 20, endRadius = 8;

    void SetBossUnit(Ref<UnitBase> unit) { m_BossUnit = unit; }   // before its first frame
    float GetCurrentSafeZoneRadius() const { return m_SafeZoneEffect->LocalScale().x / m_Multiply; }
    void PauseOrResumeControl(bool pause);   // the calm shrinks on meanwhile
    void PlayStormSFX(bool play);

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void BeginToShrink();
    Routine Rise();
    void OnPropStays(Ref<Collider> self, Ref<Collider> other);
    void CarryAway(Ref<PickableProp> prop);

    Ref<UnitBase> m_BossUnit;
    Ref<AtkActionController> m_AtkActionController;
    float age = 0;   // seconds, without those for which it stands still
    std::unordered_map<Ref<PickableProp>, float> outsideSince;   // its age then
    float m_Multiply = 1;                                        // the zone's local scale for radius 1
    RoutineHandle rising;
    int m_StormAkPlayingID = 0;
};
