#pragma once

#include "engine/graphics/Drawable.h"
#include "engine/graphics/models/Material.h"

#include <list>

class MeshRenderer;

// Leaves tinted copies of a model behind, which fade. They are drawn without objects of their own.
class GhostEffectGenerator : public Drawable {
public:
    Ref<SceneObject> model;   // with everything that it holds when the generator is started
    Color ghostColor{0, 1, 1, 1};
    float alpha = 1;                  // of a fresh copy
    float fadeDuration = 0.6f;        // scaled seconds
    float drawDistanceDelta = 0.5f;   // a copy stays behind each time the model has moved so far
    float idleDrawInterval = 0.3f;    // scaled seconds between those that ride along
    float meshScaleRate = 1.05f;      // of all but the sword
    bool addPlayerSwordMesh = true;

    void Run(bool dynamicDraw, bool staticDraw);   // copies that stay, and those that ride along
    void Stop();                                   // what has been drawn goes on fading
    bool IsRun() const { return isRun; }
    void DrawMesh(bool lockTransform);   // one copy
    void AddPlayerSwordMesh();           // to what is copied
    int GhostCount() const { return static_cast<int>(ghosts.size()); }

    Bounds WorldBounds() const override;
    void Draw(const DrawView& view) override;
    bool IsIn(Pass pass) const override { return pass == Pass::Transparent; }
    void OnUpdate() override;

private:
    struct Piece {
        Ref<MeshRenderer> renderer;
        Mat4 place;
        float scale;
    };
    struct Ghost {
        std::vector<Piece> pieces;
        bool isLocked;   // to the model
        float age = 0;
        Material material;
    };
    Mat4 PlaceOf(const Ghost& ghost, const Piece& piece) const;
    void QueueGhosts(bool isLocked) const;

    std::list<Ghost> ghosts;   // the oldest first
    std::vector<Ref<MeshRenderer>> originMeshFilters;
    Ref<SceneObject> swordMesh;   // while it is copied
    bool isRun = false, isDynamic = false, isStatic = false;
    Vec3 lastPosition{0};
    float moveDistanceCounter = 0, idleTimer = 0;
};
