#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/tween/Ease.h"
#include "engine/ui/sprites/Sprite.h"
#include "ui/hud/IntegerSpriteMap.h"

#include <functional>
#include <string>
#include <vector>

class Digits;
class Image;
class Label;
class Rect;

// A label that pops out over a unit, stays for a moment, falls and fades: damage, healing, what was gained.
//
//     if (auto text = FloatingTextCreater::Create()) text->SetTarget(unit->object, true).Show("+5");
class FloatingText : public Component {
public:
    using TextType = IntegerSpriteMap::TextType;
    enum class FloatingAnimationType { Default = 0, ShowWithShakeWithoutAnimation = 1 };

    // The part of a frame in which it follows its target: after the kind of movement that the target has.
    enum class UpdateType { Normal = 0, Late = 1, Fixed = 2 };

    static constexpr Color playerDamagedColor{0.549f, 0.333f, 1, 1};
    static constexpr Color normalDamageColor = White;
    static constexpr Color hasSuperArmorColor{0.592f, 0.592f, 0.647f, 1};
    static constexpr Color criticalDamageColor{0.969f, 0.114f, 0.396f, 1};
    static constexpr Color healingColor{0.239f, 1, 0.843f, 1};

    Ref<Rect> container;   // moves and grows within the label's own place
    Ref<Label> label;
    Ref<Digits> digits;
    Ref<Image> icon;
    Ref<SceneObject> iconHolder;   // for an icon that is more than a sprite

    FloatingText& SetTarget(Ref<SceneObject> target, bool useFollow, UpdateType phase = UpdateType::Normal);
    FloatingText& Set3DPosition(const Vec3& position, UpdateType phase = UpdateType::Normal);
    FloatingText& Set3DOffset(const Vec3& offset);   // added to either
    FloatingText& SetStartAnchoredPosition(const Vec2& position);
    // Into which points of the screen are converted; Show sets it to that of the parent.
    FloatingText& SetRootRectTransform(Ref<Rect> rect);
    FloatingText& SetDirection(const Vec2& direction);
    FloatingText& SetDistance(float distance);
    FloatingText& SetDistanceNoise(float noise);
    FloatingText& SetFontSize(int size);
    FloatingText& SetColor(const Color& color);
    FloatingText& SetIntegerTextType(TextType type);
    FloatingText& SetAnimationType(FloatingAnimationType type);
    FloatingText& SetShowHideDuration(float show, float hide);
    FloatingText& SetStayDuration(float seconds);
    FloatingText& SetShowHideEaseType(Ease show, Ease hide);
    // In the column of texts over the player, as its lowest row or above the others.
    FloatingText& SetShouldInPlayerTextContainer(bool inContainer, bool isBottomRow);
    FloatingText& SetIcon(const Sprite& sprite);
    FloatingText& SetGameObject(Ref<SceneObject> iconTemplate);
    FloatingText& OnComplete(std::function<void()> action);
    void Show(const std::string& content);
    void ResetAnimation();   // it no longer moves or fades, and so stays until it is shown again
    void ResetConfig();

    const std::string& Content() const { return content; }
    const Color& TextColor() const { return settings.color; }
    int FontSize() const { return settings.fontSize; }

    void OnEnable() override;
    void OnStep() override { FollowIn(UpdateType::Fixed); }
    void OnUpdate() override { FollowIn(UpdateType::Normal); }
    void OnLateUpdate() override { FollowIn(UpdateType::Late); }

private:
    struct Settings {
        Ref<SceneObject> target;
        bool useFollow = false, use3DPosition = false;
        UpdateType phase = UpdateType::Normal;
        Vec3 position{0}, offset{0};
        Vec2 startAnchored{0}, direction{0, 1};
        float distance = 200, distanceNoise = 0;
        FloatingAnimationType animation = FloatingAnimationType::Default;
        int fontSize = 50;
        TextType textType = TextType::None;
        Color color = White;
        bool inPlayerContainer = false, isBottomRow = false;
        Sprite icon;
        Ref<SceneObject> iconTemplate;
        float showDuration = 0.4f, hideDuration = 0.3f, stayDuration = 0;
        Ease showEase = Ease::OutBack, hideEase = Ease::Linear;
        std::vector<std::function<void()>> onComplete;
    };
    void FollowIn(UpdateType phase);
    void Follow();
    void Enter();
    void Write();
    void ShowIcon();
    void PopOut();
    void Pulse();
    void StayAndFall();
    void MoveTo(const Vec2& newOffset);
    Vec2 Project(const Vec3& point) const;

    Settings settings;
    Ref<Rect> root;
    std::string content;
    Vec2 start{0};
    Vec2 offset{0}, peak{0};   // from where it starts
};
