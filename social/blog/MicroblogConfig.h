#pragma once

#include "engine/data/OrderedMap.h"

#include <string>
#include <vector>

class Sprite;

struct MicroblogCommentConfig {
    int commentId = 0;
    std::string userNameKey, commentKey;

    std::string GetUserName() const;
    std::string GetComment() const;
};

// A post of the social app.
struct MicroblogConfig {
    static constexpr int PostedByPlayer = 999;   // as its plot index

    int microblogId = 0;
    int postPlotId = 0;   // the story's index at which it appears; 0: not by itself
    int userId = 0;
    std::string postTime;   // empty: that of the post before it
    std::string contentKey, attachedPicPath;

    std::string Content() const;
    std::string PostTime() const;   // as it is shown in the current save
    std::string ToString() const;
    // What was published just before it in this save; none for the first.
    static const MicroblogConfig* GetPreviousMicroblogConfig(int id);
    Sprite Picture() const;   // its own, or the one that was taken for it in this save; may be empty
    std::vector<MicroblogCommentConfig> Comments() const;   // in the order of the table

    static const OrderedMap<int, MicroblogConfig>& microblogConfigDict();   // by id
};

// Somebody who posts, and whom the player can follow.
struct FollowingUserConfig {
    int userId = 0;
    int followPlotId = 0;   // the story's index from which the player does; 0: not by itself
    std::string nameKey, avatarName;

    std::string UserName() const;
    std::string ToString() const;

    static const OrderedMap<int, FollowingUserConfig>& followingUserConfigDict();   // by id
};
