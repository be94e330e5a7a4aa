// Kinds that no battle offers. They hold their ids, which data may name.
#pragma once

#include "arena/requests/AudienceMission.h"

class UnitBase;

class NAM_3001_人气支持 : public NoviceAudienceMission {};
class NAM_3002_拾取点赞 : public NoviceAudienceMission {};
class NAM_3004_跳跃 : public NoviceAudienceMission {};
class NAM_3005_突刺 : public NoviceAudienceMission {};
class NAM_3006_部位破坏 : public NoviceAudienceMission {};
class NAM_3007_使用部件 : public NoviceAudienceMission {};

class TAM_2001_闪避 : public TimedAudienceMission {};
class TAM_2002_空投 : public TimedAudienceMission {};
class TAM_2003_限时 : public TimedAudienceMission {};
class TAM_2004_捡垃圾 : public TimedAudienceMission {};
class TAM_2005_限时 : public TimedAudienceMission {};
class TAM_2006_限时 : public TimedAudienceMission {};
class TAM_2007_限时 : public TimedAudienceMission {};
class TAM_2009_骑马 : public TimedAudienceMission {};
class TAM_2010_拥抱 : public TimedAudienceMission {};

// Those that come with easter eggs.
class TAM_2101_BiuBiu : public TimedAudienceMission {};
class TAM_2102_彩蛋 : public TimedAudienceMission {};
class TAM_2103_彩蛋 : public TimedAudienceMission {};
class TAM_2104_彩蛋 : public TimedAudienceMission {};
class TAM_2105_彩蛋 : public TimedAudienceMission {};
class TAM_2106_彩蛋 : public TimedAudienceMission {};
class TAM_2107_护鸡达人 : public TimedAudienceMission {
public:
    Ref<UnitBase> chickenUnit;
};
