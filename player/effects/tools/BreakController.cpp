#include "player/effects/tools/BreakController.h"

#include "engine/Random.h"
#include "engine/input/Keys.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"

REGISTER_COMPONENT(BreakController) {
    Field("center", &BreakController::ExplodePoint);
    Field("flightTime", &BreakController::LastTime);
    Field("sinkTime", &BreakController::SinkTime);
    Operation("Explode", &BreakController::Explode);
    Operation("Reassemble", &BreakController::Reassemble);
}

void BreakController::OnCreate() {
    for (const Ref<Body>& body : object->GetAllBelow<Body>()) {
        pieces.push_back({body, body->Position(), body->object->Euler()});
    }
}

void BreakController::OnUpdate() {
    if (Input::WentDown(Input::Key::A)) Explode();
    if (Input::WentDown(Input::Key::D)) Reassemble();
}

void BreakController::SetLoose(bool isLoose) {
    for (const Piece& piece : pieces) {
        piece.body->isKinematic = !isLoose;
        piece.body->Get<Collider>()->SetTrigger(!isLoose);
    }
}

void BreakController::Explode() {
    StopAllRoutines();
    SetLoose(true);
    for (const Piece& piece : pieces) {
        Vec3 axis = Random::OnSphere();
        piece.body->AddTorque(axis * static_cast<float>(Random::Range(200, 500)));
        piece.body->AddExplosion(static_cast<float>(Random::Range(500, 800)), ExplodePoint->Position(), 1);
    }
    StartRoutine(Sink());
}

Routine BreakController::Sink() {
    constexpr float Speed = 0.5f;
    co_await Seconds(LastTime);
    SetLoose(false);
    for (float sunk = 0; sunk <= SinkTime; sunk += Time::Delta()) {
        object->SetPosition(Position() - Up * Speed * Time::Delta());
        co_await NextFrame();
    }
}

void BreakController::Reassemble() {
    StopAllRoutines();
    SetLoose(false);
    for (const Piece& piece : pieces) {
        Tween::MoveTo(piece.body->object, piece.position, 0.3f);
        Tween::RotateTo(piece.body->object, piece.angles, 0.3f);
    }
}
