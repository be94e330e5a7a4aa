#include "engine/graphics/Quality.h"

#include "engine/Log.h"
#include "engine/Type.h"
#include "engine/runtime/DataFile.h"

REGISTER_RECORD(QualitySettings) {
    Field("shadowSize", &QualitySettings::shadowSize);
    Field("shadowSamples", &QualitySettings::shadowSamples);
    Field("smoothing", &QualitySettings::smoothing);
    Field("crowd", &QualitySettings::crowd);
    Field("crowdDetail", &QualitySettings::crowdDetail);
    Field("screenEffects", &QualitySettings::screenEffects);
}

namespace Quality {

Event<> Changed;
static int level = None;
static QualitySettings settings;

int Level() { return level; }
const QualitySettings& Settings() { return settings; }

static void Read() {
    settings = {};
    if (level == None) return;
    Reader reader;
    reader.source = "quality.json";
    Value levels = LoadData(reader.source);
    if (levels.AsList().size() != Levels) {
        reader.Expected(Log::Join("a list of ", Levels, " levels"), levels);
        return;
    }
    Converter<QualitySettings>::Read(levels.AsList()[static_cast<size_t>(level)], settings, reader);
}

void SetLevel(int wanted) {
    level = std::clamp(wanted, None, Levels - 1);
    Read();
    Changed();
}

}   // namespace Quality
