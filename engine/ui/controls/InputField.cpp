#include "engine/ui/controls/InputField.h"

#include "engine/ui/Rect.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/text/Utf8.h"

REGISTER_COMPONENT(InputField) {
    Field("limit", &InputField::limit);
    Field("severalLines", &InputField::severalLines);
    Property("text", &InputField::Text, &InputField::SetTextSilently);
    Operation("Edit", &InputField::Edit);
    Operation("Clear", &InputField::Clear);
}

void InputField::SetText(const std::string& value) {
    std::string before = text;
    SetTextSilently(value);
    if (text != before) onChanged(text);
}

void InputField::SetTextSilently(const std::string& value) {
    text = value;
    caret = static_cast<int>(Utf8::Decode(text).size());
    ShowText();
}

void InputField::Edit() {
    if (!IsInteractable() || isEditing) return;
    Select();
    isEditing = true;
    blinkStart = Time::Real();
    MoveCaretToEnd();
    ShowText();
}

void InputField::EndEditing() {
    if (!std::exchange(isEditing, false)) return;
    ShowText();
}

// --- Keys

void InputField::Type(std::string_view typed) {
    std::u32string characters = Utf8::Decode(text);
    size_t units = Utf8::CountUtf16(text);
    int place = caret;
    for (char32_t character : Utf8::Decode(typed)) {
        if (character < ' ' && !(character == '\n' && severalLines)) continue;
        units += character > 0xFFFF ? 2 : 1;
        if (limit > 0 && units > static_cast<size_t>(limit)) break;
        characters.insert(characters.begin() + place++, character);
    }
    Replace(std::move(characters), place);
}

void InputField::Erase(int count) {
    std::u32string characters = Utf8::Decode(text);
    int from = std::clamp(caret - std::max(count, 0), 0, caret);
    int to = std::clamp(caret + std::max(-count, 0), caret, static_cast<int>(characters.size()));
    characters.erase(static_cast<size_t>(from), static_cast<size_t>(to - from));
    Replace(std::move(characters), from);
}

void InputField::MoveCaret(int count) { Replace(Utf8::Decode(text), caret + count); }
void InputField::MoveCaretToEnd() { caret = static_cast<int>(Utf8::Decode(text).size()); }

void InputField::Submit() { onSubmitted(text); }

void InputField::Replace(std::u32string characters, int newCaret) {
    std::string now = Utf8::Encode(characters);
    caret = std::clamp(newCaret, 0, static_cast<int>(characters.size()));
    blinkStart = Time::Real();
    bool changed = now != text;
    text = std::move(now);
    ShowText();
    if (changed) onChanged(text);
}

// --- What shows

void InputField::ShowText() {
    Ref<SceneObject> line = object->FindBelow("Text"), hint = object->FindBelow("Hint");
    if (Ref<Label> label = line ? line->Get<Label>() : nullptr) {
        label->tags = false;
        label->wrap = severalLines;
        label->SetText(text);
    }
    if (hint) hint->SetActive(text.empty() && !isEditing);
    ShowCaret();
}

// A line longer than the field is moved so that the caret stays in sight.
void InputField::ShowCaret() {
    Ref<SceneObject> mark = object->FindBelow("Caret"), line = object->FindBelow("Text");
    Ref<Label> label = line ? line->Get<Label>() : nullptr;
    if (!mark || !label) return;
    constexpr double blink = 1.06;
    mark->SetActive(isEditing && std::fmod(Time::Real() - blinkStart, blink) < blink / 2);
    Rect& area = label->GetRect();
    Vec2 place = label->CaretPlace(caret);
    if (!severalLines) {
        float room = area.LocalBox().high.x;
        Vec2 position = area.AnchoredPosition();
        area.SetAnchoredPosition({isEditing ? std::min(room - place.x, 0.0f) : 0, position.y});
    }
    mark->SetPosition(area.object->ToWorld({place, 0}));
}

void InputField::OnCreate() {
    Control::OnCreate();
    ShowText();
}

void InputField::OnDisable() {
    EndEditing();
    Control::OnDisable();
}

void InputField::OnUpdate() {
    if (isEditing) ShowCaret();
}

void InputField::OnPointerClick(const PointerEvent&) { Edit(); }
void InputField::OnSubmit() { Edit(); }
void InputField::OnCancel() { EndEditing(); }

void InputField::OnDeselect() {
    EndEditing();
    Control::OnDeselect();
}

// The arrow keys move the caret while the field is edited.
void InputField::OnMove(Direction direction) {
    if (!isEditing) Control::OnMove(direction);
}
