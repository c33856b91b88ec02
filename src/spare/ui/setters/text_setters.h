#pragma once

#include <string>

#include "engine/core/string.h"
#include "engine/gui/text/text.h"
#include "engine/text/format.h"
#include "ui/layer.h"

namespace ui {

/// Writes the value of an event into a label.
class QuorUpdateTextLabel : public Component {
public:
    DESCRIBED(QuorUpdateTextLabel);

    /// A null text is an error, and empties the label.
    void SetText(const String& value);
    void SetInteger(int value) { SetText(ToText(value)); }
    void SetNumber(float value) { SetText(ToText(value)); }

    bool ToUpperCase = true;

private:
    Weak<Text> textLabel;
};

/// Sets a label's text and lays it out at once, so that its size can be read.
class SetTextLabel : public Component {
public:
    DESCRIBED(SetTextLabel);

    void SetText(std::string text);

private:
    Weak<Text> _text;
};

}  // namespace ui
