#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/Event.h"

#include <vector>

class Image;
class Label;

// A boss's hit points, cut into layers of equal size that lie on each other in changing colours. A strip in
// another colour trails after each loss and counts the layers that are left below it.
class BossHpBar : public Component {
public:
    std::vector<Color> fillColors;            // of the layers, from the last one up, again and again
    Ref<Image> TopHpSlider, BottomHpSlider;   // the present layer, and the one below
    Ref<Image> LerpHpSlider;                  // the trailing strip
    Ref<Image> LerpBg;                        // behind it while layers are left below
    Ref<Label> LerpSliderLevel;

    int m_HpPerSliderCount = 5000;   // hit points of a layer
    int HpMax = 0, HpCurrent = 0;
    Event<> OnLevelIncreased, OnLevelDecreased;   // the strip has come to another layer

    // After HpMax and HpCurrent were set. All layers are a boss who has `hpRate` times the level's hit points.
    void BossHpBarInit(float hpRate = 1, int layers = 5);
    void OnChangeHp(int hp);
    int GetHpSliderNum() const { return LevelOf(HpMax) + 1; }
    int TopLevel() const { return LevelOf(HpCurrent); }   // the last layer is 0
    int LerpLevel() const { return lerpLevel; }
    float GetRealSliderValue(float hp) const;   // hit points in their layer: a full one at its upper end

    void OnUpdate() override;

private:
    int LevelOf(float hp) const;
    Color ColorOf(int level) const;
    void Show();
    void Stack();

    float lerpHp = 0;   // what the strip shows
    int lerpLevel = 0;
    int stacked = -1;   // how many layers the strip is above the present one; the order follows it
    float timer = 0;    // scaled seconds since the last change
};
