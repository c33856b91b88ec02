#pragma once

#include <string>

#include "engine/gui/controls/control.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/platform/key.h"

namespace engine {

/// What the player may type.
enum class InputKind { Line, Lines, Integer, Decimal, Password };
DESCRIBED_ENUM(InputKind);

/// Text that the player edits while its object is selected. Tags are shown as typed.
class InputField : public Control, public ISelectHandler {
public:
    DESCRIBED(InputField);
    InputField() : Control(Colors::White) {}

    const std::string& GetText() const { return _value; }
    /// Cut to the limit, but not otherwise checked. Notifies only on a change.
    void SetText(std::string text);
    void SetTextWithoutNotify(std::string text);

    /// 0 is no limit.
    int CharacterLimit() const { return _characterLimit; }
    void SetCharacterLimit(int limit) { _characterLimit = limit; }
    void SetKind(InputKind kind);

    /// In characters.
    int CaretPosition() const { return _caret; }
    void SetCaretPosition(int position);
    void MoveCaretToEnd();

    /// `Select` begins the editing.
    bool IsEditing() const { return _isEditing; }
    void EndEditing();

    void OnPointerDown(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

    Event<std::string> OnValueChanged;
    /// Return was pressed. `OnEndEdit` follows.
    Event<std::string> OnSubmit;
    Event<std::string> OnEndEdit;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    void PressKey(Key key);
    void Type(std::string_view typed);
    bool Accepts(char32_t character, std::u32string_view text, int position) const;
    void Erase(int from, int to);
    /// The caret place one symbol before (-1) or after (1) the present one.
    int StepCaret(int direction) const;
    void ShowValue();
    void ShowCaret();
    void ScrollTo(Vector2 scroll);

    std::string _value;
    InputKind _kind = InputKind::Line;
    int _characterLimit = 0;
    Weak<Text> _text;                ///< Slides within its parent, which should clip it, to keep the caret in view.
    Weak<SceneObject> _placeholder;  ///< Active while the field is empty.

    bool _isEditing = false;
    int _caret = 0;
    float _blinkSeconds = 0;
    Vector2 _scroll;
    Weak<Image> _caretBar;
};

}  // namespace engine
