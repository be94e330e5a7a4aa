#pragma once

#include "engine/services/NativeBridge.h"

// What all calls into the telephone's libraries need.
namespace AdUnionContext {

NativeBridge& Bridge();
Value AsValue(Ref<NativeObject> object);
Ref<NativeObject> AsObject(const Value& value);   // absent for anything else

Value GetActivity();
Ref<NativeObject> GetRootLayout();
// A listener whose calls come to `handler` on the main thread, at the end of the frame.
Value Listen(const std::string& interfacePath, NativeBridge::Handler handler);
// The text among a listener's arguments; empty when there is none.
std::string TextAt(const Value::List& arguments, size_t index);

}   // namespace AdUnionContext

namespace ToastUtils {
void showToast(const std::string& text);   // a short note over everything else
}

namespace LogUtils {
void print(const std::string& text);   // into the system's log
}

namespace AlertDialogUtils {
void ShowAlertDialog(const std::string& title, const std::string& content, const std::string& confirmButton,
                     const std::string& cancelButton, std::function<void()> onConfirm,
                     std::function<void()> onCancel);
}
