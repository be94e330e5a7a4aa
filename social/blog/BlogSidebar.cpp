#include "social/blog/BlogSidebar.h"

#include "core/config/L10NManager.h"
#include "core/save/CurrentPlot.h"
#include "engine/data/Format.h"
#include "engine/ui/text/Label.h"
#include "social/KorvaleSystem.h"

REGISTER_COMPONENT(BlogSidebar) {
    Field("following", &BlogSidebar::followCountLabel);
    Field("followers", &BlogSidebar::fansCountLabel);
    Field("posts", &BlogSidebar::blogCountLabel);
    Field("userName", &BlogSidebar::userNameLabel);
}

void BlogSidebar::OnCreate() {
    L10NManager::OnLanguageChanged.Add(this, [this](const std::string&, L10NManager&) { Refresh(); });
    KorvaleSystem::OnFansDataChanged.Add(this, [this](const FansData&) { Refresh(); });
}

void BlogSidebar::Refresh() {
    if (!HasCurrentPlot()) return;
    auto write = [](const Ref<Label>& label, const char* key, auto count) {
        label->SetText(Format(L10NManager::GetCurrentL10NContentByKey(key), static_cast<int>(count)));
    };
    const GamePlotData& plot = CurrentPlot();
    write(followCountLabel, "Microblog.UI.Following", plot.followingUserIDList.size());
    write(fansCountLabel, "Microblog.UI.Follower", plot.fansData.totalCount);
    write(blogCountLabel, "Microblog.UI.Blog", plot.microblogIDList.size());
}
