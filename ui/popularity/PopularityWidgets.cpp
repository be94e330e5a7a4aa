/*
 * Holds the parts of the meter that look after themselves: icons that fade in, a light coloured by
 * level, and a face with a word for the mood. The light's controller waits for level changes,
 * fades the light and hands the colour on to the outlines. The mood is asked for in each update
 * instead, and the widget acts only when the answer differs from the one shown.
 */
#include "ui/popularity/PopularityWidgets.h"

#include "arena/audience/AudienceManager.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(PopularityBuffItemUi) { Field("flash", &PopularityBuffItemUi::FlashImg); }

void PopularityBuffItemUi::Show() {
    CanvasGroup& group = CanvasGroup::Of(*object);
    // Starts a fade only from fully hidden, so it can be called again on icons that are visible or
    // still fading in.
    if (group.alpha <= 0) Tween::To(&group, &CanvasGroup::alpha, 1, 0.3f);
}

void PopularityBuffItemUi::Hide() { CanvasGroup::Of(*object).alpha = 0; }

void PopularityBuffItemUi::FlashIcon() { Tween::PunchScale(FlashImg, Vec3(0.1f), 0.1f, 0, 0.2f); }

REGISTER_COMPONENT(UiColorController) {}

REGISTER_COMPONENT(OutlineColorController) {
    Field("color", &OutlineColorController::OutLineColor);
    Field("labels", &OutlineColorController::Outlines);
}

void OutlineColorController::ChangeColor(const Color& color) {
    OutLineColor = color;
    ApplyColor();
}

void OutlineColorController::ApplyColor() {
    for (const Ref<Label>& label : Outlines) label->outlineColor = OutLineColor;
}

REGISTER_COMPONENT(PopularityUiColorController) {
    Field("colors", &PopularityUiColorController::colors);
    Field("outlines", &PopularityUiColorController::AtkUiColorController);
    Field("light", &PopularityUiColorController::LightUi);
    Field("Lv5Fx", &PopularityUiColorController::Lv5Fx);
    Field("Lv6Fx", &PopularityUiColorController::Lv6Fx);
}

void PopularityUiColorController::OnStart() {
    if (!AudienceManager::instance) return;
    AudienceManager::instance->OnPopularityLevelChangeEvent.Add(
        this, &PopularityUiColorController::OnPopLevelChange);
    // The event tells only of later changes, so the look for the present level is set here. The
    // argument doesn't matter: the handler reads the level itself.
    OnPopLevelChange(0);
}

void PopularityUiColorController::OnPopLevelChange(int) {
    // Two levels share a step. With four colours, levels 0 and 1 show nothing, 2 and 3 take the
    // first colour, 8 and 9 the last, 10 and 11 Lv5Fx, and 12 and up Lv6Fx.
    auto step = static_cast<size_t>(AudienceManager::instance->PopLevel() / 2);
    bool hasColor = step >= 1 && step <= colors.size();
    LightUi->object->SetActive(hasColor);
    // Step 0 must not get here: it is unsigned, and 0 - 1 would wrap to a huge index.
    if (hasColor) ApplyColor(colors[step - 1]);
    Lv5Fx->SetActive(step == colors.size() + 1);
    Lv6Fx->SetActive(step > colors.size() + 1);
}

void PopularityUiColorController::ApplyColor(const Color& color) {
    // The light takes half a second to change, while the outlines change at once.
    Tween::To(LightUi, &Image::color, color, 0.5f);
    AtkUiColorController->ChangeColor(color);
}

using AudienceMood = AudienceMoodUi::Mood;

REGISTER_RECORD(AudienceMood) {
    Field("from", &AudienceMood::from);
    Field("face", &AudienceMood::face);
    Field("word", &AudienceMood::word);
}

REGISTER_COMPONENT(AudienceMoodUi) {
    Field("moods", &AudienceMoodUi::moods);
    Field("bored", &AudienceMoodUi::bored);
    Field("despair", &AudienceMoodUi::despair);
    Field("boredFrom", &AudienceMoodUi::boredFrom);
    Field("face", &AudienceMoodUi::face);
    Field("word", &AudienceMoodUi::word);
}

// Despair goes before boredom, and both before excitement. The reference is to a member or an
// element of moods, which lets OnUpdate compare addresses.
const AudienceMood& AudienceMoodUi::PresentMood() const {
    const AudienceManager& audience = *AudienceManager::instance;
    if (audience.IsDespairing()) return despair;
    if (audience.SecondsUntilBored() < boredFrom) return bored;
    // Needs the moods in rising order, as the loop stops at the first one not exceeded. With from
    // at 0, 10 and 30, an excitement of 20 gives the second and exactly 10 still the first. The
    // first one's own from is not looked at, and an empty list makes at throw.
    size_t reached = 0;
    while (reached + 1 < moods.size() && audience.GetExciteCount() > moods[reached + 1].from) ++reached;
    return moods.at(reached);
}

void AudienceMoodUi::OnUpdate() {
    // shown starts as null, so the first update with an audience always fills in face and word. It
    // points into this component, so moods must not be resized while it is in use.
    if (!AudienceManager::instance || shown == &PresentMood()) return;
    shown = &PresentMood();
    face->sprite = shown->face;
    word->SetKey(shown->word);
    // Finishes a punch still under way, so that the next one doesn't start from a swollen face.
    Tween::Complete(face->object);
    Tween::PunchScale(face->object, Vec3(0.5f), 0.6f, 6);
}
