/*
 * Logs the exception being handled, with a place that the second overload builds from the
 * component or object at work.
 */
#include "engine/runtime/Guard.h"

#include "engine/Component.h"
#include "engine/Log.h"

void Guard::Report(const std::string& place) {
    try {
        // Throwing it again lets the catch clauses below tell its type.
        throw;
    } catch (const std::exception& error) {
        Log::Write(Log::Kind::Exception, place + ": " + error.what());
    } catch (...) {
        Log::Write(Log::Kind::Exception, place + ": an unknown error");
    }
}

void Guard::Report(const Referable* of, const std::string& what) {
    if (auto* component = dynamic_cast<const Component*>(of))
        return Report(component->Describe() + ", " + what);
    if (auto* object = dynamic_cast<const SceneObject*>(of)) return Report(object->Path() + ", " + what);
    Report(what);
}
