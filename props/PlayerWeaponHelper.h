#pragma once

#include "engine/Component.h"

// The places on the player's figure where items are held; below the player's object. Several may be one
// object.
class PlayerWeaponHelper : public Component {
public:
    Ref<SceneObject> figure;   // all that is seen of the player
    Ref<SceneObject> RightHand;
    Ref<SceneObject> box;   // between both hands

    Ref<SceneObject> Gatlin, Cannon, MissileLauncher, ShoulderCannon, FloatCannon, Grenade, Sinper;
    Ref<SceneObject> RpgDownForward, laser, thermalHole, landminePlacer, laserGun, plasma;
    Ref<SceneObject> marbleLauncher, lazerGun, bubbleGun, throwCube, pike;
    Ref<SceneObject> fitness1, fitness2Left, fitness2Right;   // a barbell and two dumbbells

    // These have a look of their own and are off until an item shows them.
    Ref<SceneObject> subMachine, tail, lightSword, hat, hatBrown, hatGreen;
    Ref<SceneObject> billGatlin;      // its first child is the muzzle
    Ref<SceneObject> useBossItemFx;   // while he aims
};
