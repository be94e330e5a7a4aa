/*
 * Edits a line or several lines of text, shown by a label below the object. The caret counts
 * characters, not bytes, so Type, Erase and MoveCaret split the text into characters and hand the
 * result to Replace, which stores it, shows it and reports a change. Edit and EndEditing enclose
 * the time in which OnUpdate reads keys and moves the caret mark. Both also switch the input's
 * typing mode when TakesKeys holds.
 */
#include "engine/ui/controls/InputField.h"

#include "engine/data/Text.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"
#include "engine/ui/Rect.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(InputField) {
    Field("limit", &InputField::limit);
    Field("severalLines", &InputField::severalLines);
    // Data sets the text silently, without a call to onChanged.
    Property("text", &InputField::Text, &InputField::SetTextSilently);
    Property("hint", &InputField::HintText, &InputField::SetHintText);
    Property("hintKey", &InputField::HintKey, &InputField::SetHintKey);
    Operation("Edit", &InputField::Edit);
    Operation("Clear", &InputField::Clear);
}

void InputField::SetText(const std::string& value) {
    std::string before = text;
    SetTextSilently(value);
    if (text != before) onChanged(text);
}

void InputField::SetTextSilently(const std::string& value) {
    // The limit applies to typing alone; text set by code is taken whole.
    text = value;
    caret = static_cast<int>(Text::Characters(text).size());
    ShowText();
}

Ref<Label> InputField::Part(std::string_view name) const {
    // Even reading a hint may first have to bring in the template's parts, which changes the
    // object.
    const_cast<InputField*>(this)->NeedParts();
    Ref<SceneObject> part = object->FindBelow(name);
    return part ? part->Get<Label>() : nullptr;
}

std::string InputField::HintText() const {
    Ref<Label> hint = Part("Hint");
    return hint ? hint->Text() : "";
}
void InputField::SetHintText(const std::string& value) {
    if (Ref<Label> hint = Part("Hint")) hint->SetText(value);
}
std::string InputField::HintKey() const {
    Ref<Label> hint = Part("Hint");
    return hint ? hint->Key() : "";
}
void InputField::SetHintKey(const std::string& value) {
    if (Ref<Label> hint = Part("Hint")) hint->SetKey(value);
}

void InputField::Edit() {
    if (!IsInteractable() || isEditing) return;
    // Selects before typing is switched on: a field that loses the selection ends its editing and
    // switches typing off.
    Select();
    isEditing = true;
    firstFrame = Time::Frame();
    if (TakesKeys()) Input::SetTyping(true);
    blinkStart = Time::Real();
    MoveCaretToEnd();
    ShowText();
}

void InputField::EditByKeyboard() {
    using enum Input::Controller;
    if (Input::LastController() != Gamepad && Input::LastController() != Touch) Edit();
}

void InputField::EndEditing() {
    // Cancel, deselection and disabling may follow each other; only the first one after an Edit
    // does anything.
    if (!std::exchange(isEditing, false)) return;
    if (TakesKeys()) Input::SetTyping(false);
    ShowText();
}

// --- Keys

void InputField::Type(std::string_view typed) {
    std::u32string characters = Text::Characters(text);
    int units = Text::LengthInUtf16(text);
    int place = caret;
    for (char32_t character : Text::Characters(typed)) {
        if (character < ' ' && !(character == '\n' && severalLines)) continue;
        // The limit counts UTF-16 units, where a character above 0xFFFF takes two. With a limit of
        // 5 and 4 units used, such a character would make 6, so it and all that follows are
        // dropped, while what came before it stays.
        units += character > 0xFFFF ? 2 : 1;
        if (limit > 0 && units > limit) break;
        characters.insert(characters.begin() + place++, character);
    }
    Replace(std::move(characters), place);
}

void InputField::Erase(int count) {
    std::u32string characters = Text::Characters(text);
    // A positive count erases before the caret, a negative one after it. With the caret at 3 of 5,
    // Erase(1) removes 2 to 3 and Erase(-1) removes 3 to 4. At either end the range is empty and
    // nothing is reported.
    int from = std::clamp(caret - std::max(count, 0), 0, caret);
    int to = std::clamp(caret + std::max(-count, 0), caret, static_cast<int>(characters.size()));
    characters.erase(static_cast<size_t>(from), static_cast<size_t>(to - from));
    Replace(std::move(characters), from);
}

// The text stays the same, so this calls no listeners; Replace keeps the caret in range and
// restarts its blinking.
void InputField::MoveCaret(int count) { Replace(Text::Characters(text), caret + count); }
void InputField::MoveCaretToEnd() { caret = static_cast<int>(Text::Characters(text).size()); }

void InputField::Submit() { onSubmitted(text); }

void InputField::Replace(std::u32string characters, int newCaret) {
    std::string now = Text::FromCharacters(characters);
    caret = std::clamp(newCaret, 0, static_cast<int>(characters.size()));
    // The caret shows right after each key instead of vanishing in the middle of typing.
    blinkStart = Time::Real();
    bool changed = now != text;
    text = std::move(now);
    ShowText();
    // Comes last, so that listeners find the new text and caret already in place.
    if (changed) onChanged(text);
}

// --- What shows

void InputField::ShowText() {
    if (Ref<Label> label = Part("Text")) {
        label->tags = false;
        label->wrap = severalLines;
        label->SetText(text);
    }
    // The hint goes as soon as editing starts, even while the text is still empty.
    if (Ref<Label> hint = Part("Hint")) hint->object->SetActive(text.empty() && !isEditing);
    ShowCaret();
}

// A line longer than the field is moved so that the caret stays in sight.
void InputField::ShowCaret() {
    Ref<SceneObject> mark = object->FindBelow("Caret");
    Ref<Label> label = Part("Text");
    if (!mark || !label) return;
    constexpr double blink = 1.06;
    // Visible in the first half of each period, 0.53 of 1.06 seconds.
    mark->SetActive(isEditing && std::fmod(Time::Real() - blinkStart, blink) < blink / 2);
    Rect& area = label->GetRect();
    constexpr float gap = 2;   // to the character before it
    Vec2 place = label->CaretPlace(caret) + Vec2(gap, 0);
    if (!severalLines) {
        float room = area.LocalBox().high.x;
        Vec2 position = area.AnchoredPosition();
        // With room for 100 and the caret at 130, the text moves by 100 - 2 - 130 = -32. With the
        // caret at 50 the result would be 48, and the minimum keeps it at 0. Outside editing the
        // line returns to its start.
        area.SetAnchoredPosition({isEditing ? std::min(room - gap - place.x, 0.0f) : 0, position.y});
    }
    // Taken after the text has moved, so that the mark moves with it.
    mark->SetPosition(area.object->ToWorld({place, 0}));
}

void InputField::OnCreate() {
    Control::OnCreate();
    ShowText();
}

void InputField::OnDisable() {
    // Ends the editing here too, or typing would stay switched on for a field that is off.
    EndEditing();
    Control::OnDisable();
}

void InputField::OnUpdate() {
    if (!isEditing) return;
    if (TakesKeys()) ReadKeys();
    // Asked again, because a listener called from ReadKeys may have ended the editing.
    if (isEditing) ShowCaret();
}

void InputField::ReadKeys() {
    using Input::Key;
    if (Time::Frame() == firstFrame) return;   // the key that began it is none of the text
    if (!Input::TypedText().empty()) Type(Input::TypedText());
    if (Input::Repeats(Key::Backspace)) Erase(1);
    if (Input::Repeats(Key::Delete)) Erase(-1);
    if (Input::Repeats(Key::Left)) MoveCaret(-1);
    if (Input::Repeats(Key::Right)) MoveCaret(1);
    if (Input::Repeats(Key::Home)) MoveCaret(-caret);
    if (Input::Repeats(Key::End)) MoveCaretToEnd();
    // Submit only tells the listeners; the field stays in editing unless one of them ends it.
    if (Input::WentDown(Key::Return) || Input::WentDown(Key::KeypadEnter))
        severalLines ? Type("\n") : Submit();
}

void InputField::OnPointerClick(const PointerEvent&) { Edit(); }
void InputField::OnSubmit() { Edit(); }
void InputField::OnCancel() { EndEditing(); }

void InputField::OnDeselect() {
    EndEditing();
    Control::OnDeselect();
}

// The arrow keys move the caret while the field is edited; a pad leaves it.
void InputField::OnMove(Direction direction) {
    if (!isEditing || Input::LastController() == Input::Controller::Gamepad) Control::OnMove(direction);
}
