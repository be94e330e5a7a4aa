#include "core/templates/BattlePrefabRepertory.h"

REGISTER_COMPONENT(BattlePrefabRepertory) {
    Order(-100);   // others make things from it as soon as they are created
    Field("lightBall", &BattlePrefabRepertory::lightBall);
    Field("unitSelectorBox", &BattlePrefabRepertory::unitSelectorBox);
    Field("unitSelectorSphere", &BattlePrefabRepertory::unitSelectorSphere);
    Field("cheatDirivaProp", &BattlePrefabRepertory::cheatDirivaProp);
    Field("renaProp", &BattlePrefabRepertory::renaProp);
    Field("propFirework", &BattlePrefabRepertory::propFirework);
    Field("propChest", &BattlePrefabRepertory::propChest);
    Field("propDrill", &BattlePrefabRepertory::propDrill);
    Field("missionMoveToHint", &BattlePrefabRepertory::missionMoveToHint);
    Field("airDropPoint", &BattlePrefabRepertory::airDropPoint);
    Field("skillShieldPrefab", &BattlePrefabRepertory::skillShieldPrefab);
    Field("propArrow", &BattlePrefabRepertory::propArrow);
    Field("aimUnitPartFrame", &BattlePrefabRepertory::aimUnitPartFrame);
    Field("stayInAreaHint", &BattlePrefabRepertory::stayInAreaHint);
    Field("floatCannon", &BattlePrefabRepertory::floatCannon);
    Field("boss13FloatCannon", &BattlePrefabRepertory::boss13FloatCannon);
    Field("boss14AdboardAttacker", &BattlePrefabRepertory::boss14AdboardAttacker);
    Field("swordPartBase", &BattlePrefabRepertory::swordPartBase);
}
