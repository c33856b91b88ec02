/*
 * Hands text on to labels, with an optional change to upper case or a layout pass straight after.
 */
#include "spare/ui/setters/text_setters.h"

#include "engine/core/describe.h"
#include "engine/text/strings.h"

namespace ui {

DESCRIBE(QuorUpdateTextLabel, FIELD(textLabel), FIELD(ToUpperCase), METHOD(SetText), METHOD(SetInteger),
         METHOD(SetNumber));
DESCRIBE(SetTextLabel, FIELD(_text), METHOD(SetText));

void QuorUpdateTextLabel::SetText(const String& value) {
    if (value.IsNull()) {
        Log::Warning("Data truyen vao khong convert duoc thanh string");
        Log::Error("{} was given a null text", GetObject()->Path());
    }
    const std::string text = value;
    // Numbers come through here too, from `SetInteger` and `SetNumber`.
    textLabel->SetText(ToUpperCase ? Strings::ToUpper(text) : text);
}

void SetTextLabel::SetText(std::string text) {
    _text->SetText(std::move(text));
    // Has to follow the new text, or the old one would be measured.
    Layout::FlushFor(_text->GetRectTransform());
}

}  // namespace ui
