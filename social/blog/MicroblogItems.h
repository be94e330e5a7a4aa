// The entries of the feed and of the list beside it.
#pragma once

#include "engine/Component.h"

class Image;
class Label;
struct FollowingUserConfig;
struct MicroblogCommentConfig;
struct MicroblogConfig;

// A user's face and name: a row of those followed, or the head of a post.
class FollowingUserItem : public Component {
public:
    Ref<Image> iconImage;
    Ref<Label> userNameLabel;
    Ref<SceneObject> lightBackground;   // of every second row; may be missing

    void SetUserConfig(const FollowingUserConfig* user);   // none leaves it empty
};

class MicroblogItem : public Component {
public:
    Ref<FollowingUserItem> author;
    Ref<Label> postTimeLabel, contentLabel;
    Ref<Image> contentImage;

    int MicroblogId() const { return microblogId; }
    void Show(const MicroblogConfig& post);

private:
    int microblogId = 0;
};

class CommentItem : public Component {
public:
    Ref<Label> text;

    int CommentId() const { return commentId; }
    void Show(const MicroblogCommentConfig& comment);

private:
    int commentId = 0;
};
