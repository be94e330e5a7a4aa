#pragma once

#include "engine/Templates.h"
#include "engine/ui/sprites/Sprite.h"

#include <string>

// Where the pictures and templates of skills lie.
namespace SkillConfig {

inline constexpr const char* SkillIconPath = "SkillIcons/";
inline constexpr const char* SkillRefObjPath = "SkillRefPrefab/";

inline Sprite GetSkillIcon(const std::string& iconPath) { return Sprite(SkillIconPath + iconPath); }
inline Ref<SceneObject> GetRefObj(const std::string& objName) {
    return Templates::Find(SkillRefObjPath + objName);
}

}   // namespace SkillConfig
