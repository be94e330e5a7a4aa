#pragma once

#include "core/util/IDescriptor.h"
#include "engine/ui/sprites/Sprite.h"
#include "player/PlayerEventType.h"
#include "skills/buffs/BuffBase.h"
#include "swordcasting/buffs/SwordBuffInfo.h"
#include "units/attributes/UnitAttribute.h"

#include <memory>

class VisualEffect;
struct SwordBuffConfigData;

// What a sword gives its wielder when four of its parts belong to one set, and more of when all eight do. It
// takes effect at the end of its first frame and lasts until it is removed.
class SwordBuffBase : public BuffBase, public IDescriptor {
public:
    SwordBuffInfo info;

    // The class of a set's buff; none for a set without one, and then the two below give nothing.
    static const Type* ClassOf(int id);
    static Ref<SwordBuffBase> AddTo(UnitBase& unit, const SwordBuffInfo& info);
    // Acts on nobody: it is there for its texts and its icon.
    static Ref<SwordBuffBase> MakeDisplayCopy(SceneObject& holder, const SwordBuffInfo& info);

    int swordID() const { return id; }
    bool is8Part() const { return info.count == SwordBuffInfo::FullSuit; }
    int baseValue() const { return ByLevel(halfSuitValue, fullSuitValue); }
    float Share() const { return static_cast<float>(baseValue()) / 100; }   // of a value in percent

    std::string GetName() const override;
    std::string GetTitle() const;
    std::string GetDescription() const override;
    Sprite GetIconSprite() const;

    void OnStart() override;
    void OnEnable() override;
    void OnRemove() override;

protected:
    SwordBuffBase(int id, int halfSuitValue, int fullSuitValue);

    // Both once, the second only after the first. Node, parameter and effect are taken back without it.
    virtual void Begin() = 0;
    virtual void End() {}
    virtual void OnPlayerEvent(PlayerEventType) {}   // while it is in force

    int ByLevel(int halfSuit, int fullSuit) const { return is8Part() ? fullSuit : halfSuit; }
    bool IsInForce() const { return isInForce; }
    void SetNodeActive(bool isActive);       // whether `node` counts for the unit
    void RaiseParameter(const char* name);   // a bool of the unit's animator
    Ref<VisualEffect> visualEffect() const;
    static float GlobalDelta();   // this frame's seconds in the global time group
    std::string DescribeWith(int secondValue) const;

    std::shared_ptr<UnitAttributeNode> node;
    bool isNodeActive = false;

private:
    const SwordBuffConfigData& configData() const;   // an empty one when the table lacks the buff
    Routine BeginAtEndOfFrame();
    void SetParameter(bool value);

    int id, halfSuitValue, fullSuitValue;
    const char* parameter = nullptr;
    Ref<SceneObject> ownEffect;
    bool isInForce = false;
};
