#include "social/blog/MicroblogItems.h"

#include "engine/data/Format.h"
#include "engine/ui/UI.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "social/blog/MicroblogConfig.h"
#include "social/blog/MicroblogSystem.h"

REGISTER_COMPONENT(FollowingUserItem) {
    Field("icon", &FollowingUserItem::iconImage);
    Field("name", &FollowingUserItem::userNameLabel);
    Field("lightBackground", &FollowingUserItem::lightBackground);
}

REGISTER_COMPONENT(MicroblogItem) {
    Field("author", &MicroblogItem::author);
    Field("time", &MicroblogItem::postTimeLabel);
    Field("content", &MicroblogItem::contentLabel);
    Field("picture", &MicroblogItem::contentImage);
}

REGISTER_COMPONENT(CommentItem) { Field("text", &CommentItem::text); }

void FollowingUserItem::SetUserConfig(const FollowingUserConfig* user) {
    if (lightBackground) lightBackground->SetActive(object->SiblingIndex() % 2 == 0);
    iconImage->SetEnabled(user != nullptr);
    if (!user) return;
    iconImage->sprite = MicroblogSystem::GetAvatar(user->avatarName);
    userNameLabel->SetText(user->UserName());
}

void MicroblogItem::Show(const MicroblogConfig& post) {
    microblogId = post.microblogId;
    author->SetUserConfig(MicroblogSystem::GetFollowingUserConfigByUserId(post.userId));
    postTimeLabel->SetText(post.PostTime());
    contentLabel->SetText(post.Content());
    contentImage->sprite = post.Picture();
    contentImage->object->SetActive(bool(contentImage->sprite));
}

void CommentItem::Show(const MicroblogCommentConfig& comment) {
    commentId = comment.commentId;
    text->SetText(Format(UI::TextOf("Microblog.Comment"), comment.GetUserName(), comment.GetComment()));
}
