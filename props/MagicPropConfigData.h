#pragma once

#include "engine/Component.h"

class ActionManagerBase;
class UnitBase;

// One surprise that can be conjured.
struct MagicInfo {
    enum class MagicType { Normal, Gold, Rubbish, Audience, Robot, SwordPart, Firework, Grenade };

    MagicType m_MagicType = MagicType::Normal;
    int m_Count = 0;
    std::vector<Ref<SceneObject>> m_RewardPrefabList;   // gold without any is the audience's

    // False when it has come to nothing; the player sees a puff then.
    bool CreateMagicReward(Ref<ActionManagerBase> actionManager) const;
    static Vec3 GetRandomDropPos(const Vec3& dropPos, float randomRange);

private:
    bool Conjure(Ref<UnitBase> caster, const Vec3& place) const;
    bool MakeTemplates(Ref<UnitBase> caster, const Vec3& place) const;
    bool SummonRobots(Ref<UnitBase> caster, const Vec3& place) const;
};

// What somebody conjures, each as likely as the others; a file in assets/magic.
struct MagicPropConfigData {
    std::vector<MagicInfo> magicPropInfoList;

    void CreateMagicProp(Ref<ActionManagerBase> actionManager) const;
};
