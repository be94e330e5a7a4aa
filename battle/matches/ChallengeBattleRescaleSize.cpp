#include "battle/BattleManager.h"

// For an object that has another size in one variant of a battle.
class ChallengeBattleRescaleSize : public Component {
public:
    int challengeBattleNumber = 0;
    float scaleSize = 1;

    void OnCreate() override {
        if (challengeBattleNumber == BattleManager::challengeBattleIndex)
            object->SetLocalScale(Vec3(scaleSize));
    }
};

REGISTER_COMPONENT(ChallengeBattleRescaleSize) {
    Field("variant", &ChallengeBattleRescaleSize::challengeBattleNumber);
    Field("scale", &ChallengeBattleRescaleSize::scaleSize);
}
