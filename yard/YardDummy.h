#pragma once

#include "engine/Component.h"

// A straw dummy: flashes when it is struck, shows the damage, falls when it has had enough, and comes back.
class YardDummy : public Component {
public:
    int health = 60;
    float downTime = 3;   // scaled seconds on the ground

    void TakeBlow(int damage, Vec3 from);
    int Health() const { return left; }
    bool IsDown() const { return isDown; }

    void OnStart() override;

private:
    void Flash();
    void ShowNumber(int damage, bool isLast);
    Routine FallAndComeBack(Vec3 away);

    Ref<SceneObject> figure;   // leans and falls about its foot
    int left = 0;
    bool isDown = false;
};
