#pragma once

#include "engine/Component.h"
#include "engine/tween/Tween.h"

class ColorChangeableObject;
class MeshRenderer;

// The coloured lights of the arena, which show how excited the audience is. Those of the ad boards are glowing
// strips: sixteen real lamps would make every pixel dearer and crowd out the spotlights.
class EmissiveControl : public Component {
public:
    std::vector<Ref<ColorChangeableObject>> emissiveMaterials;
    Ref<SceneObject> areaLightRoot;   // with a strip for each ad board below it, in their order
    bool shouldChangeColorByExcite = true;
    Color StartColor, EndColor;   // at no excitement, and from 100 on

    void ChangeGroupColor(const Color& color);
    Color LastColor() const { return m_LastColor; }
    void TurnOnOrOffAdBoardLight(int index, bool on);
    void StartChangeGroupEmissionIntensity();   // the strips flash until they are stopped
    void StopChangeGroupEmissionIntensity();

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void ShowExcitement(float part);
    void SetGlow(float glow);

    std::vector<Ref<MeshRenderer>> m_AdBoardLights;
    float usualGlow = 0;
    Color m_LastColor;
    float m_ChangedPercent = -1;
    Tween flash;
};
