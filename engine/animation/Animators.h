#pragma once

class Animator;

// All animators that have come alive, in that order.
namespace Animators {

void Add(Animator* animator);
void Remove(Animator* animator);

}   // namespace Animators
