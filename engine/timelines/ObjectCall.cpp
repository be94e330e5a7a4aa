/*
 * Runs a call that was read from data, and does nothing without an object.
 */
#include "engine/timelines/ObjectCall.h"

#include "engine/runtime/Guard.h"

REGISTER_RECORD(ObjectCall) {
    Field("object", &ObjectCall::object);
    Field("operation", &ObjectCall::operation);
    Field("arguments", &ObjectCall::arguments);
}

void ObjectCall::Run() const {
    if (!object) return;
    // Answered here without asking the components; with no argument it switches on.
    if (operation == "SetActive") return object->SetActive(arguments.empty() || arguments[0].AsBool());
    Guard::Run(operation.c_str(), [&] { object->Call(operation, arguments); });
}
