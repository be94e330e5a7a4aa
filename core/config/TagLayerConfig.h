/*
 * Keeps the names of tags and layers in one place, and declares functions that test or set an
 * object's layer by such a name. Objects carry a layer as a number, which callers needn't know.
 */
#pragma once

#include "engine/Ref.h"

#include <string>

class SceneObject;

// The tags and layers that code asks for by name.
namespace TagLayerConfig {

inline const std::string DefaultTag = "Untagged";
inline const std::string ObstacleTag = "Wall";
inline const std::string GroundTag = "Ground";
inline const std::string PlayerTag = "Player";
inline const std::string EnemyTag = "Enemy";

inline const std::string IgnoreRayCastLayer = "Ignore Raycast";
inline const std::string UnitLayer = "Unit";
inline const std::string GhostUnitLayer = "GhostUnit";
// The same text as GroundTag, but meant as a layer, for IsLayer and SetTargetLayer.
inline const std::string GroundLayer = "Ground";
inline const std::string AirWallLayer = "AirWall";
inline const std::string DailyChallengeModelLayer = "DailyChallengeModel";

bool IsLayer(Ref<SceneObject> object, const std::string& layerName);
void SetTargetLayer(Ref<SceneObject> object, const std::string& layerName);   // not its children's
int GetLayerByLayerName(const std::string& layerName);

}   // namespace TagLayerConfig
