#include "devtools/screens/ScreenCheck.h"

#include "devtools/screens/ScreenText.h"
#include "engine/Log.h"
#include "engine/data/Format.h"
#include "engine/graphics/Graphics.h"
#include "engine/ui/text/Label.h"

#include <algorithm>

REGISTER_COMPONENT(ScreenCheck) {}

// The entries of a list share one.
static std::string NameOfLabel(const Label& label) {
    std::string path = label.object->Path();
    std::erase_if(path, [](unsigned char sign) { return std::isdigit(sign); });
    return path;
}

void ScreenCheck::OnStart() {
    object->SurviveSceneChange();
    StartRoutine(Watch());
}

Routine ScreenCheck::Watch() {
    constexpr float Interval = 0.1f;   // real seconds; the scripted player reads no line faster
    for (int count = 0;;) {
        co_await RealSeconds(Interval);
        std::string news = Look();
        if (news.empty() || pictures.empty()) continue;
        // The rest of a form comes a moment after its first text.
        do co_await RealSeconds(Interval);
        while (!Look().empty());
        Graphics::SetScreenWanted(true);
        co_await NextFrame();
        std::string file = Format("{0}/{1:D4}.png", pictures, ++count);
        Graphics::TakePicture().Save(file);
        Log::Info("Screen: ", file, " shows ", news);
    }
}

// The name of a label that is new or has a new fault, if there is one.
std::string ScreenCheck::Look() {
    std::string news;
    std::map<const Component*, Vec2> before = std::exchange(places, {});
    auto isAtRest = [&](const Graphic& graphic) {
        Vec2 place = places[&graphic] = graphic.GetRect().ScreenBox().low;
        return before.contains(&graphic) && before[&graphic] == place;
    };
    for (const ScreenText& text : ScreenText::All(isAtRest)) {
        std::string name = NameOfLabel(*text.label);
        bool isNew = known.insert(name).second;
        if (Report(text, name) || isNew) news = name;
    }
    return news;
}

// True at the first fault of its kind that a label of this name has.
bool ScreenCheck::Report(const ScreenText& text, const std::string& name) {
    bool isNew = false;
    for (const std::string& fault : text.faults) {
        if (!known.insert(name + fault).second) continue;
        std::string line = text.label->Text();
        std::ranges::replace(line, '\n', ' ');
        Log::Warning("Screen: ", name, " ", fault, ": ", line);
        isNew = true;
    }
    return isNew;
}
