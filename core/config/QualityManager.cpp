/*
 * Passes a quality level to the engine and tells listeners when it differs from the last one.
 */
#include "core/config/QualityManager.h"

#include "engine/graphics/Quality.h"

REGISTER_COMPONENT(QualityManager) { Order(-100); }
REGISTER_ENUM(QualityLevel) {
    Member("VeryLow", QualityLevel::VeryLow);
    Member("Low", QualityLevel::Low);
    Member("Normal", QualityLevel::Normal);
    Member("High", QualityLevel::High);
    Member("Extreme", QualityLevel::Extreme);
}

void QualityManager::SetQualityLevel(QualityLevel level) {
    int number = static_cast<int>(level);
    Quality::SetLevel(number >= 0 && number < Quality::Levels ? number : Quality::None);
    // Compared before the assignment; the event comes after it, so listeners find the new level in
    // CurrentQualityLevel().
    bool changes = level != currentQualityLevel;
    currentQualityLevel = level;
    if (changes) OnQualityChanged();
}
