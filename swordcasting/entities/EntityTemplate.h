#pragma once

#include "swordcasting/entities/EntityBase.h"

// An item of one kind; ConfigInfo is the kind's record.
template <class ConfigInfo>
class EntityTemplate : public EntityBase {
public:
    ConfigInfo configInfo;

    using EntityBase::Config;
    ItemConfigInfoBase& Config() override { return configInfo; }
};
