#include "bosses/PiecesController.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "engine/Random.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"

REGISTER_COMPONENT(PiecesController) {
    Field("breakSound", &PiecesController::breakAudio);
    Field("partName", &PiecesController::partName);
}
REGISTER_COMPONENT(GreenPiecesBreak) {}

void PiecesController::OnStart() {
    pieces = object->GetAllBelow<Body>(Which::All);
    object->SetActive(false);
}

void PiecesController::Explode(float) {
    constexpr float Impulse = 25;
    Sound::Post(breakAudio, object);
    auto desk = CommentaryDeskControl::Current();
    if (desk && playComment && !partName.empty()) desk->OnBossPartBreakComment(partName);
    object->SetActive(true);
    object->SetParent(nullptr);
    for (const Ref<Body>& piece : pieces) {
        if (piece) piece->AddForce(Random::InSphere() * Impulse, Push::Impulse);
    }
}
