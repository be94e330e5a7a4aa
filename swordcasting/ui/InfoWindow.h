#pragma once

#include "swordcasting/SceneSingleton.h"

class Label;
struct BackpackItemInfo;

// A note beside the pointer with the name of a block and what it adds.
class InfoWindow : public SwordCasting::ShowHideUISingleton<InfoWindow> {
public:
    Ref<Label> m_NameLabel, m_DescLabel;

    using ShowHideUISingleton::Show;
    void Show(const BackpackItemInfo& info, float delay);
    void Hide() override;

    void OnLateUpdate() override;

private:
    void Fade(float alpha, float delay);
};
