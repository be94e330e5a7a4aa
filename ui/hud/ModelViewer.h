#pragma once

#include "engine/Component.h"

class Camera;
class PickableProp;

// Films one model, far from the scene. A RawImage with its camera shows it.
class ModelViewer : public Component {
public:
    static Ref<ModelViewer> Instance();   // made on first use in each scene

    Ref<SceneObject> modelRoot;
    Ref<Camera> viewCamera;

    // Takes the model over, in place of the one before. Nothing happens without one.
    void SetTargetModel(Ref<SceneObject> model, bool useRotate);
    void SetTargetProp(Ref<PickableProp> prop, bool useRotate);   // a copy of its model
    void Hide() { object->SetActive(false); }

    void OnCreate() override;

private:
    static inline Ref<ModelViewer> instance;
    Ref<SceneObject> m_ModelTrans;
};
