#pragma once

#include "engine/Component.h"

// Fills the gallery of controls and plays a little with it, so that pictures show it in use.
class FormGallery : public Component {
public:
    void OnStart() override;

private:
    Routine Play();
};
