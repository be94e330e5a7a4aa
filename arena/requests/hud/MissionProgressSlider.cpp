#include "arena/requests/hud/MissionProgressSlider.h"

#include "engine/ui/drawing/Image.h"

REGISTER_COMPONENT(MissionProgressSlider) {
    Field("increase", &MissionProgressSlider::m_IncreaseSlider);
    Field("decrease", &MissionProgressSlider::m_DecreaseSlider);
    Field("icon", &MissionProgressSlider::m_Icon);
    Field("normalIcon", &MissionProgressSlider::m_NormalIcon);
    Field("increasingIcon", &MissionProgressSlider::m_IncreasingIcon);
    Field("decreasingIcon", &MissionProgressSlider::m_DecreasingIcon);
    Field("plusOne", &MissionProgressSlider::m_IconPlusOne);
}

static constexpr float SameProgress = 0.001f;

void MissionProgressSlider::Init(float maxCount) {
    max = maxCount;
    ShowFull(false);
}

void MissionProgressSlider::SetProgressCount(int value) {
    auto count = static_cast<float>(value);
    if (!Change(count)) return;
    Glide(m_IncreaseSlider, count).OnComplete([this, count] {
        --m_NumberOfSetProgress;
        m_Icon->sprite = m_NormalIcon;
        Arrive(count);
    });
}

void MissionProgressSlider::SetProgressCount(float value) {
    if (!Change(value)) return;
    m_IncreaseSlider->SetFill(Part(value));
    Arrive(value);
}

bool MissionProgressSlider::Change(float value) {
    if (std::abs(m_Count - value) < SameProgress) return false;
    bool rises = value > std::exchange(m_Count, value);
    m_Icon->sprite = rises ? m_IncreasingIcon : m_DecreasingIcon;
    Show();
    if (rises) return true;
    Tween::Complete(m_IncreaseSlider);   // a rise that is under way would undo this
    m_IncreaseSlider->SetFill(Part(value));
    Glide(m_DecreaseSlider, value).OnComplete([this] {
        if (--m_NumberOfSetProgress == 0) Hide();
    });
    return false;
}

Tween MissionProgressSlider::Glide(Ref<Image> bar, float value) {
    ++m_NumberOfSetProgress;
    m_TimeToHide = 0;
    return Tween::To(bar, &Image::Fill, &Image::SetFill, Clamp01(Part(value)), 0.5f);
}

void MissionProgressSlider::Arrive(float value) {
    constexpr float Lingers = 2;   // seconds
    m_DecreaseSlider->SetFill(Part(value));
    if (m_NumberOfSetProgress == 0) m_TimeToHide = Lingers;
    if (value < max - SameProgress) return;
    m_Icon->sprite = m_NormalIcon;
    m_IncreaseSlider->SetFill(0);
    m_DecreaseSlider->SetFill(0);
    m_Count = 0;   // the next request begins without a fall
    ShowFull(true);
}

// It is seen to run from the first moment of doing it right.
float MissionProgressSlider::Part(float value) const {
    constexpr float First = 0.12f;
    if (value <= 0) return 0;
    return max > 0 ? Lerp(First, 1, value / max) : 1;
}

void MissionProgressSlider::ShowFull(bool isFull) {
    m_IncreaseSlider->object->Parent()->SetActive(!isFull);
    m_IconPlusOne->SetActive(isFull);
}

void MissionProgressSlider::OnUpdate() {
    if (m_TimeToHide <= 0) return;
    m_TimeToHide -= Time::Delta();
    if (m_TimeToHide <= 0) Hide();
}
