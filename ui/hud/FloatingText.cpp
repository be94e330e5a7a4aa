#include "ui/hud/FloatingText.h"

#include "engine/Pool.h"
#include "engine/Templates.h"
#include "engine/graphics/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/drawing/Digits.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "ui/hud/FloatingTextCreater.h"
#include "ui/hud/PlayerFloatingTextContainer.h"

REGISTER_COMPONENT(FloatingText) {
    Field("container", &FloatingText::container);
    Field("label", &FloatingText::label);
    Field("digits", &FloatingText::digits);
    Field("icon", &FloatingText::icon);
    Field("iconHolder", &FloatingText::iconHolder);
}

FloatingText& FloatingText::SetTarget(Ref<SceneObject> target, bool useFollow, UpdateType phase) {
    settings.target = target;
    settings.phase = phase;
    settings.useFollow = useFollow;
    return *this;
}
FloatingText& FloatingText::Set3DPosition(const Vec3& position, UpdateType phase) {
    settings.phase = phase;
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
FloatingText& FloatingText::SetRootRectTransform(Ref<Rect> rect) {
    root = rect;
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
FloatingText& FloatingText::SetShouldInPlayerTextContainer(bool inContainer, bool isBottomRow) {
    settings.inPlayerContainer = inContainer;
    settings.isBottomRow = isBottomRow;
    return *this;
}
FloatingText& FloatingText::SetIcon(const Sprite& sprite) {
    settings.icon = sprite;
    return *this;
}
FloatingText& FloatingText::SetGameObject(Ref<SceneObject> iconTemplate) {
    settings.iconTemplate = iconTemplate;
    return *this;
}
FloatingText& FloatingText::OnComplete(std::function<void()> action) {
    settings.onComplete.push_back(std::move(action));
    return *this;
}

void FloatingText::ResetConfig() { settings = {}; }
void FloatingText::ResetAnimation() { Tween::Kill(this); }
void FloatingText::OnEnable() {
    object->SetLocalScale(1);
    ResetAnimation();
    ResetConfig();
}

void FloatingText::Show(const std::string& text) {
    content = text;
    ResetAnimation();
    Enter();
    Write();
    ShowIcon();
    peak = glm::normalize(settings.direction) * (settings.distance + settings.distanceNoise);
    start = settings.startAnchored;
    if (settings.target) start += Project(settings.target->Position());
    if (settings.animation == FloatingAnimationType::Default) {
        PopOut();
    } else {
        Pulse();
    }
    Follow();
}

void FloatingText::Enter() {
    SetRootRectTransform(Get<Rect>()->Above());
    Ref<FloatingTextCreater> creater = FloatingTextCreater::instance;
    if (!creater) return;
    Ref<PlayerFloatingTextContainer> column = creater->playerFloatingTextManager();
    if (settings.inPlayerContainer && column) {
        object->SetParent(column->object, Keep::Local);
        if (!settings.isBottomRow) object->MoveToFront();
    } else if (object->Parent() != creater->floatingTextPool->object) {
        object->SetParent(creater->floatingTextPool->object, Keep::Local);
        Get<Rect>()->SetAt("center");
    }
    SetRootRectTransform(Get<Rect>()->Above());
}

// With sprites for the digits, the text is what remains.
void FloatingText::Write() {
    std::string words = content, number;
    if (settings.textType != TextType::None && digits) {
        auto isDigit = [](char character) { return character >= '0' && character <= '9'; };
        std::erase_if(words, isDigit);
        for (char character : content) {
            if (isDigit(character)) number += character;
        }
        digits->sprites = Get<IntegerSpriteMap>()->FolderOf(settings.textType);
    }
    constexpr float PhoneScale = 1.4f;   // so that the smallest ones can be read on a phone
    constexpr float DigitHeight = 1.2f, RowHeight = 1.3f;   // of the font's size
    float size = static_cast<float>(settings.fontSize) * PhoneScale;
    if (digits) {
        digits->object->SetActive(!number.empty());
        digits->text = number;
        digits->height = size * DigitHeight;
        digits->GetRect().SetSize({digits->Width(), digits->height});
    }
    label->SetText(words);
    label->size = size;
    label->color = settings.color;
    Get<Rect>()->SetHeight(size * RowHeight);
}

void FloatingText::ShowIcon() {
    if (icon) {
        icon->object->SetActive(static_cast<bool>(settings.icon));
        icon->sprite = settings.icon;
    }
    if (!iconHolder) return;
    iconHolder->DestroyChildren();
    iconHolder->SetActive(static_cast<bool>(settings.iconTemplate));
    if (settings.iconTemplate) Instantiate(settings.iconTemplate, iconHolder);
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
        .Then([self] { self->StayAndFall(); })
        .Target(self);
}

void FloatingText::StayAndFall() {
    Ref<FloatingText> self = this;
    // On the other side, as high as it began; but in the player's column others stand below.
    Vec2 end = settings.inPlayerContainer ? peak : Vec2{peak.x * 2, 0};
    Tween::Value(0.0f, 1, settings.hideDuration,
                 [self, end](const float& part) {
                     self->label->color.a = self->settings.color.a * (1 - part);
                     self->MoveTo(self->peak + (end - self->peak) * part);
                 })
        .Ease(settings.hideEase)
        .Delay(settings.stayDuration)
        .Target(self)
        .OnComplete([self] {
            std::vector<std::function<void()>> actions;
            actions.swap(self->settings.onComplete);
            for (const auto& action : actions) action();
        });
}

void FloatingText::MoveTo(const Vec2& newOffset) {
    offset = newOffset;
    container->SetAnchoredPosition(offset);
}

void FloatingText::FollowIn(UpdateType phase) {
    if (settings.phase == phase) Follow();
}

// The column over the player places its texts itself.
void FloatingText::Follow() {
    if (settings.inPlayerContainer) {
        if (settings.isBottomRow) object->MoveToBack();
        return;
    }
    Vec2 place = start;
    if (settings.useFollow && settings.target) {
        place = Project(settings.target->Position());
    } else if (settings.use3DPosition) {
        place = Project(settings.position);
    }
    Get<Rect>()->SetAnchoredPosition(place);
}

Vec2 FloatingText::Project(const Vec3& point) const {
    return root ? root->FromScreen(FloatingTextCreater::ScreenPoint(point + settings.offset)) : Vec2(0);
}
