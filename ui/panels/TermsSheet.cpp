#include "engine/Component.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/text/Label.h"

namespace {

// The privacy policy or the user agreement: the page of whoever publishes the game, or else the game's own words.
class TermsSheet : public Component {
public:
    Ref<Label> title, text;

    void Open(const std::string& name) {   // "policy" or "agreement"
        const std::string page = BuildSettings::Text(name + "Page");
        if (!page.empty()) return Service<Device>().OpenAddress(page);
        title->SetKey("TermsSheet." + name);
        text->SetKey("TermsSheet." + name + ".Text");
        object->SetActive(true);
    }
};

}   // namespace

REGISTER_COMPONENT(TermsSheet) {
    Field("title", &TermsSheet::title);
    Field("text", &TermsSheet::text);
    Operation("Open", &TermsSheet::Open);
}
