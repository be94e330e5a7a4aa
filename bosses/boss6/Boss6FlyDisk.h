#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

// The disk that its boss throws, and the player throws back. It flies level, bounces off what it meets, and
// in the end lies there for the other side to pick up.
//
//     auto disk = Instantiate<Boss6FlyDisk>("Models/FlyDisk", hand->Position());
//     disk->throwByBoss = true;
//     disk->StartFlyAttack();
class Boss6FlyDisk : public Component {
public:
    bool throwByBoss = false;
    Ref<SceneObject> trailEffect;   // shown from the launch on
    Color bossColor, playerColor;   // of its outline, by who has thrown it
    float m_FixedHeight = 1.5f;
    float m_FlySpeed = 20;   // units a second
    float flyLifeTime = 6;   // scaled seconds

    void StartFlyAttack();
    void ChangeFrameColor(const Color& color);

    void OnCreate() override;
    void OnUpdate() override;
    void OnContact(const Contact& contact) override;

private:
    Routine Fly();
    void Head(float yaw);
    void BecomeProp();

    bool m_IsFlying = false;
    Vec3 m_ForwardDir{0};
};
