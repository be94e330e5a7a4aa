#pragma once

#include "units/actions/ActionManagerBase.h"

class BossHurricaneNormalGun;
class BossHurricanePikeGun;
class GunBase;
class HurricaneField;

// The moves of the hurricane boss. A pike that he throws is hidden on his body while a bullet flies in its
// place. His first child is what is seen of him.
class BossHurricaneActionManager : public ActionManagerBase {
public:
    enum class PikeColor { Normal = 0, Red, Orange, Yellow, Green, CyanBlue, Blue, Purple };

    // A pike points along its up direction.
    std::vector<Ref<SceneObject>> m_PikesList, m_RampagePikesList;   // the latter in the order of the colours
    Ref<SceneObject> pikeGunBulletShootPosition;                     // the hand
    Ref<BossHurricanePikeGun> m_BossHurricanePikeGun;
    Ref<BossHurricaneNormalGun> m_HurricaneNormalWhiteGun, m_HurricaneNormalBlueGun;
    Ref<GunBase> m_WindTeleportGun, m_PikeDownGun;
    Ref<SceneObject> m_HurricaneFieldPrefab;
    float m_TargetDistance = 50, m_ForwardDuration = 3;   // of the spinning sweep

    // --- Wind
    void KeyEvent_SmallHurricane();
    void KeyEvent_ChargeHurricane();
    void KeyEvent_HurricanePool();
    void KeyEvent_HurricaneRotateStart();
    void KeyEvent_HurricaneRotateEnd();
    void KeyEvent_HurricaneField();
    void KeyEvent_SummonHurricane();
    void KeyEvent_Teleport();
    void KeyEvent_ShowedAfterTeleport() { Show(true, true); }
    void Show(bool figure, bool storm);
    virtual float GetCurrentSafeZoneRadius() const;   // 0 without a storm

    // --- Pikes
    void KeyEvent_PikeRotate() { ActiveAttackObj("PikeRotate"); }
    void KeyEvent_PikeThrowPrepare();
    void KeyEvent_PikeThrowRampageFirstPike() { ThrowNextInColor(0.25f, 0.5833f); }
    void KeyEvent_PikeThrowRanpage();
    void KeyEvent_PikeDown();
    void UseOrReturnPike(bool use, Ref<SceneObject> pike, Ref<SceneObject> bullet);
    Ref<SceneObject> GetRelativeUsedPike(Ref<SceneObject> bullet) const;   // may be none
    int GetUnusedPikeCount() const { return static_cast<int>(m_AvailablePikesList.size()); }
    void DestructRandomPike();
    void Rampage();   // the coloured pikes take the place of the plain ones

    void OnSetIn() override;
    void OnDestroy() override { KeyEvent_HurricaneRotateEnd(); }

private:
    struct PikeBulletMap {
        Ref<SceneObject> pike, bullet;
    };

    Routine Sweep();
    void ThrowNextInColor(float moveToHandTime, float delayStartMove);
    Ref<SceneObject> Launch(GunBase& gun, Ref<SceneObject> pike);

    std::vector<Ref<SceneObject>> m_AvailablePikesList;
    std::vector<PikeBulletMap> m_CurrentlyUsedPikesBulletMapList;
    size_t m_CurrentPikeIndex = 0;
    Ref<HurricaneField> hurricaneField;
    int m_HurricaneRotateSFXPlayingID = 0;
};
