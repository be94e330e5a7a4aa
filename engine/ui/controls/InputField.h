#pragma once

#include "engine/ui/controls/Control.h"

// A line of text that the player writes. It is being edited from a click, a submit or Edit() on until the
// selection goes elsewhere. Below it lie "Text" and "Hint", and "Caret", which stands where the next
// character goes.
class InputField : public Control {
public:
    int limit = 0;   // in UTF-16 units, as saved names are counted; 0 is none
    bool severalLines = false;
    Event<const std::string&> onChanged;     // only when the text really changes, also from code
    Event<const std::string&> onSubmitted;   // with the Enter key

    const std::string& Text() const { return text; }
    void SetText(const std::string& value);   // the caret goes to the end
    void SetTextSilently(const std::string& value);
    void Clear() { SetText(""); }

    // Shows while the field is empty; a key follows the language.
    std::string HintText() const;
    void SetHintText(const std::string& value);
    std::string HintKey() const;
    void SetHintKey(const std::string& value);

    void Edit();
    // For a form that has just opened: whoever has a keyboard types at once, but the keys on a telephone's screen
    // wait for a tap, since they hide the buttons.
    void EditByKeyboard();
    void EndEditing();
    bool IsEditing() const { return isEditing; }

    // What the keys do.
    void Type(std::string_view typed);
    void Erase(int characters);   // before the caret; behind it when negative
    void MoveCaret(int characters);
    void MoveCaretToEnd();
    int Caret() const { return caret; }
    void Submit();

    void OnCreate() override;
    void OnDisable() override;
    void OnUpdate() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;
    void OnCancel() override;
    void OnDeselect() override;
    void OnMove(Direction direction) override;

protected:
    virtual bool TakesKeys() const { return true; }   // and opens the keyboard of the screen

private:
    void Replace(std::u32string characters, int newCaret);
    void ShowText();
    void ShowCaret();
    Ref<Label> Part(std::string_view name) const;
    void ReadKeys();

    std::string text;
    int caret = 0;   // characters before it
    bool isEditing = false;
    double blinkStart = 0;   // real time
    long firstFrame = 0;     // of the editing
};
