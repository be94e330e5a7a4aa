#include "core/config/widgets/L10NLabel.h"

#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(L10NLabel) {
    Field("key", &L10NLabel::key);
    Field("defaultText", &L10NLabel::defaultText);
}

void L10NLabel::Init() { label = Get<Label>(); }

void L10NLabel::SetKey(const std::string& newKey, std::vector<FormatArgument> newArguments) {
    key = newKey;
    arguments = std::move(newArguments);
    ForceRefresh();
}

void L10NLabel::OnLanguageChanged(const std::string& languageCode, L10NManager& manager) {
    label->SetText(TextIn(languageCode, manager));
}

std::string L10NLabel::TextIn(const std::string& languageCode, const L10NManager& manager) const {
    std::string text = key.empty() ? "" : manager.GetL10NContentByKey(languageCode, key, "");
    if (text.empty()) return defaultText;
    if (arguments.empty()) return text;
    try {
        return FormatList(text, arguments);
    } catch (const FormatError& error) {
        Log::Error(error.what());
        return text;
    }
}
