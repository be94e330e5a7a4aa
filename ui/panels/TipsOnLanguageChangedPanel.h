#pragma once

#include "ui/framework/BaseUIForm.h"

class Button;

// Asks before a change of language, which begins the game anew at the title.
class TipsOnLanguageChangedPanel : public BaseUIForm {
public:
    int currentIndex = 0;   // of the chosen language in the list of the localisation
    Ref<Button> confirmButton;

    void ReloadScene();

    void OnAwake() override;
};
