#include "engine/graphics/Drawable.h"

#include "engine/graphics/DrawableList.h"

void Drawable::OnEnable() { DrawableList::Add(this); }

void Drawable::OnDisable() {
    DrawableList::Remove(this);
    visible = false;
}
