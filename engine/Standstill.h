#pragma once

#include "engine/Ref.h"

#include <vector>

class SceneObject;

// Objects whose time stands still while it goes on for everybody else.
//
// Of such an object, and of all below it, nothing goes on by itself: none of the frame's hooks, no routine, scaled timer,
// tween, animator, agent or tree; all of them go on later as if nothing had been. Its bodies hang where they are, and its
// triggers notice who has come and gone only afterwards. What is called still works: it can be struck, and die.
namespace Standstill {

// In place of those that stood still before.
void Set(const std::vector<Ref<SceneObject>>& objects);

inline bool isAnywhere = false;
bool IsAmong(const SceneObject* object);
inline bool Holds(const SceneObject* object) { return isAnywhere && IsAmong(object); }

void Forget(const SceneObject* object);   // which is about to be freed

}   // namespace Standstill
