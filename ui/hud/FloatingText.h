#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/tween/Ease.h"

#include <functional>
#include <string>
#include <vector>

class Digits;
class Label;
class Rect;

// A label that pops out over a unit, stays for a moment, falls and fades: damage, healing, what was gained.
//
//     if (auto text = FloatingTextCreater::Create()) text->SetTarget(unit->object, true).Show("+5");
class FloatingText : public Component {
public:
    // How numbers are drawn.
    enum class TextType { None = -1, Normal = 0, Dodged = 1, PlayerDamaged = 2, Critical = 3, Healing = 4 };
    enum class FloatingAnimationType { Default = 0, ShowWithShakeWithoutAnimation = 1 };

    static constexpr Color playerDamagedColor{0.549f, 0.333f, 1, 1};
    static constexpr Color normalDamageColor = White;
    static constexpr Color hasSuperArmorColor{0.592f, 0.592f, 0.647f, 1};
    static constexpr Color criticalDamageColor{0.969f, 0.114f, 0.396f, 1};
    static constexpr Color healingColor{0.239f, 1, 0.843f, 1};

    Ref<Rect> container;   // moves and grows within the label's own place
    Ref<Label> label;
    Ref<Digits> digits;    // in place of those in the label, unless the type is None

    FloatingText& SetTarget(Ref<SceneObject> target, bool useFollow);
    FloatingText& Set3DPosition(const Vec3& position);
    FloatingText& Set3DOffset(const Vec3& offset);   // added to either
    FloatingText& SetStartAnchoredPosition(const Vec2& position);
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
    FloatingText& OnComplete(std::function<void()> action);
    void Show(const std::string& content);
    void ResetConfig();

    const std::string& Content() const { return content; }
    const Color& TextColor() const { return settings.color; }
    int FontSize() const { return settings.fontSize; }

    void OnEnable() override;
    void OnUpdate() override;

private:
    struct Settings {
        Ref<SceneObject> target;
        bool useFollow = false, use3DPosition = false;
        Vec3 position{0}, offset{0};
        Vec2 startAnchored{0}, direction{0, 1};
        float distance = 200, distanceNoise = 0;
        FloatingAnimationType animation = FloatingAnimationType::Default;
        int fontSize = 50;
        TextType textType = TextType::None;
        Color color = White;
        float showDuration = 0.4f, hideDuration = 0.3f, stayDuration = 0;
        Ease showEase = Ease::OutBack, hideEase = Ease::Linear;
        std::vector<std::function<void()>> onComplete;
    };
    void Write();
    void PopOut();
    void Pulse();
    void StayAndFall();
    void MoveTo(const Vec2& newOffset);
    Vec2 Project(const Vec3& point) const;

    Settings settings;
    std::string content;
    Vec2 start{0};
    Vec2 offset{0}, peak{0};   // from where it starts
};
