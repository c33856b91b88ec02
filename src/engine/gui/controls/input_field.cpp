#include "engine/gui/controls/input_field.h"

#include <algorithm>
#include <utility>

#include <glm/common.hpp>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/desktop.h"
#include "engine/platform/input.h"
#include "engine/text/strings.h"

namespace engine {

DESCRIBE_ENUM(InputKind, Line, Lines, Integer, Decimal, Password);
DESCRIBE(InputField, FIELD(_value), FIELD(_kind), FIELD(_characterLimit), FIELD(_text), FIELD(_placeholder).Optional(),
         FIELD(OnValueChanged), FIELD(OnSubmit), FIELD(OnEndEdit), METHOD(SetText));

namespace {

constexpr float BlinkPeriod = 1.0f;
constexpr float CaretWidth = 4;
/// In ems from the baseline.
constexpr float CaretBottom = -0.2f;
constexpr float CaretHeight = 1.15f;

}  // namespace

void InputField::SetText(std::string text) {
    const std::string before = _value;
    SetTextWithoutNotify(std::move(text));
    if (_value != before) OnValueChanged.Raise(_value);
}

void InputField::SetTextWithoutNotify(std::string text) {
    std::u32string characters = Strings::ToCodePoints(text);
    if (_characterLimit > 0 && std::ssize(characters) > _characterLimit) characters.resize(_characterLimit);
    _value = Strings::FromCodePoints(characters);
    SetCaretPosition(_caret);
    ShowValue();
}

void InputField::SetKind(InputKind kind) {
    _kind = kind;
    ShowValue();
}

void InputField::SetCaretPosition(int position) {
    _caret = std::clamp(position, 0, static_cast<int>(Strings::ToCodePoints(_value).size()));
    _blinkSeconds = 0;
}

void InputField::MoveCaretToEnd() {
    SetCaretPosition(std::numeric_limits<int>::max());
}

void InputField::EndEditing() {
    if (PointerRouter::Selected() == GetObject()) PointerRouter::SetSelected(nullptr);
    OnDeselect();
}

void InputField::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    const auto rect = _text->GetRectTransform();
    const auto local = rect->ScreenToLocal(event.Position);
    if (!_isEditing || !local) return;

    SetCaretPosition(_text->CurrentLayout().CaretAt(_text->Shaped(), *local - rect->LocalRect().Min()));
}

void InputField::OnSelect() {
    if (!AcceptsInput()) return;

    _isEditing = true;
    Input::SetTextWanted(true);
    MoveCaretToEnd();
}

void InputField::OnDeselect() {
    if (!std::exchange(_isEditing, false)) return;

    Input::SetTextWanted(false);
    if (_caretBar) _caretBar->SetEnabled(false);
    if (_text) ScrollTo({});
    OnEndEdit.Raise(_value);
}

void InputField::WhenEnabled() {
    Control::WhenEnabled();
    ShowValue();
}

void InputField::WhenDisabled() {
    Control::WhenDisabled();
    EndEditing();
}

void InputField::EachFrame() {
    if (!_isEditing) return;
    if (!AcceptsInput()) return EndEditing();

    for (const InputEvent& event : Input::Events()) {
        if (event.Kind == InputEvent::Type::Text) Type(event.Text);
        if (event.Kind == InputEvent::Type::KeyDown) PressKey(event.Code);
        if (!_isEditing) return;
    }
    ShowCaret();
}

void InputField::PressKey(Key key) {
    switch (key) {
        case Key::Backspace: return Erase(StepCaret(-1), _caret);
        case Key::Delete: return Erase(_caret, StepCaret(1));
        case Key::LeftArrow: return SetCaretPosition(StepCaret(-1));
        case Key::RightArrow: return SetCaretPosition(StepCaret(1));
        case Key::Home: return SetCaretPosition(0);
        case Key::End: return MoveCaretToEnd();
        case Key::Escape: return EndEditing();
        case Key::Return:
            if (_kind == InputKind::Lines) return Type("\n");
            OnSubmit.Raise(_value);
            if (IsAlive()) EndEditing();
            return;
        case Key::V:
            if (Input::IsKeyHeld(Key::LeftControl) || Input::IsKeyHeld(Key::RightControl))
                Type(Desktop::ClipboardText());
            return;
        default: return;
    }
}

void InputField::Type(std::string_view typed) {
    std::u32string text = Strings::ToCodePoints(_value);
    for (const char32_t character : Strings::ToCodePoints(typed)) {
        if (_characterLimit > 0 && std::ssize(text) >= _characterLimit) break;
        if (Accepts(character, text, _caret)) text.insert(_caret++, 1, character);
    }
    SetText(Strings::FromCodePoints(text));
}

bool InputField::Accepts(char32_t character, std::u32string_view text, int position) const {
    if (character < U' ' || character == U'\x7F') return character == U'\n' && _kind == InputKind::Lines;
    if (_kind != InputKind::Integer && _kind != InputKind::Decimal) return true;

    if (position == 0 && text.starts_with(U'-')) return false;
    if (character == U'-') return position == 0;
    if (character == U'.') return _kind == InputKind::Decimal && text.find(U'.') == text.npos;
    return character >= U'0' && character <= U'9';
}

void InputField::Erase(int from, int to) {
    _caret = from;
    SetText(Strings::FromCodePoints(Strings::ToCodePoints(_value).erase(from, to - from)));
}

int InputField::StepCaret(int direction) const {
    const auto starts = FindSymbolStarts(Strings::ToCodePoints(_value));
    const int count = static_cast<int>(starts.size());
    int place = _caret + direction;
    while (place > 0 && place < count && !starts[place]) place += direction;
    return std::clamp(place, 0, count);
}

void InputField::ShowValue() {
    _text->SetRichText(false);
    _text->SetWraps(_kind == InputKind::Lines);
    const bool isSecret = _kind == InputKind::Password;
    _text->SetText(isSecret ? Strings::FromCodePoints(std::u32string(Strings::ToCodePoints(_value).size(), U'\u2022'))
                            : _value);
    if (_placeholder) _placeholder->SetActive(_value.empty());
}

void InputField::ShowCaret() {
    if (!_caretBar) {
        const auto rect = RectTransform::Create("Caret", _text);
        rect->SetAnchors({}, {});
        rect->SetPivot({});
        _caretBar = rect->GetObject()->Add<Image>();
        _caretBar->SetCatchesTouches(false);
    }

    const TextLayout& layout = _text->CurrentLayout();
    const Vector2 size(CaretWidth, CaretHeight * layout.FontSize());
    const Vector2 corner = layout.CaretPosition(_text->Shaped(), _caret) + Vector2(0, CaretBottom * layout.FontSize());
    _caretBar->GetRectTransform()->SetSize(size);
    _caretBar->GetRectTransform()->SetAnchoredPosition(corner);
    _caretBar->SetColor(_text->GetColor());
    _caretBar->SetEnabled(Math::Repeat(_blinkSeconds, BlinkPeriod) < BlinkPeriod / 2);
    _blinkSeconds += Time::UnscaledDelta();

    // As little as shows the caret.
    Vector2 scroll = glm::min(corner, 0.0f) + glm::max(corner + size - _text->GetRectTransform()->Size(), 0.0f);
    scroll[_kind == InputKind::Lines ? AxisX : AxisY] = 0;
    ScrollTo(scroll);
}

void InputField::ScrollTo(Vector2 scroll) {
    const auto rect = _text->GetRectTransform();
    rect->SetAnchoredPosition(rect->AnchoredPosition() + std::exchange(_scroll, scroll) - scroll);
}

}  // namespace engine
