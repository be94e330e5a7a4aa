// The commentary desk throws at the player whatever gold he has left lying.
#include "bosses/boss14/BossCommentaryDeskController.h"

#include "arena/audience/AudienceManager.h"
#include "bosses/UnitCore.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "player/PlayerEventType.h"
#include "props/PickableProp.h"
#include "props/PickablePropManager.h"
#include "props/actions/GoldActions.h"
#include "units/hitboxes/AtkActionController.h"

#include <algorithm>

int BossCommentaryDeskController::GoldOnGround() const {
    return PickablePropManager::instance->GoldPropCount();
}

void BossCommentaryDeskController::ManipulatingGolds() {
    constexpr int Most = 30;
    // Tested before Cast, as no weapon would land to end the pose and the colours.
    if (GoldOnGround() == 0) return;
    Cast();
    ChangeAdBoardsAndScreenColor(Yellow, true);
    // Of 45 pieces 30 are thrown, of 12 all 12.
    StartRoutine(LiftGold(std::min(GoldOnGround(), Most)));
}

Routine BossCommentaryDeskController::LiftGold(int count) {
    constexpr float Gap = 0.1f;   // seconds
    co_await Seconds(m_LightFlashDuration);
    // The player may have picked up everything during the warning, and then no DropGold would
    // reset the colours.
    if (GoldOnGround() == 0) ResetAdBoardAndScreenColor(Yellow);
    for (int taken = 0; taken < count; ++taken) {
        Ref<SceneObject> weapon = TranslateGoldIntoWeapon(PickablePropManager::instance->GetRandomGold());
        // The gold can also run out between two throws. Weapons already in the air go on by
        // themselves.
        if (!weapon) co_return;
        StartRoutine(ThrowGold(weapon));
        co_await Seconds(Gap);
    }
}

Ref<SceneObject> BossCommentaryDeskController::TranslateGoldIntoWeapon(Ref<PickableProp> gold) {
    if (!gold) return nullptr;
    // The largest gold is worth more than there are weapons.
    int size = std::clamp(gold->Get<PropAction_AddGold>()->GoldCount, 1,
                          static_cast<int>(m_GoldUnitPrefabList.size()));
    Ref<SceneObject> weapon = Instantiate(m_GoldUnitPrefabList[static_cast<size_t>(size - 1)],
                                          gold->Position(), gold->object->Rotation());
    const AudienceManager& audience = *AudienceManager::instance;
    Ref<SceneObject> same = size == 1   ? audience.GoldPropLevel1()
                            : size == 2 ? audience.GoldPropLevel2()
                                        : audience.GoldPropLevel3();
    goldWeapons.push_back({weapon, same});
    // Comes last, after the position, rotation and worth of the gold have been read.
    PickablePropManager::instance->RemoveProp(gold);
    return weapon;
}

// Rises for 0.25 seconds, hovers for 1, then flies at 20 units a second, so 10 units take 0.5.
Routine BossCommentaryDeskController::ThrowGold(Ref<SceneObject> weapon) {
    constexpr float Height = 5, RiseTime = 0.25f, HoverTime = 1, ShakeTime = 4, Speed = 20, AboveFeet = 0.5f;
    Tween::ShakeRotation(weapon, ShakeTime, {.strength = 90});
    Tween::MoveTo(weapon, {Unmoved, Height, Unmoved}, RiseTime);
    co_await Seconds(RiseTime + HoverTime);

    Sound::Post("Play_BOSS14_CoinAttack", weapon);
    Ref<AtkActionController> blows = weapon->GetBelow<AtkActionController>();
    // The weapon's own unit becomes the source of the damage, by which Instance_PlayerEvent finds
    // out which weapon has hit.
    blows->SetIn(weapon->Get<UnitCore>());
    blows->DoAtk("Attack");
    // Fixed before the flight, so the player can still step off the mark.
    Vec3 goal = TargetEnemy->Position() + Up * AboveFeet;
    float flightTime = Distance(weapon->Position(), goal) / Speed;
    Instantiate(goldMark, Flat(goal))->DestroyAfter(flightTime);
    Tween::MoveTo(weapon, goal, flightTime).Ease(Ease::InSine);
    co_await Seconds(flightTime);
    co_await PhysicsStep();   // its last step is its longest, and has to count
    DropGold(weapon);
}

// What has missed is gold again.
void BossCommentaryDeskController::DropGold(Ref<SceneObject> weapon) {
    // The weapon must still be in the list. It is erased below, so this may happen once for each
    // weapon.
    auto entry = std::ranges::find(goldWeapons, weapon, &GoldWeapon::object);
    if (!entry->hasHurt) {
        Ref<PickableProp> gold =
            PickablePropManager::instance->CreatePickableProp(entry->gold, weapon->Position());
        if (gold) gold->object->SetEuler({0, Random::Range(0.0f, 360.0f), 0});
    }
    goldWeapons.erase(entry);
    weapon->SetActive(false);
    weapon->DestroyAfter(0.1f);
    // Throws start 0.1 seconds apart and last over 1.25, so the list doesn't run empty between
    // them.
    if (goldWeapons.empty()) ResetAdBoardAndScreenColor(Yellow);
}

void BossCommentaryDeskController::Instance_PlayerEvent(PlayerEventType type, const std::any& first,
                                                        const std::any&) {
    // This form of any_cast gives null for another type and doesn't throw.
    const auto* hit = type == PlayerEventType::Damaged ? std::any_cast<UnitDamageInfo>(&first) : nullptr;
    if (!hit || !hit->DamageSource) return;
    // Once set, the mark stays, and DropGold then leaves no gold behind.
    for (GoldWeapon& weapon : goldWeapons) weapon.hasHurt |= weapon.object.Get() == hit->DamageSource->object;
}
