#include "arena/stage/EmissiveControl.h"

#include "arena/audience/AudienceManager.h"
#include "arena/stage/ColorChangeableObject.h"
#include "engine/graphics/models/MeshRenderer.h"

REGISTER_COMPONENT(EmissiveControl) {
    Field("receivers", &EmissiveControl::emissiveMaterials);
    Field("adBoardLights", &EmissiveControl::areaLightRoot);
    Field("shouldChangeColorByExcite", &EmissiveControl::shouldChangeColorByExcite);
    Field("StartColor", &EmissiveControl::StartColor);
    Field("EndColor", &EmissiveControl::EndColor);
}

void EmissiveControl::OnCreate() {
    if (areaLightRoot) m_AdBoardLights = areaLightRoot->GetAllBelow<MeshRenderer>();
    if (!m_AdBoardLights.empty()) usualGlow = m_AdBoardLights.front()->OwnMaterial().glow;
}

void EmissiveControl::OnStart() {
    if (shouldChangeColorByExcite) ShowExcitement(0);
}

void EmissiveControl::OnUpdate() {
    if (!shouldChangeColorByExcite || !AudienceManager::instance) return;
    float part = Clamp01(AudienceManager::instance->GetExciteCount() / 100);
    if (part != m_ChangedPercent) ShowExcitement(part);
}

// The hue goes the straight way, never round the end of its scale.
void EmissiveControl::ShowExcitement(float part) {
    Vec3 start, end;
    StartColor.ToHsv(start.x, start.y, start.z);
    EndColor.ToHsv(end.x, end.y, end.z);
    Vec3 now = Lerp(start, end, part);
    m_ChangedPercent = part;
    ChangeGroupColor(Color::FromHsv(now.x, now.y, now.z));
}

void EmissiveControl::ChangeGroupColor(const Color& color) {
    m_LastColor = color;
    for (const Ref<ColorChangeableObject>& receiver : emissiveMaterials) receiver->ChangeColor(color);
    for (const Ref<MeshRenderer>& strip : m_AdBoardLights) strip->SetColor(color);
}

void EmissiveControl::TurnOnOrOffAdBoardLight(int index, bool on) {
    m_AdBoardLights.at(static_cast<size_t>(index))->SetEnabled(on);
}

void EmissiveControl::StartChangeGroupEmissionIntensity() {
    constexpr float Dim = 0.5f, Bright = 2.5f;
    flash.Kill();
    flash = Tween::Value(Dim, Bright, 0.25f, [this](float glow) { SetGlow(glow); })
                .Loops(Endless, Loop::ToAndFro)
                .Target(this);
}

void EmissiveControl::StopChangeGroupEmissionIntensity() {
    flash.Kill();
    SetGlow(usualGlow);
}

void EmissiveControl::SetGlow(float glow) {
    for (const Ref<MeshRenderer>& strip : m_AdBoardLights) strip->OwnMaterial().glow = glow;
}
