#include "engine/runtime/Guard.h"

#include "engine/Component.h"
#include "engine/Log.h"

void Guard::Report(const std::string& place) {
    try {
        throw;
    } catch (const std::exception& error) {
        Log::Write(Log::Kind::Exception, place + ": " + error.what());
    } catch (...) {
        Log::Write(Log::Kind::Exception, place + ": an unknown error");
    }
}

void Guard::Report(const Component* component, const char* hook) {
    Report(component ? component->Describe() + ", " + hook : hook);
}
