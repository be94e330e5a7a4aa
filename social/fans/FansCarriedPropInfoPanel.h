#pragma once

#include "ui/framework/BaseUIForm.h"

class FansCarriedPropInfoItem;

// Holds the markers of the four fans in the stands. The audience binds them and says which one shows.
class FansCarriedPropInfoPanel : public BaseUIForm {
public:
    std::vector<Ref<FansCarriedPropInfoItem>> carriedPropInfoItemList;

    void OnAwake() override;
    void OnShow() override;
};
