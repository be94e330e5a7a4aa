#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"

enum class QualityLevel { VeryLow = 0, Low = 1, Normal = 2, High = 3, Extreme = 4 };

// How much the machine has to draw. What each level changes stands in assets/quality.json.
class QualityManager : public Component {
public:
    static inline Event<> OnQualityChanged;

    static QualityLevel CurrentQualityLevel() { return currentQualityLevel; }
    static void SetQualityLevel(QualityLevel level);

private:
    static inline QualityLevel currentQualityLevel = QualityLevel::Normal;
    static inline const ResetAtStop reset{OnQualityChanged, currentQualityLevel};
};
