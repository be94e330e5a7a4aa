#pragma once

#include "engine/Component.h"

#include <optional>

class DuelQtePanel;
class J1BossCore;
class PlayerUnit;
class VirtualCamera;

// Quickdraw Dan's duel, beside his controller. Both walk to their marks, he throws the player a revolver, and
// a countdown runs. Attack right after its end fells him; sooner, later or never, he fires and is healed.
// All of it runs on scaled time, so that it waits in a pause.
class J1BossDuel : public Component {
public:
    Ref<SceneObject> playerPos, bossPos;   // the scene's marks
    Ref<VirtualCamera> cmDuel;             // on a dolly track
    Ref<SceneObject> GunPrefab, gunThrowPosition;
    std::string bellAudio;   // when it is time to shoot

    void Begin();
    void BeginShootOut();   // when he throws the revolver
    bool IsDuelling() const { return isDuelling; }

    void OnCreate() override;
    void OnUpdate() override;

private:
    void TakeControls();
    void RideCamera();
    void WalkToMarks();
    Routine ShootOut();
    void FaceEachOther();
    void ShootWide();
    void PlayerShoots();
    void BossShoots();
    Routine DelayEndDuel(float delayTime);
    void SlowerCamera(float time);
    void ClosePanel();
    void End();   // gives back whatever it has taken, at any stage
    void ProtectBoss(bool protect);
    void ProtectPlayer(bool protect);
    void ShowRevolver(bool show);

    Ref<J1BossCore> boss;
    Ref<PlayerUnit> player;
    Ref<DuelQtePanel> m_QtePanel;
    std::optional<Vec3> m_OriginalOffset;   // of the aiming camera, while it is pulled back
    bool isDuelling = false, isBossProtected = false, isPlayerProtected = false;
    bool _hasPlayerShootInDuel = false, _hasBossShootInDuel = false;
};
