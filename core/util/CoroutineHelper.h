#pragma once

#include "engine/Component.h"

// The one host for routines that belong to nobody: static code and plain objects start theirs here. They
// outlive scene changes, so they hold only handles.
class CoroutineHelper : public Component {
public:
    // Made on first use.
    static Ref<CoroutineHelper> Instance();

    static RoutineHandle FastStartCoroutine(Routine routine);
    static void FastStopCoroutine(RoutineHandle routine) { Routines::Stop(routine); }
    static void FastStopAllCoroutines();

private:
    static inline Ref<CoroutineHelper> instance;
};
