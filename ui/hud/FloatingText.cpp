#include "ui/hud/FloatingText.h"

#include "engine/graphics/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/drawing/Digits.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(FloatingText) {
    Field("container", &FloatingText::container);
    Field("label", &FloatingText::label);
    Field("digits", &FloatingText::digits);
}

FloatingText& FloatingText::SetTarget(Ref<SceneObject> target, bool useFollow) {
    settings.target = target;
    settings.useFollow = useFollow;
    return *this;
}
FloatingText& FloatingText::Set3DPosition(const Vec3& position) {
    settings.position = position;
    settings.use3DPosition = true;
    return *this;
}
FloatingText& FloatingText::Set3DOffset(const Vec3& value) {
    settings.offset = value;
    return *this;
}
FloatingText& FloatingText::SetStartAnchoredPosition(const Vec2& position) {
    settings.startAnchored = position;
    return *this;
}
FloatingText& FloatingText::SetDirection(const Vec2& direction) {
    settings.direction = direction;
    return *this;
}
FloatingText& FloatingText::SetDistance(float distance) {
    settings.distance = distance;
    return *this;
}
FloatingText& FloatingText::SetDistanceNoise(float noise) {
    settings.distanceNoise = noise;
    return *this;
}
FloatingText& FloatingText::SetFontSize(int size) {
    settings.fontSize = size;
    return *this;
}
FloatingText& FloatingText::SetColor(const Color& color) {
    settings.color = color;
    return *this;
}
FloatingText& FloatingText::SetIntegerTextType(TextType type) {
    settings.textType = type;
    return *this;
}
FloatingText& FloatingText::SetAnimationType(FloatingAnimationType type) {
    settings.animation = type;
    return *this;
}
FloatingText& FloatingText::SetShowHideDuration(float show, float hide) {
    settings.showDuration = show;
    settings.hideDuration = hide;
    return *this;
}
FloatingText& FloatingText::SetStayDuration(float seconds) {
    settings.stayDuration = seconds;
    return *this;
}
FloatingText& FloatingText::SetShowHideEaseType(Ease show, Ease hide) {
    settings.showEase = show;
    settings.hideEase = hide;
    return *this;
}
FloatingText& FloatingText::OnComplete(std::function<void()> action) {
    settings.onComplete.push_back(std::move(action));
    return *this;
}

void FloatingText::ResetConfig() { settings = {}; }
void FloatingText::OnEnable() { ResetConfig(); }

void FloatingText::Show(const std::string& text) {
    content = text;
    Write();
    peak = glm::normalize(settings.direction) * (settings.distance + settings.distanceNoise);
    start = settings.startAnchored;
    if (settings.target) start += Project(settings.target->Position());
    if (settings.animation == FloatingAnimationType::Default) {
        PopOut();
    } else {
        Pulse();
    }
    OnUpdate();
}

// The numbers are sprites, whatever else there is stands before them.
void FloatingText::Write() {
    constexpr float DigitHeight = 1.2f;   // of the font's size
    static constexpr const char* sprites[] = {"digits/normal", "digits/dodged", "digits/player",
                                              "digits/critical", "digits/healing"};
    bool hasDigits = settings.textType != TextType::None;
    std::string numbers, others;
    for (char sign : content) (hasDigits && sign >= '0' && sign <= '9' ? numbers : others) += sign;
    label->SetText(others);
    label->size = static_cast<float>(settings.fontSize);
    label->color = settings.color;
    digits->object->SetActive(hasDigits);
    float textWidth = label->TextWidth(), digitWidth = 0;
    if (hasDigits) {
        digits->sprites = sprites[static_cast<int>(settings.textType)];
        digits->text = numbers;
        digits->height = label->size * DigitHeight;
        digitWidth = digits->Width();
    }
    label->Get<Rect>()->SetAnchoredPosition({-digitWidth / 2, 0});
    digits->Get<Rect>()->SetAnchoredPosition({textWidth / 2, 0});
}

// Scaled time: the texts slow down with the fight.
void FloatingText::PopOut() {
    MoveTo(Vec2(0));
    Ref<FloatingText> self = this;
    Tween::Value(Vec2(0), peak, settings.showDuration, [self](const Vec2& way) { self->MoveTo(way); })
        .Ease(settings.showEase)
        .Target(self)
        .OnComplete([self] { self->StayAndFall(); });
    container->object->SetLocalScale(0.5f);
    Tween::ScaleTo(container->object, 1, settings.showDuration).Ease(settings.showEase);
}

void FloatingText::Pulse() {
    constexpr float Beat = 0.1f;
    MoveTo(peak);
    Ref<FloatingText> self = this;
    container->object->SetLocalScale(1);
    Tween::Sequence()
        .Then(Tween::ScaleTo(container->object, 1.5f, Beat))
        .Then(Tween::ScaleTo(container->object, 1, Beat))
        .Then([self] { self->StayAndFall(); });
}

void FloatingText::StayAndFall() {
    Ref<FloatingText> self = this;
    Vec2 end{peak.x * 2, 0};   // on the other side, as high as it began
    Tween::Value(0.0f, 1, settings.hideDuration, [self, end](const float& part) {
        self->label->color.a = self->settings.color.a * (1 - part);
        self->MoveTo(self->peak + (end - self->peak) * part);
    }).Ease(settings.hideEase).Delay(settings.stayDuration).Target(self).OnComplete([self] {
        std::vector<std::function<void()>> actions;
        actions.swap(self->settings.onComplete);
        for (const auto& action : actions) action();
    });
}

void FloatingText::MoveTo(const Vec2& newOffset) {
    offset = newOffset;
    container->SetAnchoredPosition(offset);
}

void FloatingText::OnUpdate() {
    Vec2 place = start;
    if (settings.useFollow && settings.target) {
        place = Project(settings.target->Position());
    } else if (settings.use3DPosition) {
        place = Project(settings.position);
    }
    Get<Rect>()->SetAnchoredPosition(place);
}

Vec2 FloatingText::Project(const Vec3& point) const {
    constexpr Vec2 OffScreen{-1000, -1000};
    Ref<Camera> camera = Camera::Main();
    Rect* above = Get<Rect>()->Above();
    if (!above) return Vec2(0);
    return above->FromScreen(camera ? Vec2(camera->ToScreen(point + settings.offset)) : OffScreen);
}
