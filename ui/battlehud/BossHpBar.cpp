#include "ui/battlehud/BossHpBar.h"

#include "core/config/GameConfig.h"
#include "core/config/records/BossLevelData.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"

#include <algorithm>
#include <cmath>
#include <utility>

REGISTER_COMPONENT(BossHpBar) {
    Field("colors", &BossHpBar::fillColors);
    Field("top", &BossHpBar::TopHpSlider);
    Field("bottom", &BossHpBar::BottomHpSlider);
    Field("trail", &BossHpBar::LerpHpSlider);
    Field("trailBack", &BossHpBar::LerpBg);
    Field("counter", &BossHpBar::LerpSliderLevel);
}

void BossHpBar::BossHpBarInit(float hpRate, int layers) {
    float whole = hpRate * static_cast<float>(GameConfig::CurrentBossLevelData().hp);
    m_HpPerSliderCount = std::max(Ceiling(whole / static_cast<float>(layers)), 1);
    lerpHp = static_cast<float>(HpCurrent);
    lerpLevel = TopLevel();
    timer = 0;
    Show();
}

void BossHpBar::OnChangeHp(int hp) {
    if (hp == HpCurrent) return;
    HpCurrent = hp;
    timer = 0;
    Show();
}

int BossHpBar::LevelOf(float hp) const {
    return std::max(static_cast<int>(std::ceil(hp / static_cast<float>(m_HpPerSliderCount))) - 1, 0);
}

float BossHpBar::GetRealSliderValue(float hp) const {
    return std::max(hp - static_cast<float>(LevelOf(hp) * m_HpPerSliderCount), 0.0f);
}

// The strip gets faster and faster.
void BossHpBar::OnUpdate() {
    constexpr float Haste = 10;
    timer += Time::Delta();
    float target = static_cast<float>(std::max(HpCurrent, 0));
    if (lerpHp == target) return;
    lerpHp = Lerp(lerpHp, target, timer * Time::Delta() * Haste);
    if (std::abs(lerpHp - target) < 1) lerpHp = target;
    int before = lerpLevel;
    lerpLevel = LevelOf(lerpHp);
    Show();
    if (lerpLevel < before) OnLevelDecreased();
    if (lerpLevel > before) OnLevelIncreased();
}

Color BossHpBar::ColorOf(int level) const {
    if (fillColors.empty()) return White;
    int count = static_cast<int>(fillColors.size());
    return fillColors[static_cast<size_t>((level + count) % count)];
}

void BossHpBar::Show() {
    float layer = static_cast<float>(m_HpPerSliderCount);
    int top = TopLevel();
    TopHpSlider->SetFill(GetRealSliderValue(static_cast<float>(HpCurrent)) / layer);
    TopHpSlider->color = ColorOf(top);
    BottomHpSlider->SetFill(top > 0 ? 1 : 0);
    BottomHpSlider->color = ColorOf(top - 1);
    LerpHpSlider->SetFill(GetRealSliderValue(lerpHp) / layer);

    LerpBg->object->SetActive(lerpLevel > 0);
    LerpSliderLevel->SetText("X " + std::to_string(lerpLevel));
    Stack();
}

// While it is still on a layer above, the strip covers the present one; otherwise it looks out behind it.
void BossHpBar::Stack() {
    const int above = std::clamp(lerpLevel - TopLevel(), 0, 2);
    if (above == std::exchange(stacked, above)) return;
    // From the back to the front.
    const Ref<Image> orders[3][4] = {{LerpBg, BottomHpSlider, LerpHpSlider, TopHpSlider},
                                     {BottomHpSlider, LerpBg, TopHpSlider, LerpHpSlider},
                                     {BottomHpSlider, TopHpSlider, LerpBg, LerpHpSlider}};
    for (const Ref<Image>& layer : orders[above]) layer->object->MoveToBack();
}
