#pragma once

#include "engine/input/Gamepads.h"
#include "tests/engine/ui/UITest.h"
#include "tests/support/ScratchFolder.h"
#include "ui/framework/UIManager.h"

#include <filesystem>
#include <fstream>

// Forms that note what happens to them. Their templates are added to those of the game.
class LowerForm : public BaseUIForm {
public:
    std::string diary;
    void OnAwake() override { uiType.UIForms_Type = UIFormType::PopUp; }
    void OnShow() override {
        diary += "show ";
        BaseUIForm::OnShow();
    }
    void OnHide() override {
        diary += "hide ";
        BaseUIForm::OnHide();
    }
};
class UpperForm : public LowerForm {};
class NoticeForm : public LowerForm {
public:
    void OnAwake() override { uiType.UIForms_Type = UIFormType::Fixed; }
};

class FormTest : public UITest {
public:
    FormTest() : UITest(SettingsWithForms()) {}

    static Ref<UIManager> Forms() { return UIManager::Instance(); }
    template <class T>
    static Ref<T> Show() {
        Ref<T> form = Forms()->ShowUIForm<T>();
        Run(0.3f);
        return form;
    }

    // The press also makes it the controller in use.
    static void PressPad(Input::PadElement button) {
        if (Input::Gamepads().empty()) Input::Feed::ConnectGamepad(1, "Pad", "1");
        Input::Feed::Press(button);
        Frames(1);
        Input::Feed::Release(button);
        Frames(1);
    }

private:
    // A copy of the game's files, made once, with the forms above.
    static EngineSettings SettingsWithForms() {
        static const ScratchFolder scratch;
        static const std::filesystem::path folder = [] {
            namespace fs = std::filesystem;
            const fs::path& copy = scratch.path;
            fs::copy("assets", copy, fs::copy_options::recursive);
            auto add = [&](const char* name, const char* text) {
                std::ofstream(copy / "templates/UIPrefabs" / (std::string(name) + ".json")) << text;
            };
            add("LowerForm", R"({ "template": "Dialog", "LowerForm": { "firstSelectObject": "A" },
              "children": [
                { "name": "A", "Button": {}, "Rect": { "position": [0, 100] } },
                { "name": "B", "Button": {}, "Rect": { "position": [0, -100] } }] })");
            add("UpperForm", R"({ "template": "Dialog", "UpperForm": { "firstSelectObject": "C" },
              "children": [{ "name": "C", "Button": {} }] })");
            add("NoticeForm", R"({ "NoticeForm": {}, "Rect": {} })");
            add("EmptyForm", "{}");
            std::ofstream(copy / "scenes/NextRoom.json") << "[]";
            fs::create_directories(copy / "templates/Items");
            for (const char* item : {"990001", "990002"}) {
                std::ofstream(copy / "templates/Items" / (std::string(item) + ".json"))
                    << R"({ "FunctionalityExpandItem": {} })";
            }
            return copy;
        }();
        EngineSettings settings = Settings();
        settings.assetFolder = folder.string();
        return settings;
    }
};
