#pragma once

#include "engine/Component.h"

class CandidateCamera;

// Shows one camera after another.
class CameraTour : public Component {
public:
    std::vector<Ref<CandidateCamera>> cameras;
    float stay = 2;   // seconds with each

    void OnStart() override;
    void Next();

private:
    size_t at = 0;
};
