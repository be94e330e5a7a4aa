#include "bosses/tasks/CheckIsLeftSide.h"

REGISTER_RECORD(CheckIsLeftSide) { Field("target", &CheckIsLeftSide::target); }

TreeStatus CheckIsLeftSide::OnUpdate() {
    if (!target) return Failure;
    return Cross(object->Forward(), target->Position() - object->Position()).y < 0 ? Success : Failure;
}
