/*
 * Switches cameras in turn, with a repeating call moving on to the next.
 */
#include "yard/galleries/CameraTour.h"

#include "engine/cameras/CandidateCamera.h"

REGISTER_COMPONENT(CameraTour) {
    Field("cameras", &CameraTour::cameras);
    Field("stay", &CameraTour::stay);
    Operation("Next", &CameraTour::Next);
}

void CameraTour::OnStart() {
    Next();
    CallLater("Next", stay, stay);
}

void CameraTour::Next() {
    // With no cameras the modulo below would divide by zero.
    if (cameras.empty()) return;
    for (auto& camera : cameras) camera->SetEnabled(false);
    cameras[at++ % cameras.size()]->SetEnabled(true);
}
