#include "engine/animation/Animators.h"

#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/runtime/Systems.h"

namespace Animators {
namespace {
std::vector<Animator*> animators;
}   // namespace

void Add(Animator* animator) { animators.push_back(animator); }
void Remove(Animator* animator) { std::erase(animators, animator); }

void Update() {
    bool hasCameras = !Camera::Enabled().empty();
    size_t count = animators.size();   // key events may bring new ones
    for (size_t i = 0; i < count; ++i) {
        if (!animators[i]->IsDestroyed()) animators[i]->Advance(hasCameras);
    }
}

}   // namespace Animators
