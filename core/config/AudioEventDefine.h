#pragma once

#include "engine/Component.h"

// The sounds of the UI, to be posted on the common object.
namespace AudioEventDefine {

inline constexpr const char* POINTER_ENTER = "Play_UI_Mouseover";
inline constexpr const char* BUTTON_CLICK = "Play_UI_ClickButton";
inline constexpr const char* ERROR = "Play_UI_Error";
inline constexpr const char* SWITCH_TAB = "Play_UI_Switch";
inline constexpr const char* NEW_SKIN = "Play_UI_NewSkin";
inline constexpr const char* PAUSE = "Pause";
inline constexpr const char* RESUME = "Resume";

// An empty object named "CommonAudioObject", made when it is needed.
Ref<SceneObject> CommonObject();

}   // namespace AudioEventDefine
