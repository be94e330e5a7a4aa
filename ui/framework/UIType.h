#pragma once

enum class UIFormType { Normal = 0, Fixed = 1, PopUp = 2 };
enum class UIFormShowMode { Normal = 0, HideOther = 1 };
enum class UIFormLucenyType { Lucency = 0, Translucence = 1, ImPenetrable = 2, Pentrate = 3 };

// How a form is shown. Each form writes its own in OnAwake.
struct UIType {
    bool IsClearStack = false;
    UIFormType UIForms_Type = UIFormType::Normal;   // the layer; Fixed forms don't take the focus
    UIFormShowMode UIForms_ShowMode = UIFormShowMode::Normal;
    UIFormLucenyType UIForm_LucencyType = UIFormLucenyType::Lucency;
};
