/*
 * Keeps the drawables that are switched on, picks those that a camera's pass needs, and tells
 * components when their drawable comes into sight or leaves it. Visibility is followed only for
 * drawables that somebody has asked about with IsVisible or whose object has a visibility hook.
 * The result is stored in the drawable, and ReportVisibility brings it up to date.
 */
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

namespace {

// What the cameras see now.
class Sight {
public:
    Sight() {
        for (const Camera* camera : Camera::Enabled())
            views.push_back({camera->mask, camera->VisibleSpace()});
    }
    bool Has(const Drawable& drawable) const {
        if (views.empty() || !drawable.IsShown()) return false;
        const Bounds bounds = drawable.WorldBounds();
        return std::ranges::any_of(views, [&](const View& view) {
            return view.layers.Has(drawable.object->Layer()) && view.space.Meets(bounds);
        });
    }

private:
    struct View {
        LayerMask layers;
        Frustum space;
    };
    std::vector<View> views;
};

bool HasVisibilityHook(const SceneObject& object) {
    return std::ranges::any_of(object.Components(), [](Component* component) {
        return component->GetType().Hooks() & Type::Visibility;
    });
}

}   // namespace

bool Drawable::IsVisible() {
    // The first question is answered at once from the present cameras, and marks the drawable so
    // that ReportVisibility follows it from then on. With a hook it is followed already. Later
    // questions return the stored value, which is as old as the last report.
    if (!std::exchange(isAskedFor, true) && !HasVisibilityHook(*object)) {
        visible = IsEnabled() && object->IsActiveInHierarchy() && Sight().Has(*this);
    }
    return visible;
}

void DrawableList::ReportVisibility() {
    const Sight sight;
    // Gathered first and told later: a hook may switch drawables on or off, which changes the list
    // and would break a loop over it.
    std::vector<Ref<Drawable>> changed;
    for (Drawable* drawable : drawables) {
        if (drawable->IsDestroyed() || !(drawable->isAskedFor || HasVisibilityHook(*drawable->object)))
            continue;
        const bool visible = sight.Has(*drawable);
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
    // DrawScene queues these meshes anew for each camera, so they may be forgotten only after the
    // last camera of the frame.
    Models::ForgetOnce();
    DrawableList::ReportVisibility();
}
