#pragma once

#include "engine/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/sprites/Sprite.h"

class Image;

// The little bar over the player that shows how far a request has come. It is there only while that changes.
class MissionProgressSlider : public Component {
public:
    Ref<Image> m_IncreaseSlider;   // in front; its parent holds all of the bar
    Ref<Image> m_DecreaseSlider;   // behind it: what was just lost
    Ref<Image> m_Icon;
    Sprite m_NormalIcon, m_IncreasingIcon, m_DecreasingIcon;
    Ref<SceneObject> m_IconPlusOne;   // takes the place of a full bar

    void Init(float maxCount);
    void SetProgressCount(int value);     // glides up
    void SetProgressCount(float value);   // jumps up
    void Show() { object->SetActive(true); }
    void Hide() { object->SetActive(false); }

    void OnUpdate() override;

private:
    bool Change(float value);   // whether it is a rise, which is left to the caller
    void Arrive(float value);
    Tween Glide(Ref<Image> bar, float value);
    void ShowFull(bool isFull);
    float Part(float value) const;   // of the bar

    float max = 1;
    float m_Count = 0;
    int m_NumberOfSetProgress = 0;   // glides under way
    float m_TimeToHide = 0;          // seconds; 0: it stays
};
