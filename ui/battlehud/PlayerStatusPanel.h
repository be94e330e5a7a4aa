#pragma once

#include "core/util/Range.h"
#include "engine/Color.h"
#include "ui/framework/BaseUIForm.h"
#include "units/UnitEnums.h"

#include <memory>
#include <vector>

class Image;
class Label;
class PlayerHpBar;
class PlayerUnit;
class ScreenEffectController;
class UnitAttributeNode;

// The player's corner of the battle: hit points and attack. It also owns the bonus on the attack that gold
// and gifts bring in a battle. A bar shows how far the bonus is on its way to the next hundred, and each
// hundred has its colours.
class PlayerStatusPanel : public BaseUIForm {
public:
    // The colour for some range of the bonus.
    struct AttackBuffColor {
        Range attackRange;
        Color color;
    };

    static inline Ref<PlayerStatusPanel> instance;   // of this scene; may be absent

    Ref<Label> attackLabel;
    Ref<Image> attackBar;
    Ref<::PlayerHpBar> PlayerHpBar;
    Ref<ScreenEffectController> lowHpEffect;
    Ref<ScreenEffectController> propEffect;   // for props and the shield, while they work
    // Of each the first entry whose range holds the bonus counts. The first list is for the bar and the first of
    // the images, the second one for the other images and the sparkles, which begin at a bonus of 50.
    std::vector<AttackBuffColor> attackBuffColorList, attackBuffColorList2;
    std::vector<Ref<Image>> attackBuffImages;
    std::vector<Ref<Image>> attackBuffParticles;

    void SetPlayer(Ref<PlayerUnit> playerUnit);
    // By points, or by a percentage of the whole attack.
    void ChangeAttackPercent(int delta, bool isPercent);
    int GetAttackBuffValue() const { return attackBuff; }
    AttackBuffColor GetCurrentAttackBuffColor(int attack) const { return Find(attackBuffColorList, attack); }
    void RefreshUI();

    void OnAwake() override;
    void OnFormStart() override;

private:
    static AttackBuffColor Find(const std::vector<AttackBuffColor>& colors, int attack);
    void ReadAttack();
    void OnUnitStatusChange(StatusChangeType type);
    void OnPickedGoldChanged(int addCount, int) { ChangeAttackPercent(addCount, false); }
    void ShowAttack();

    Ref<PlayerUnit> player;
    int attackBuff = 0;     // points, never below 0
    int originAttack = 0;   // without the bonus, when the battle began
    std::shared_ptr<UnitAttributeNode> buffNode;
};
