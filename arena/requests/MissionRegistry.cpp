#include "arena/requests/MissionRegistry.h"

#include "arena/requests/kinds/BlowMissions.h"
#include "arena/requests/kinds/MoveMissions.h"
#include "arena/requests/kinds/PartMissions.h"
#include "arena/requests/kinds/PlaceMissions.h"
#include "arena/requests/kinds/ShowMissions.h"
#include "arena/requests/kinds/UnofferedMissions.h"

namespace MissionRegistry {
namespace {

template <class... Kinds>
std::vector<std::unique_ptr<AudienceMission>> Make() {
    std::vector<std::unique_ptr<AudienceMission>> all;
    (all.push_back(std::make_unique<Kinds>()), ...);
    for (const auto& mission : all) mission->m_ID = Mission::IdOfClass(ShortName(typeid(*mission)));
    std::erase_if(all, [](const auto& mission) { return mission->m_ID == Mission::INVALID_ID; });
    return all;
}

}   // namespace

std::vector<std::unique_ptr<AudienceMission>> MakeAll() {
    // clang-format off
    return Make<
        NAM_1001_无伤, NAM_1002_砍砍砍, NAM_1003_倒地, NAM_1004_跳跳跳, NAM_1005_道具, NAM_1006_击破, NAM_1007_砍标记,
        NAM_1008_打标记, NAM_1009_挨打, NAM_1010_捡钱, NAM_1011_跑跑跑, NAM_1013_呆呆呆, NAM_1014_走位, NAM_1015_旋转,
        NAM_1016_横跳, NAM_1017_突刺, NAM_1018_跳砍, NAM_1019_站位, NAM_1020_砍空气, NAM_1021_看计时, NAM_1022_看广告,
        NAM_1023_某方表演, NAM_1024_冲冲冲, NAM_1025_瑞纳,
        SPE_0000_死死死,
        NAM_3001_人气支持, NAM_3002_拾取点赞, NAM_3004_跳跃, NAM_3005_突刺, NAM_3006_部位破坏, NAM_3007_使用部件,
        TAM_2001_闪避, TAM_2002_空投, TAM_2003_限时, TAM_2004_捡垃圾, TAM_2005_限时, TAM_2006_限时, TAM_2007_限时,
        TAM_2008_砍解说, TAM_2009_骑马, TAM_2010_拥抱, TAM_2011_旋转跳跃,
        TAM_2101_BiuBiu, TAM_2102_彩蛋, TAM_2103_彩蛋, TAM_2104_彩蛋, TAM_2105_彩蛋, TAM_2106_彩蛋, TAM_2107_护鸡达人>();
    // clang-format on
}

}   // namespace MissionRegistry
