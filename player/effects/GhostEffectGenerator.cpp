#include "player/effects/GhostEffectGenerator.h"

#include "engine/graphics/models/MeshQueue.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/graphics/models/Outline.h"
#include "player/PlayerUnit.h"
#include "swordcasting/Sword.h"

REGISTER_COMPONENT(GhostEffectGenerator) {
    Field("model", &GhostEffectGenerator::model);
    Field("color", &GhostEffectGenerator::ghostColor);
    Field("alpha", &GhostEffectGenerator::alpha);
    Field("fadeDuration", &GhostEffectGenerator::fadeDuration);
    Field("distance", &GhostEffectGenerator::drawDistanceDelta);
    Field("interval", &GhostEffectGenerator::idleDrawInterval);
    Field("scale", &GhostEffectGenerator::meshScaleRate);
    Field("addPlayerSwordMesh", &GhostEffectGenerator::addPlayerSwordMesh);
    Operation("Run", &GhostEffectGenerator::Run);
    Operation("Stop", &GhostEffectGenerator::Stop);
}

static Ref<SceneObject> HeldSwordMesh(const SceneObject& object) {
    Ref<PlayerUnit> player = object.GetAbove<PlayerUnit>();
    return player && player->currentSword ? player->currentSword->BakedMeshObject() : nullptr;
}

void GhostEffectGenerator::AddPlayerSwordMesh() {
    swordMesh = HeldSwordMesh(*object);
    if (Ref<MeshRenderer> mesh = swordMesh ? swordMesh->Get<MeshRenderer>() : nullptr)
        originMeshFilters.push_back(mesh);
}

void GhostEffectGenerator::Run(bool dynamicDraw, bool staticDraw) {
    if (isRun || !model) return;
    isRun = true;
    isDynamic = dynamicDraw;
    isStatic = staticDraw;
    originMeshFilters = model->GetAllBelow<MeshRenderer>();
    // Anew: it may be another one.
    swordMesh = nullptr;
    const Ref<SceneObject> held = HeldSwordMesh(*object);
    std::erase_if(originMeshFilters,
                  [&](const Ref<MeshRenderer>& renderer) { return renderer->object == held.Get(); });
    if (addPlayerSwordMesh) AddPlayerSwordMesh();
    lastPosition = object->Position();
    idleTimer = 0;
}

void GhostEffectGenerator::Stop() { isRun = isDynamic = isStatic = false; }

void GhostEffectGenerator::OnUpdate() {
    for (Ghost& ghost : ghosts) {
        ghost.age += Time::Delta();
        ghost.material.color.a = alpha * (1 - ghost.age / fadeDuration);
    }
    while (!ghosts.empty() && Time::HasCome(ghosts.front().age, fadeDuration)) ghosts.pop_front();

    if (isDynamic) {
        moveDistanceCounter += Length(object->Position() - lastPosition);
        lastPosition = object->Position();
        if (moveDistanceCounter >= drawDistanceDelta) {
            DrawMesh(false);
            moveDistanceCounter = 0;
        }
    }
    if (isStatic) {
        idleTimer += Time::Delta();
        if (Time::HasCome(idleTimer, idleDrawInterval)) {
            DrawMesh(true);
            idleTimer -= idleDrawInterval;
        }
    }
}

void GhostEffectGenerator::DrawMesh(bool lockTransform) {
    Ghost& ghost = ghosts.emplace_back();
    ghost.isLocked = lockTransform;
    ghost.material.shading = Shading::Afterimage;
    ghost.material.color = ghostColor.WithAlpha(alpha);
    for (const Ref<MeshRenderer>& renderer : originMeshFilters) {
        const bool isSword = renderer && renderer->object == swordMesh.Get();
        if (renderer) ghost.pieces.push_back({renderer, renderer->MeshMatrix(), isSword ? 1 : meshScaleRate});
    }
}

Mat4 GhostEffectGenerator::PlaceOf(const Ghost& ghost, const Piece& piece) const {
    Mat4 place = ghost.isLocked ? piece.renderer->MeshMatrix() : piece.place;
    for (int axis = 0; axis < 3; ++axis) place[axis] *= piece.scale;
    return place;
}

Bounds GhostEffectGenerator::WorldBounds() const {
    Bounds bounds;
    for (const Ghost& ghost : ghosts) {
        for (const Piece& piece : ghost.pieces) {
            if (!piece.renderer || !piece.renderer->GetMesh()) continue;
            bounds.Include(piece.renderer->GetMesh()->LocalBounds().Transformed(PlaceOf(ghost, piece)));
        }
    }
    return bounds;
}

void GhostEffectGenerator::QueueGhosts(bool isLocked) const {
    for (const Ghost& ghost : ghosts) {
        if (ghost.isLocked != isLocked) continue;
        for (const Piece& piece : ghost.pieces) {
            if (!piece.renderer || !piece.renderer->IsRunning() || !piece.renderer->GetMesh()) continue;
            MeshQueue::Shared().Add(*piece.renderer->GetMesh(), ghost.material, PlaceOf(ghost, piece));
        }
    }
}

void GhostEffectGenerator::Draw(const DrawView& view) {
    // Those that ride along lie on the player himself, whom nothing else that is transparent may cover.
    Outline::Protect(false);
    QueueGhosts(true);
    MeshQueue::Shared().Flush(view);
    Outline::Protect(true);
    QueueGhosts(false);
}
