#pragma once

#include "engine/Component.h"

class Image;
class Label;
class SwordBuffBase;

// A buff that the player has picked in this run.
class CurrentBuffItem : public Component {
public:
    Ref<Image> m_BuffIcon;
    Ref<Label> m_BuffName;

    void Show(const SwordBuffBase& buff);
    bool CheckIsSameSwordBuff(int id) const { return id == buffId; }
    void SetAlpha(float alpha);
    void FadeIn(float seconds);   // real ones

private:
    int buffId = 0;
};
