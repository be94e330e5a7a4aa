#include "frontend/hints/AdControl.h"

#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(AdControl) {
    Field("ShowingAdText", &AdControl::ShowingAdText);
    Field("AdList", &AdControl::AdList);
}
