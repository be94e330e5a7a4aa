#include "engine/graphics/Drawable.h"

void Drawable::OnEnable() {}
void Drawable::OnDisable() {}
