#include "ui/battlehud/PlayerStatusPanel.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "engine/Timers.h"
#include "engine/sound/Sound.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"
#include "ui/battlehud/PlayerHpBar.h"
#include "ui/effects/ScreenEffectController.h"

#include <algorithm>

using AttackBuffColor = PlayerStatusPanel::AttackBuffColor;
REGISTER_RECORD(AttackBuffColor) {
    Field("attackRange", &AttackBuffColor::attackRange);
    Field("color", &AttackBuffColor::color);
}

REGISTER_COMPONENT(PlayerStatusPanel) {
    Field("attackLabel", &PlayerStatusPanel::attackLabel);
    Field("attackBar", &PlayerStatusPanel::attackBar);
    Field("hpBar", &PlayerStatusPanel::PlayerHpBar);
    Field("lowHpEffect", &PlayerStatusPanel::lowHpEffect);
    Field("propEffect", &PlayerStatusPanel::propEffect);
    Field("colors", &PlayerStatusPanel::attackBuffColorList);
    Field("secondColors", &PlayerStatusPanel::attackBuffColorList2);
    Field("images", &PlayerStatusPanel::attackBuffImages);
    Field("sparkles", &PlayerStatusPanel::attackBuffParticles);
    Operation("SetPlayer", &PlayerStatusPanel::SetPlayer);
    Operation("ChangeAttackPercent", &PlayerStatusPanel::ChangeAttackPercent);
}

static constexpr int Step = 100;   // points of bonus that fill the bar

void PlayerStatusPanel::OnAwake() {
    instance = this;
    uiType.UIForms_Type = UIFormType::Fixed;
}

void PlayerStatusPanel::OnFormStart() {
    BattleManager::TempResourceManager().OnPickedGoldChanged.Add(this,
                                                                 &PlayerStatusPanel::OnPickedGoldChanged);
    if (!player) SetPlayer(PlayerUnit::Current());
}

void PlayerStatusPanel::ReadAttack() {
    if (player) originAttack = player->statusBase.AttackMax - (buffNode ? attackBuff : 0);
    ChangeAttackPercent(0, true);
}

void PlayerStatusPanel::SetPlayer(Ref<PlayerUnit> playerUnit) {
    if (!playerUnit || playerUnit == player) return;
    if (player) player->statusBase.OnUnitStatusChanged.Remove(this, &PlayerStatusPanel::OnUnitStatusChange);
    player = playerUnit;
    buffNode.reset();
    player->statusBase.OnUnitStatusChanged.Add(this, &PlayerStatusPanel::OnUnitStatusChange);
    // By then the player's chips and items count. No routine: a story may close the form in this very frame.
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (self) self->ReadAttack();
    });
    RefreshUI();
}

void PlayerStatusPanel::OnUnitStatusChange(StatusChangeType type) {
    if (Has(type, StatusChangeType::Hp | StatusChangeType::HpMax)) RefreshUI();
}

void PlayerStatusPanel::RefreshUI() {
    constexpr float LowHp = 0.3f;
    if (!player) return;
    float part = player->HpPercent();
    PlayerHpBar->SetValue(part);
    bool isLow = part <= LowHp;
    if (!lowHpEffect || isLow == lowHpEffect->IsShow()) return;
    if (isLow) {
        lowHpEffect->Show();
        Sound::Post("Play_Player_LowHp", object);
    } else {
        lowHpEffect->Hide();
    }
}

void PlayerStatusPanel::ChangeAttackPercent(int delta, bool isPercent) {
    if (isPercent) delta = static_cast<int>(static_cast<int64_t>(delta) * (originAttack + attackBuff) / 100);
    attackBuff = std::max(attackBuff + delta, 0);
    if (player) {
        if (!buffNode) {
            buffNode = std::make_shared<UnitAttributeNode>();
            player->AddBuffNode(buffNode);
        }
        buffNode->Attack = attackBuff;
        player->UpdateBuffNodeData();
    }
    ShowAttack();
}

PlayerStatusPanel::AttackBuffColor PlayerStatusPanel::Find(const std::vector<AttackBuffColor>& colors,
                                                           int attack) {
    for (const AttackBuffColor& entry : colors) {
        if (entry.attackRange.Contains(static_cast<float>(attack))) return entry;
    }
    return {{}, White};
}

void PlayerStatusPanel::ShowAttack() {
    constexpr int SparklesFrom = 50;
    constexpr float OutlineAlpha = 0.05f;
    Color first = GetCurrentAttackBuffColor(attackBuff).color,
          second = Find(attackBuffColorList2, attackBuff).color;
    attackLabel->SetText(std::to_string(originAttack + attackBuff));
    attackLabel->outlineColor = {first.r, first.g, first.b, OutlineAlpha};
    bool isFull = attackBuff / Step >= static_cast<int>(attackBuffColorList.size());
    attackBar->SetFill(isFull ? 1 : static_cast<float>(attackBuff % Step) / Step);
    attackBar->color = first;
    for (size_t i = 0; i < attackBuffImages.size(); ++i) attackBuffImages[i]->color = i == 0 ? first : second;
    for (const Ref<Image>& sparkle : attackBuffParticles) {
        sparkle->color = second;
        sparkle->object->SetActive(attackBuff >= SparklesFrom);
    }
}
