/*
 * Keeps a component in the list of drawables while it is enabled.
 */
#include "engine/graphics/Drawable.h"

#include "engine/graphics/scene/DrawableList.h"

void Drawable::OnEnable() { DrawableList::Add(this); }

void Drawable::OnDisable() {
    DrawableList::Remove(this);
    visible = false;
}
