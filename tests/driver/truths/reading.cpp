/*
 * Turns scene objects into what can be read on them. Read asks IsShown before it hands out a text,
 * so hidden text comes back empty, and NumbersIn makes an empty list of that, which callers must
 * check before they take a number.
 */
#include "tests/driver/truths/reading.h"

#include <cctype>

#include "engine/gui/canvas.h"
#include "engine/gui/text/text.h"
#include "engine/text/number_format.h"

namespace driver {

bool IsShown(const Weak<SceneObject>& object) {
    constexpr float SeenAlpha = 0.1f;
    if (!object || !object->IsActiveInHierarchy()) return false;

    // Starts at the object itself and climbs to the root, since one faded group hides all that is
    // below it.
    for (auto above = object; above; above = above->Parent()) {
        const auto group = above->Find<CanvasGroup>();
        if (group && group->Alpha() < SeenAlpha) return false;
    }
    return true;
}

std::string Read(const SceneMember& above, std::string_view name) {
    const auto object = above.FindDescendant(name);
    const auto text = object ? object->Find<Text>() : nullptr;
    return text && IsShown(object) ? text->PlainText() : "";
}

std::vector<int> NumbersIn(std::string_view text) {
    const auto isDigit = [&](std::size_t index) {
        return index < text.size() && std::isdigit(static_cast<unsigned char>(text[index])) != 0;
    };
    const char thousands = numberMarks.Thousands;
    std::vector<int> numbers;
    for (std::size_t index = 0; index < text.size(); ++index) {
        // With a comma as the mark, "1,150" grows as 1, 11, 115, 1150, because the comma follows a
        // digit. After any other character a digit starts a new number.
        const bool goesOn =
            index > 0 && (isDigit(index - 1) || (text[index - 1] == thousands && index > 1 && isDigit(index - 2)));
        if (!isDigit(index)) continue;
        if (!goesOn) numbers.push_back(0);
        numbers.back() = numbers.back() * 10 + (text[index] - '0');
    }
    return numbers;
}

}  // namespace driver
