#include "online/platform/AdUnionContext.h"

#include "engine/Log.h"
#include "engine/runtime/EndOfFrame.h"
#include "engine/services/Service.h"

namespace AdUnionContext {

NativeBridge& Bridge() { return Service<NativeBridge>(); }
Value AsValue(Ref<NativeObject> object) { return Ref<Referable>(object); }
Ref<NativeObject> AsObject(const Value& value) { return dynamic_cast<NativeObject*>(value.AsObject().Get()); }

Value GetActivity() { return Bridge().StaticField("org.libsdl.app.SDLActivity", "mSingleton"); }
Ref<NativeObject> GetRootLayout() {
    return AsObject(Bridge().StaticField("org.libsdl.app.SDLActivity", "mLayout"));
}

Value Listen(const std::string& interfacePath, NativeBridge::Handler handler) {
    auto handOver = [handler](const std::string& method, const Value::List& arguments) {
        EndOfFrameQueue::AddFromThread([handler, method, arguments] { handler(method, arguments); });
    };
    return AsValue(Bridge().Listen(interfacePath, handOver));
}

std::string TextAt(const Value::List& arguments, size_t index) {
    return index < arguments.size() ? arguments[index].AsText() : "";
}

}   // namespace AdUnionContext

using namespace AdUnionContext;

void ToastUtils::showToast(const std::string& text) {
    Log::Info(text);
    Bridge().RunOnUiThread([text] {
        const std::string path = "android.widget.Toast";
        const Value length = Bridge().StaticField(path, "LENGTH_SHORT");
        const Value toast = Bridge().CallStatic(path, "makeText", {GetActivity(), text, length});
        Bridge().CallOn(AsObject(toast), "show");
    });
}

void LogUtils::print(const std::string& text) {
    Bridge().CallStatic("android.util.Log", "i", {"ArenaShow", text});
}

void AlertDialogUtils::ShowAlertDialog(const std::string& title, const std::string& content,
                                       const std::string& confirmButton, const std::string& cancelButton,
                                       std::function<void()> onConfirm, std::function<void()> onCancel) {
    auto clicks = [](std::function<void()> callback) {
        return Listen("android.content.DialogInterface$OnClickListener",
                      [callback](const std::string&, const Value::List&) {
                          if (callback) callback();
                      });
    };
    Bridge().RunOnUiThread([=] {
        Ref<NativeObject> builder = Bridge().New("android.app.AlertDialog$Builder", {GetActivity()});
        Bridge().CallOn(builder, "setTitle", {title});
        Bridge().CallOn(builder, "setMessage", {content});
        Bridge().CallOn(builder, "setPositiveButton", {confirmButton, clicks(onConfirm)});
        Bridge().CallOn(builder, "setNegativeButton", {cancelButton, clicks(onCancel)});
        Bridge().CallOn(AsObject(Bridge().CallOn(builder, "create")), "show");
    });
}
