#pragma once

#include "engine/Component.h"

class TargetGroup;
class UnitBase;

// Keeps the player and everybody whom the player fights in a target group, which the battle's cameras show
// whole. The player comes first. The bosses are those that are there after the first frame.
class TargetGroupSet : public Component {
public:
    void AddNewUnit(Ref<SceneObject> unit);
    void AddNewUnit(const std::vector<Ref<SceneObject>>& units);
    void RemoveUnit(Ref<SceneObject> unit);   // harmless for strangers
    void RemoveUnit(const std::vector<Ref<SceneObject>>& units);
    void SetTransformRadius(Ref<SceneObject> unit, float radius);
    void SetTransformWeight(Ref<SceneObject> unit, float weight);
    void SetBossTarget(Ref<SceneObject> bossTran);   // in place of the first boss
    void BattleUnit_OnDeadOver(Ref<UnitBase> unit);

    void OnStart() override;

private:
    Routine Fill();
    void WidenPlayer(float radius);   // never makes it narrower

    Ref<TargetGroup> m_TargetGroup;
};
