#pragma once

#include "engine/Component.h"

#include <string>

class Body;

// Pieces that break off a boss: hidden below it until they fly apart.
class PiecesController : public Component {
public:
    std::string breakAudio;
    std::string partName;   // for the commentators
    bool playComment = true;

    void SetPlayComment(bool use) { playComment = use; }
    virtual void Explode(float destroyDelay);   // the delay is for other kinds of pieces

    void OnStart() override;

private:
    std::vector<Ref<Body>> pieces;
};

// Its pieces turn into poison where they land: see TurnToPoison.
class GreenPiecesBreak : public PiecesController {};
