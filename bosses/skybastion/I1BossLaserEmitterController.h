#pragma once

#include "engine/Component.h"
#include "engine/tween/Tween.h"

#include <string>
#include <vector>

class GunBase;
class I1BossController;
class TimedMark;

enum class LaserBulletType { Normal = 0, Spread = 1, DelaySpread = 2, HighSpeed = 3 };
enum class RotateDirection { Clockwise = 0, Anticlockwise = 1 };

// Skybastion's ring of guns, each of them a part. Barrage and volley fire whatever an emitter was last loaded with.
class I1BossLaserEmitterController : public Component {
public:
    std::vector<Ref<GunBase>> emitters;               // in the order of the ring
    Ref<SceneObject> laserRotateFX, laserRotateFX2;   // of a whole barrage; at full spin
    Ref<TimedMark> spinMark;
    std::vector<std::string> bullets, m_LaserFXs;   // templates, by LaserBulletType
    Vec3 effectPlace{0, 7.5f, 12.5f};               // on an emitter

    int aliveCount() const;
    float GetFixedShootAngle() const;   // degrees down to the player

    void StartRotate(float speed);   // degrees a second
    void StopRotate() { spin.Complete(); }
    void FireByIndex(int emitterIndex, LaserBulletType bulletType, float shootAngle);
    void StartLaserRotateFire(int totalShootCount, float speed, RotateDirection rotateDirection);
    void StartLaserFireInSequence();
    void ShutDown();

    void OnStart() override;

private:
    Routine FireSoon(Ref<GunBase> emitter);
    Routine Barrage(int totalShootCount, float speed, float sign);
    Routine DoFireInSequence(float emitDelay, float interval);
    void FireFor(GunBase& emitter, float seconds, float interval);
    void SetBusy(bool isBusy);

    Ref<I1BossController> m_BossController;
    Tween spin;
    RoutineHandle attack;
    bool isShutDown = false;
};
