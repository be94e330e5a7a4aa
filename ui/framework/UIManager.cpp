#include "ui/framework/UIManager.h"

#include "core/util/MessageBus.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Control.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UICameraEffectController.h"
#include "ui/selection/SelectableFrame.h"

#include <algorithm>

REGISTER_COMPONENT(UIManager) {}

namespace {

Ref<UIManager> instance;
Ref<BaseUIForm> focus, focusAtFrameStart;
long focusFrame = -1;   // that `focusAtFrameStart` is of

void SetFocus(Ref<BaseUIForm> form) {
    UIManager::FocusAtFrameStart();
    focus = form;
}

bool IsShown(const Ref<BaseUIForm>& form) { return form && form->IsShow(); }
bool TakesFocus(const BaseUIForm& form) { return form.uiType.UIForms_Type != UIFormType::Fixed; }

}   // namespace

bool ResourcesMgr::LoadResource(const std::string& path) {
    if (Templates::Has(path)) return true;
    Log::Error("SUIFW.ResourcesMgr/GetInstance()/TResource 提取的资源找不到，请检查。 path=", path);
    return false;
}

Ref<SceneObject> ResourcesMgr::LoadAsset(const std::string& path, Ref<SceneObject> parent) {
    if (LoadResource(path)) return Instantiate(path, parent);
    Log::Error("SUIFW.ResourcesMgr/LoadAsset()/克隆资源不成功，请检查。 path=", path);
    return nullptr;
}

Ref<UIManager> UIManager::Instance() {
    if (!instance) SceneObject::New("_UIManager")->Add<UIManager>();
    return instance;
}

void UIManager::OnCreate() {
    instance = this;   // what comes with the canvas may ask for it already
    canvas = Scenes::FindByTag(SystemDefine::SYS_TAG_CANVAS);
    if (!canvas) canvas = ResourcesMgr::LoadAsset(SystemDefine::SYS_PATH_CANVAS);
    if (canvas) object->SetParent(canvas->FindBelow(SystemDefine::SYS_SCRIPTMANAGER_NODE), Keep::Local);
    focusFrame = -1;
    UI::SetActions(InputConsts::UIHorizontal, InputConsts::UIVertical, InputConsts::UISubmit,
                   InputConsts::UICancel);
    UI::SetNavigation(true);   // a form of the last scene may have been just appearing
}

// --- Loading

Ref<SceneObject> UIManager::Layer(UIFormType type) const {
    static const char* const names[] = {SystemDefine::SYS_NORMAL_NODE, SystemDefine::SYS_FIXED_NODE,
                                        SystemDefine::SYS_POPUP_NODE};   // by type
    return canvas ? canvas->FindBelow(names[static_cast<int>(type)]) : nullptr;
}

Ref<BaseUIForm> UIManager::LoadUIForm(const std::string& name) {
    // The form says its layer only when it is created, so it begins on one of them.
    Ref<SceneObject> made = ResourcesMgr::LoadAsset("UIPrefabs/" + name, Layer(UIFormType::Normal));
    if (!canvas || !made) {
        Log::Info("_TraCanvasTransfrom==null Or goCloneUIPrefabs==null!! ,Plese Check!, 参数uiFormName=",
                  name);
        Log::Info("出现不可以预估的错误，请检查，参数 uiFormName=", name);
        return nullptr;
    }
    Ref<BaseUIForm> form = made->Get<BaseUIForm>();
    if (!form) {
        Log::Info(
            "baseUiForm==null! ,请先确认窗体预设对象上是否加载了baseUIForm的子类脚本！ 参数 uiFormName=",
            name);
        made->Destroy();
        return nullptr;
    }
    MessageBus::Broadcast("UiEvent_AnyUiFrameInit", form);
    made->SetParent(Layer(form->uiType.UIForms_Type), Keep::Local);
    made->SetActive(false);
    allForms[name] = form;
    return form;
}

Ref<BaseUIForm> UIManager::GetUIForm(const std::string& name) {
    Ref<BaseUIForm>* form = allForms.Find(name);
    return form && *form ? *form : nullptr;
}

Ref<BaseUIForm> UIManager::PreloadUIForm(const std::string& name) {
    Ref<BaseUIForm> form = GetUIForm(name);
    return form ? form : LoadUIForm(name);
}

// --- Showing and closing

Ref<BaseUIForm> UIManager::ShowUIForm(const std::string& name) {
    if (name.empty()) return nullptr;
    Ref<BaseUIForm> form = PreloadUIForm(name);
    if (!form) return nullptr;
    if (IsShown(focus) && focus != form) {
        TakeOutOfChain(*form);
        form->parentForm = focus;
    }
    if (TakesFocus(*form)) {
        if (IsShown(form->parentForm)) form->parentForm->canvasGroup->interactable = false;
        form->canvasGroup->interactable = true;   // another form may have been closed over it by code
        SetFocus(form);
        form->object->MoveToBack();
        // What is marked in the form below would lead the keys on from there, past the first entries of this one.
        if (Ref<SceneObject> marked = UI::Selected(); marked && !marked->IsBelow(form->object))
            UI::Select(nullptr);
    }
    if (!shownForms.Has(name)) {
        shownForms[name] = form;
        form->OnShow();
    }
    return form;
}

void UIManager::CloseUIForm(const std::string& name) {
    Ref<BaseUIForm> form = GetUIForm(name);
    // Its time may be up long after the player has closed it.
    if (!form || form->IsPlayingAnimation() || !shownForms.Remove(name)) return;
    GiveFocusBack(*form);
    form->OnHide();
}

// A form that closes while another one has the focus leaves it there.
void UIManager::GiveFocusBack(BaseUIForm& closing) {
    if (IsShown(focus) && focus != Ref(&closing)) return TakeOutOfChain(closing);

    Ref<BaseUIForm> parent = closing.parentForm;
    if (IsShown(parent)) {
        SetFocus(parent);
        parent->canvasGroup->interactable = true;
        if (PlayerInputManager::UseGamepad()) UI::Select(parent->lastSelectObject);
    } else if (TakesFocus(closing)) {
        closing.parentForm = nullptr;
        SetFocus(nullptr);
        SelectableFrame::Clear();
    }
}

// Whoever was opened over the form now stands on the one below it.
void UIManager::TakeOutOfChain(BaseUIForm& form) {
    for (auto& [name, other] : shownForms) {
        if (other && other->parentForm == Ref(&form)) {
            other->parentForm = form.parentForm == other ? nullptr : form.parentForm;
        }
    }
}

void UIManager::CloseAllUIForms() {
    std::vector<std::string> names;
    for (const auto& [name, form] : shownForms) names.push_back(name);
    for (const std::string& name : names) CloseUIForm(name);
}

// --- Focus

Ref<BaseUIForm> UIManager::CurrentFocusPanel() { return focus ? focus : nullptr; }
void UIManager::ForceFocusPanel(Ref<BaseUIForm> panel) { SetFocus(panel); }

Ref<BaseUIForm> UIManager::FocusAtFrameStart() {
    if (focusFrame != Time::Frame()) focusAtFrameStart = focus;
    focusFrame = Time::Frame();
    return focusAtFrameStart ? focusAtFrameStart : nullptr;
}

// --- Selection

static bool IsDirectionPressed() {
    for (int action : {InputConsts::UIHorizontal, InputConsts::UIVertical}) {
        for (Input::Pole pole : {Input::Pole::Positive, Input::Pole::Negative}) {
            if (PlayerInputManager::GetButtonDown(action, pole)) return true;
        }
    }
    return false;
}

static bool CanSelect(const Ref<Control>& control) {
    return control && control->IsRunning() && control->IsInteractable() &&
           control->navigation != NavigationMode::None;
}

// With nothing selected the direction keys would lead nowhere: the first press of one selects a control of
// the form that has the focus. Without such a form it does so only while the player can't walk.
void UIManager::OnUpdate() {
    if (!UI::Selected() && IsDirectionPressed()) SelectFirst();
}

void UIManager::SelectFirst() {
    if (!UI::IsNavigationOn()) return;
    std::vector<Ref<Control>> controls;
    if (focus) {
        for (const Ref<SceneObject>& wanted : {focus->lastSelectObject, focus->firstSelectObject}) {
            if (wanted) controls.push_back(wanted->Get<Control>());
        }
        for (const Ref<Control>& control : focus->object->GetAllBelow<Control>()) controls.push_back(control);
    } else if (!PlayerInputManager::PlayerActionEnabled()) {
        controls = Scenes::FindAll<Control>();
    }
    auto found = std::find_if(controls.begin(), controls.end(), CanSelect);
    if (found != controls.end()) (*found)->Select();
}

// --- The root

Ref<SceneObject> UIManager::RootCanvas() { return canvas; }
Ref<Rect> UIManager::rootRectTransform() { return canvas ? canvas->Get<Rect>() : nullptr; }
Ref<CanvasGroup> UIManager::rootCanvasGroup() {
    Ref<SceneObject> all = canvas ? canvas->FindChild("Ui") : nullptr;
    return all ? all->GetOrAdd<CanvasGroup>() : nullptr;
}

Ref<UICameraEffectController> UIManager::CameraEffectController() {
    if (!cameraEffects && canvas) cameraEffects = canvas->GetBelow<UICameraEffectController>();
    return cameraEffects;
}

void UIManager::FadeIn(float duration, std::function<void()> onEnd) { Fade(1, duration, std::move(onEnd)); }
void UIManager::FadeOut(float duration, std::function<void()> onEnd) { Fade(0, duration, std::move(onEnd)); }

void UIManager::Fade(float alpha, float duration, std::function<void()> onEnd) {
    Ref<CanvasGroup> all = rootCanvasGroup();
    if (!all) return;
    Tween fade = Tween::To(all, &CanvasGroup::alpha, alpha, duration);
    if (onEnd) fade.OnComplete(std::move(onEnd));
}
