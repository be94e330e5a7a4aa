/*
 * Runs the life of a set's buff, from finding its class by id to undoing its effects. AddTo hands
 * the class to the unit's buff manager and then fills in the info; OnStart puts the buff in force
 * only at the end of the frame, so Begin can rely on that info. From then on player events reach
 * the subclass, until OnRemove calls End and takes back node, parameter and own effect. A display
 * copy goes onto its holder directly, without the buff manager.
 */
#include "swordcasting/buffs/SwordBuffBase.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/config/records/SwordBuffConfigData.h"
#include "core/time/TimeManager.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "engine/data/Format.h"
#include "engine/effects/VisualEffect.h"
#include "player/PlayerManager.h"
#include "skills/buffs/BuffMgrComponent.h"

#include <limits>

REGISTER_COMPONENT(SwordBuffBase) {}

SwordBuffBase::SwordBuffBase(int id, int halfSuitValue, int fullSuitValue)
    : node(std::make_shared<UnitAttributeNode>()),
      id(id),
      halfSuitValue(halfSuitValue),
      fullSuitValue(fullSuitValue) {
    info.id = id;
    LastTime = std::numeric_limits<float>::max();
    BuffFactors = BuffFactor::AttributeUp;
}

// Id 310 gives the name SwordBuff310, so a set's class has to be registered under exactly that
// name.
const Type* SwordBuffBase::ClassOf(int id) { return Type::Find(Format("SwordBuff{0}", id)); }

Ref<SwordBuffBase> SwordBuffBase::AddTo(UnitBase& unit, const SwordBuffInfo& info) {
    auto* buff = static_cast<SwordBuffBase*>(unit.BuffManager()->AddBuff(ClassOf(info.id), true).Get());
    if (buff) buff->info = info;
    return buff;
}

Ref<SwordBuffBase> SwordBuffBase::MakeDisplayCopy(SceneObject& holder, const SwordBuffInfo& info) {
    const Type* type = ClassOf(info.id);
    if (!type) return nullptr;
    auto* copy = static_cast<SwordBuffBase*>(holder.Add(*type).Get());
    copy->info = info;
    return copy;
}

// --- Texts

const SwordBuffConfigData& SwordBuffBase::configData() const {
    // Static, so that the reference returned for a missing row stays valid.
    static const SwordBuffConfigData none;
    const SwordBuffConfigData* row = GameConfig::SwordBuffDataDict().Find(id);
    return row ? *row : none;
}

std::string SwordBuffBase::GetName() const {
    return L10NManager::GetCurrentL10NContentByKey(configData().nameKey);
}

std::string SwordBuffBase::GetTitle() const {
    // Shows the parts that the level asks for, not the count in the info: a count of 6 gives ×4.
    return Format("{0}{1}×{2}", L10NManager::GetCurrentL10NContentByKey(configData().swordPartNameKey),
                  L10NManager::GetCurrentL10NContentByKey("SwordCasting.SwordPart"),
                  ByLevel(SwordBuffInfo::HalfSuit, SwordBuffInfo::FullSuit));
}

std::string SwordBuffBase::GetDescription() const { return DescribeWith(0); }

std::string SwordBuffBase::DescribeWith(int secondValue) const {
    return Format(L10NManager::GetCurrentL10NContentByKey(configData().descKey), baseValue(), secondValue);
}

Sprite SwordBuffBase::GetIconSprite() const { return Sprite(Format("SwordBuffIcons/SwordBuff{0}", id)); }

// --- In force

void SwordBuffBase::OnStart() {
    if (MasterMgr()) StartRoutine(BeginAtEndOfFrame());
}

// By then the sword has said how many parts it has, and the unit's own numbers stand.
Routine SwordBuffBase::BeginAtEndOfFrame() {
    co_await EndOfFrame();
    isInForce = true;
    std::string look = Format("SwordBuffEffect{0}", id);
    // An effect that came with the info is used as it is; only one made here goes into ownEffect
    // and is destroyed at removal.
    if (!info.effect && Templates::Has(look)) info.effect = ownEffect = Instantiate(look, Unit().object);
    if (PlayerManager::instance) {
        PlayerManager::instance->PlayerEvent.Add(this, [this](PlayerEventType type, auto&, auto&) {
            if (isInForce) OnPlayerEvent(type);
        });
    }
    Begin();
}

void SwordBuffBase::OnRemove() {
    StopAllRoutines();   // one that has not begun never does
    // Lowering the flag here lets End run once, and not at all for a buff removed before its
    // Begin.
    if (std::exchange(isInForce, false)) {
        End();
        SetNodeActive(false);
        SetParameter(false);
        if (ownEffect) ownEffect->Destroy();
    }
    BuffBase::OnRemove();
}

// An animator that was switched off has forgotten its parameters.
void SwordBuffBase::OnEnable() {
    if (isInForce) SetParameter(true);
}

void SwordBuffBase::SetNodeActive(bool isActive) {
    // Keeps adding and removing in pairs: the same state twice, such as two attacks ending without
    // a charge between them, changes nothing.
    if (std::exchange(isNodeActive, isActive) == isActive) return;
    if (isActive) {
        Unit().AddBuffNode(node);
    } else {
        Unit().RemoveBuffNode(node);
    }
}

void SwordBuffBase::RaiseParameter(const char* name) {
    parameter = name;
    SetParameter(true);
}

void SwordBuffBase::SetParameter(bool value) {
    if (parameter && Unit().Animator()) Unit().Animator()->SetBool(parameter, value);
}

Ref<VisualEffect> SwordBuffBase::visualEffect() const {
    return info.effect ? info.effect->Get<VisualEffect>() : nullptr;
}

float SwordBuffBase::GlobalDelta() {
    return TimeManager::instance ? TimeManager::instance->GlobalTimeGroup().DeltaTime() : Time::Delta();
}
