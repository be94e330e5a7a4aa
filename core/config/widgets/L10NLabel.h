#pragma once

#include "core/config/widgets/L10NComponent.h"
#include "engine/data/Format.h"

class Label;

// Fills the label of its object with the text of a key and follows the language, for texts with arguments or
// with a stand-in. (For others the label's own key does, and L10NDropdown fills lists.)
//
//     label->SetKey("Hint.Page", {3, 5});   // "{0}/{1}" is shown as "3/5"
class L10NLabel : public L10NComponent {
public:
    std::string key;
    std::string defaultText;   // where the key has no text

    void SetKey(const std::string& newKey, std::vector<FormatArgument> newArguments = {});

    void Init() override;
    void OnLanguageChanged(const std::string& languageCode, L10NManager& manager) override;

private:
    std::string TextIn(const std::string& languageCode, const L10NManager& manager) const;

    Ref<Label> label;
    std::vector<FormatArgument> arguments;
};
