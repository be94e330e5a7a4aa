#pragma once

#include "engine/effects/lines/Ribbon.h"

// A band that stays behind a moving object for a moment. With a blade it is the surface that the blade has
// swept over. Each time it is switched on it starts from nothing.
class Trail : public Ribbon {
public:
    float time = 0.3f;       // scaled seconds until a piece is gone
    Vec3 blade{0};           // from the object to the tip, in its own space
    float spacing = 0.05f;   // the object has to move so far for a new piece
    bool emitting = true;    // off: no new pieces, the old ones fade

    void Clear() { pieces.clear(); }

    void AddTo(RibbonBatch& batch) const override;
    Bounds WorldBounds() const override { return bounds; }
    void OnEnable() override;
    void OnLateUpdate() override;

private:
    struct Piece {
        Vec3 position, blade;
        float age;
        bool isStart;   // not joined to the piece before
    };

    Piece Here() const;
    void AddPiece(size_t index, std::vector<RibbonBatch::Point>& band) const;

    mutable std::vector<Piece> pieces;   // the oldest first; the last one moves with the object
    bool wasEmitting = false;
    Bounds bounds;
};
