#include "core/config/widgets/L10NComponent.h"
#include "engine/ui/controls/DropDown.h"

namespace {

// Fills the drop-down list beside it with the texts of some keys. Without keys the list stays as it is.
class L10NDropdown : public L10NComponent {
public:
    std::vector<std::string> optionKeys;

    void Init() override { m_DropDown = Get<DropDown>(); }
    void OnLanguageChanged(const std::string& languageCode, L10NManager& manager) override {
        if (optionKeys.empty()) return;
        std::vector<std::string> options;
        for (const std::string& key : optionKeys)
            options.push_back(manager.GetL10NContentByKey(languageCode, key, ""));
        m_DropDown->SetOptions(options);
    }

private:
    Ref<DropDown> m_DropDown;
};
REGISTER_COMPONENT(L10NDropdown) { Field("keys", &L10NDropdown::optionKeys); }

}   // namespace
