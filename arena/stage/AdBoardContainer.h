#pragma once

#include "engine/Component.h"

// A kind of ad board: templates whose first child holds the pieces that it breaks into.
struct AdBoard {
    Ref<SceneObject> normalPrefab, damagedPrefab;
};

// Which two slots get the same board.
enum class RelativeBoardSetMethod { Adjacent, OppositeSide };

// In the scene of a boss: the boards that it wants.
class AdBoardConfig : public Component {
public:
    static constexpr int AnyType = -2;

    std::string configString = "7,-2,7,-2,7,-2,7,-2";   // a type for each pair of slots
};

// The ring of ad boards. Its children are the slots; a slot that was broken once counts as broken for good.
class AdBoardContainer : public Component {
public:
    static inline Ref<AdBoardContainer> instance;   // of the present battle

    std::vector<AdBoard> adboards;
    AdBoard J3WinAdBoard;
    std::vector<Ref<SceneObject>> adboardTransforms;   // the slots, round the ring; they face its middle

    void InitAdBoards();   // at the end of the frame
    void SetAdBoard(int adboardIndex, int typeIndex, bool isDamaged);
    void SetAllAdBoardToJ3Win();

    Ref<SceneObject> GetRandomAdBoard() const;   // broken or not
    // One that is whole, and the one opposite if that is whole too. Empty when all are broken.
    std::vector<Ref<SceneObject>> GetRandomPairOfAdBoard() const;
    int GetAdBoardIndex(Ref<SceneObject> adBoard) const;   // -1: no slot

    void BreakAdboard(int index);
    void BreakAdboard(Ref<SceneObject> adBoard) { BreakAdboard(GetAdBoardIndex(adBoard)); }
    void RandomBreakHalfAdboards();   // all the rest when some are broken already

    void OnCreate() override;
    void OnStart() override { InitAdBoards(); }

private:
    int SlotCount() const { return static_cast<int>(adboardTransforms.size()); }
    bool IsWhole(Ref<SceneObject> slot) const;
    std::vector<int> TypesOfPairs(int pairs) const;
    void Fill();

    std::vector<Ref<SceneObject>> m_AvailableAdboardTransforms;
};
