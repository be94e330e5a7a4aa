#include "social/blog/MicroblogConfig.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Files.h"
#include "engine/services/Service.h"
#include "engine/ui/sprites/Sprite.h"

#include <algorithm>

namespace {

// Read once a run. A mistake is thrown at whoever asks first; the rows before it count.
template <class Entry>
struct BlogTable {
    OrderedMap<int, Entry> byId;
    bool isRead = false;

    template <class ReadRow>
    const OrderedMap<int, Entry>& Rows(const char* path, ReadRow readRow) {
        if (std::exchange(isRead, true)) return byId;
        CsvStreamReader table = CsvStreamReader::FromAsset(path);
        for (int row = 2; row <= table.RowCount(); ++row) readRow(byId, table, row);
        return byId;
    }
};

std::string TextOrKey(const std::string& key) {
    std::string text = L10NManager::GetCurrentL10NContentByKey(key);
    return text.empty() ? key : text;
}

}   // namespace

std::string MicroblogCommentConfig::GetUserName() const { return TextOrKey(userNameKey); }
std::string MicroblogCommentConfig::GetComment() const { return TextOrKey(commentKey); }
std::string MicroblogConfig::Content() const { return TextOrKey(contentKey); }
std::string FollowingUserConfig::UserName() const { return L10NManager::GetCurrentL10NContentByKey(nameKey); }

std::string MicroblogConfig::PostTime() const {
    if (!postTime.empty()) return postTime;
    const MicroblogConfig* earlier = GetPreviousMicroblogConfig(microblogId);
    return earlier ? earlier->PostTime() : "";
}

const MicroblogConfig* MicroblogConfig::GetPreviousMicroblogConfig(int id) {
    const std::vector<int>& published = CurrentPlot().microblogIDList;
    auto at = std::ranges::find(published, id);
    return at == published.begin() ? nullptr : microblogConfigDict().Find(*--at);
}

std::string MicroblogConfig::ToString() const {
    return Log::Join(microblogId, " ", userId, " ", postTime, " ", contentKey, " ", attachedPicPath, " ",
                     Comments().size());
}

std::string FollowingUserConfig::ToString() const { return Log::Join(userId, " ", nameKey, " ", avatarName); }

Sprite MicroblogConfig::Picture() const {
    if (!attachedPicPath.empty()) return Sprite(attachedPicPath);
    std::string file = GameSaveDataManager::GetCurrentMicroblogCaptureFile(microblogId);
    return Files::Exists(file) ? CommonUtil::LoadSpriteFromFile(file) : Sprite();
}

std::vector<MicroblogCommentConfig> MicroblogConfig::Comments() const {
    using Thread = std::vector<MicroblogCommentConfig>;
    auto read = [](OrderedMap<int, Thread>& threads, const CsvStreamReader& table, int row) {
        MicroblogCommentConfig comment{table.Int(row, 1), table.Cell(row, 2), table.Cell(row, 3)};
        threads[table.Int(row, 4)].push_back(std::move(comment));
    };
    const Thread* thread =
        Service<BlogTable<Thread>>().Rows(GameConfig::CFG_MICROBLOG_COMMENTS, read).Find(microblogId);
    return thread ? *thread : Thread();
}

const OrderedMap<int, MicroblogConfig>& MicroblogConfig::microblogConfigDict() {
    auto read = [](OrderedMap<int, MicroblogConfig>& posts, const CsvStreamReader& table, int row) {
        MicroblogConfig post{table.Int(row, 1),  table.Int(row, 2),  table.Int(row, 3),
                             table.Cell(row, 4), table.Cell(row, 5), table.Cell(row, 6)};
        posts[post.microblogId] = post;
    };
    return Service<BlogTable<MicroblogConfig>>().Rows(GameConfig::CFG_MICROBLOGS, read);
}

const OrderedMap<int, FollowingUserConfig>& FollowingUserConfig::followingUserConfigDict() {
    auto read = [](OrderedMap<int, FollowingUserConfig>& users, const CsvStreamReader& table, int row) {
        FollowingUserConfig user{table.Int(row, 1), table.Int(row, 2), table.Cell(row, 3),
                                 table.Cell(row, 4)};
        users[user.userId] = user;
    };
    return Service<BlogTable<FollowingUserConfig>>().Rows(GameConfig::CFG_FOLLOWING_USERS, read);
}
