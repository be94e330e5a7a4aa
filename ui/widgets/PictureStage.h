#pragma once

#include "engine/Ref.h"

class SceneObject;

// A place of its own, far below the scene, for a model and the camera that films it.
Ref<SceneObject> NewPictureStage();
