#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"

#include <string>
#include <vector>

class GameSaveData;

// Somebody who can talk about the player's battles.
struct CommentatorInfo {
    int id = 0;
    std::string nameKey, descKey;
    std::string unlockCode;   // empty: unlocked from the start
    std::string prefabName;
    std::string audioNameSuffix;
    bool isDefault = false;   // one for each language; the player keeps one of them

    std::string Name() const;
    std::string Desc() const;
    std::string ModelTemplate() const { return "Models/Commentators/" + prefabName; }
    std::string PictureTemplate() const { return "CommentatorImages/" + prefabName; }
};

// Who there is, who is unlocked, and who talks in the next battle. The component, among the game-wide
// services, takes the player's choice from each save that is loaded.
class CommentatorManager : public Component {
public:
    static constexpr int RANDOM_ID = -1;   // as a choice: another one for each battle

    static inline Event<> UnlockCommentatorSuccessfullyEvent, UnlockCommentatorFailedEvent;

    static int CurrentCommentatorId() { return m_CurrentCommentatorId; }
    static void SetCurrentCommentator(int id);   // RANDOM_ID draws one
    static const CommentatorInfo& CurrentCommentatorInfo();
    static const std::string& GetCurrentCommentatorAudioNameSuffix();

    static std::vector<int> GetAllCommentatorsId();                 // in the order of the table
    static const CommentatorInfo& GetCommentatorInfoById(int id);   // that of id 0 for an unknown one
    static bool CheckIsDefaultGroupCommentator(int id);

    static std::vector<int> GetAllUnlockedCommentatorsId();
    static bool CheckHasLockedCommentator();
    // Both tell the player how it went.
    static bool UnlockCommentatorByCode(const std::string& code);
    static void UnlockRamdomCommentator();

    void OnCreate() override;

private:
    void OnSaveDataLoaded(GameSaveData& save);

    static inline int m_CurrentCommentatorId = 0;
    static inline const ResetAtStop reset{UnlockCommentatorSuccessfullyEvent, UnlockCommentatorFailedEvent,
                                          m_CurrentCommentatorId};
};
