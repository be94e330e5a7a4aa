#include "engine/graphics/scene/DrawableList.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/models/Models.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Systems.h"

static std::vector<Drawable*> drawables;

void DrawableList::Add(Drawable* drawable) { drawables.push_back(drawable); }

void DrawableList::Remove(Drawable* drawable) { std::erase(drawables, drawable); }

std::vector<Drawable*> DrawableList::Find(Pass pass, LayerMask layers, const Frustum& space) {
    std::vector<Drawable*> found;
    for (Drawable* drawable : drawables) {
        if (!layers.Has(drawable->object->Layer()) || drawable->IsDestroyed()) continue;
        if (!drawable->IsShown() || !drawable->IsIn(pass)) continue;
        if (space.Meets(drawable->WorldBounds())) found.push_back(drawable);
    }
    return found;
}

void DrawableList::ReportVisibility() {
    struct Sight {
        LayerMask layers;
        Frustum space;
    };
    std::vector<Sight> sights;
    for (const Camera* camera : Camera::Enabled()) sights.push_back({camera->mask, camera->VisibleSpace()});

    std::vector<Ref<Drawable>> changed;
    for (Drawable* drawable : drawables) {
        if (drawable->IsDestroyed()) continue;
        int layer = drawable->object->Layer();
        Bounds bounds = sights.empty() ? Bounds() : drawable->WorldBounds();
        bool visible = std::any_of(sights.begin(), sights.end(), [&](const Sight& sight) {
            return drawable->shown && sight.layers.Has(layer) && sight.space.Meets(bounds);
        });
        if (visible == drawable->visible) continue;
        drawable->visible = visible;
        changed.push_back(drawable);
    }
    // The callbacks may switch off or destroy what comes after them.
    for (const Ref<Drawable>& drawable : changed) {
        if (!drawable) continue;
        std::vector<Component*> components = drawable->object->Components();
        bool visible = drawable->visible;
        for (Component* component : components) {
            if (component->IsDestroyed()) continue;
            Guard::Run(component, "a visibility hook",
                       [&] { visible ? component->OnBecameVisible() : component->OnBecameInvisible(); });
        }
    }
}

void Graphics::ReportVisibility() {
    Models::ForgetOnce();
    DrawableList::ReportVisibility();
}
