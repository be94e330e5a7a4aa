#include "frontend/settings/GameSettingsPanel.h"

#include "core/config/L10NManager.h"
#include "core/config/QualityManager.h"
#include "core/config/SettingManager.h"
#include "core/util/CommonUtil.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/settings/SettingRow.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"
#include "ui/selection/ScrollRectElementLocator.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(GameSettingsPanel) {
    Field("languageSelector", &GameSettingsPanel::languageSelector);
    Field("qualityToggles", &GameSettingsPanel::qualityToggles);
    Field("qualityDesc", &GameSettingsPanel::qualityDesc);
    Field("restoreButton", &GameSettingsPanel::restoreButton);
    Field("closeButton", &GameSettingsPanel::closeButton);
    Field("elementLocator", &GameSettingsPanel::elementLocator);
    Field("idLabel", &GameSettingsPanel::idLabel);
    Operation("CopyIDToClipboard", &GameSettingsPanel::CopyIDToClipboard);
}

static Settings& Live() { return SettingManager::GetSettings(); }

std::vector<Ref<SettingRow>> GameSettingsPanel::Rows() const {
    return object->GetAllBelow<SettingRow>(Which::All);
}

void GameSettingsPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    uiType.UIForm_LucencyType = UIFormLucenyType::Translucence;
    RegistUI();
    RefreshUIDisplay();
    if (idLabel) idLabel->SetText("");
}

void GameSettingsPanel::RegistUI() {
    Input::ControllerChanged.Add(this, &GameSettingsPanel::OnControllerChanged);
    Service<Device>().WentToBackground.Add(this, &GameSettingsPanel::OnQuit);
    for (const Ref<SelectableFrame>& frame : object->GetAllBelow<SelectableFrame>(Which::All)) {
        if (frame->object->Get<Button>()) continue;   // they lie outside the list
        frame->beforeSelectAction.Add(this, &GameSettingsPanel::OnElementSelectedAction);
    }
    for (const Ref<SettingRow>& row : Rows()) row->Bind();
    languageSelector->SetOptions(L10NManager::instance->NativeNameList());
    languageSelector->onChanged.Add(this, [](int index) {
        Live().language = L10NManager::instance->LanguageCodeList().at(static_cast<size_t>(index));
    });
    for (size_t level = 0; level < qualityToggles.size(); ++level) {
        qualityToggles[level]->onChanged.Add(this, [this, level](bool on) {
            if (on) OnQualityToggleSelected(static_cast<int>(level));
        });
    }
    restoreButton->onClick.Add(this, &GameSettingsPanel::OnRestoreButtonClick);
    if (closeButton) closeButton->onClick.Add(this, [this] { Close(); });
}

// Only shows: a language or level that this build doesn't know stays in the file until the player chooses.
void GameSettingsPanel::RefreshUIDisplay() {
    for (const Ref<SettingRow>& row : Rows()) row->Show();
    languageSelector->SetIndexSilently(L10NManager::instance->IndexOfLanguageCode(Live().language));
    int quality = Live().quality;
    if (quality < 0 || quality >= static_cast<int>(qualityToggles.size())) {
        quality = static_cast<int>(QualityLevel::Normal);
    }
    qualityToggles[static_cast<size_t>(quality)]->SetOnSilently(true);
    ShowQuality(quality);
}

void GameSettingsPanel::OnQualityToggleSelected(int quality) {
    Live().quality = quality;
    ShowQuality(quality);
}

void GameSettingsPanel::ShowQuality(int quality) {
    qualityDesc->SetKey("GameSettings.Quality.Desc." + Type::Of<QualityLevel>().EnumName(quality));
}

// --- Gamepad

void GameSettingsPanel::SetCurrentSelectObject(Ref<SceneObject> value) {
    if (selected && selected == Ref(languageSelector->object) && value != selected) languageSelector->Close();
    selected = value;
}

void GameSettingsPanel::OnElementSelectedAction(Ref<SceneObject> trans) {
    SetCurrentSelectObject(trans);
    elementLocator->LocateElement(trans);
}

void GameSettingsPanel::RefreshGamepadStatus() {
    if (!PlayerInputManager::UseGamepad() || !object->IsActiveInHierarchy()) return;
    Ref<Control> wanted = selected ? selected->Get<Control>() : Rows().front()->GetControl();
    wanted->Select();
}

void GameSettingsPanel::RefreshAtFrameEnd() {
    CommonUtil::DelayFrameDoAction(0, [self = Ref(this)] {
        if (self) self->RefreshGamepadStatus();
    });
}

// --- Showing and hiding

void GameSettingsPanel::OnShow() {
    BaseUIForm::OnShow();
    RefreshUIDisplay();
    RefreshAtFrameEnd();
}

void GameSettingsPanel::OnHide() {
    BaseUIForm::OnHide();
    SettingManager::Save();
}

// Then nobody closes it any more.
void GameSettingsPanel::OnQuit() {
    if (object->IsActiveInHierarchy()) SettingManager::Save();
}

void GameSettingsPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    if (HasFocus() && PlayerInputManager::GetButtonDown(InputConsts::ButtonY)) restoreButton->Click();
}

void GameSettingsPanel::AskToRestore(std::function<void()> onHidden) {
    ConfirmPanel::Ask({.title = "HomePanel.Reset.Title",
                       .content = "HomePanel.Reset.Confirm",
                       .onConfirm =
                           [self = Ref(this)] {
                               SettingManager::RestoreToDefault();
                               self->RefreshUIDisplay();
                               self->RefreshGamepadStatus();
                           },
                       .onHidden = std::move(onHidden),
                       .mustBeRead = true});
}

void GameSettingsPanel::CopyIDToClipboard() {
    if (idLabel) Service<Device>().SetClipboard(idLabel->Text());
}

// --- As a page

REGISTER_COMPONENT(GameSettingsOption) { Field("backButton", &GameSettingsOption::backButton); }

void GameSettingsOption::OnRestoreButtonClick() {
    backButton->SetInteractable(false);
    AskToRestore([self = Ref(this)] {
        if (!self) return;
        UIManager::ForceFocusPanel(self);
        self->RefreshGamepadStatus();
        self->backButton->SetInteractable(true);
    });
}

void GameSettingsOption::OnEnable() {
    UIManager::ForceFocusPanel(this);
    CommonUtil::DelayFrameDoAction(0, [self = Ref(this)] {
        if (!self) return;
        self->RefreshUIDisplay();
        self->RefreshGamepadStatus();
    });
}

// Gives up the focus too, so that menus can open again.
void GameSettingsOption::OnDisable() {
    if (UIManager::CurrentFocusPanel() == Ref<BaseUIForm>(this)) UIManager::ForceFocusPanel(nullptr);
    SelectableFrame::Clear();
    SettingManager::Save();
}
