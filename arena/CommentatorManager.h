#pragma once

#include <string>
#include <vector>

// Somebody who can talk about the player's battles.
struct CommentatorInfo {
    int id = 0;
    std::string name, desc;   // keys of texts
    std::string unlockCode;   // empty: unlocked from the start
    std::string prefabName;
    std::string audioNameSuffix;
    bool isDefault = false;
};

class CommentatorManager {
public:
    static std::vector<int> GetAllCommentatorsId();                 // in the order of the table
    static const CommentatorInfo& GetCommentatorInfoById(int id);   // that of id 0 for an unknown one
};
