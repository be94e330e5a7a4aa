#pragma once

#include "engine/Ref.h"

#include <vector>

class Skin;

// All suits in all their colours, made once a run from the template "SkinConfig". They are never active: parts
// are copied out of them.
namespace SkinConfig {

std::vector<Ref<Skin>> Skins();
Ref<Skin> GetSkinByID(int prefix);   // suit and colour: 4011. Absent when there is none
inline Ref<Skin> GetSkinOfPart(int partId) { return GetSkinByID(partId / 10); }

}   // namespace SkinConfig
