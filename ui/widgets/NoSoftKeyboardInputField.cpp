#include "engine/ui/controls/InputField.h"

namespace {

// An input field that opens no keyboard on the screen: only code writes into it.
class NoSoftKeyboardInputField : public InputField {
protected:
    bool TakesKeys() const override { return false; }
};
REGISTER_COMPONENT(NoSoftKeyboardInputField) {}

}   // namespace
