/*
 * Keeps the list of animators and advances them one after another, leaving out those that are
 * destroyed or held by a standstill.
 */
#include "engine/animation/Animators.h"

#include "engine/Standstill.h"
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
    // An index stays usable when an added animator makes the vector move its storage; an iterator
    // would not.
    for (size_t i = 0; i < count; ++i) {
        Animator* animator = animators[i];
        if (!animator->IsDestroyed() && !Standstill::Holds(animator->object)) animator->Advance(hasCameras);
    }
}

}   // namespace Animators
