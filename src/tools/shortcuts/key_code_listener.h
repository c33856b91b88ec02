#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/gui/controls/button.h"
#include "engine/platform/key.h"
#include "tools/layer.h"

namespace tools {

/// A key and what it does.
struct KeyCodeResponsePair {
    DESCRIBED(KeyCodeResponsePair);

    std::string Name;
    Key KeyCode{};
    Event<> Response;
};

/// Keyboard shortcuts. On request they also show as a column of buttons.
class KeyCodeListener : public Component {
public:
    DESCRIBED(KeyCodeListener);

    /// The preference that shows the buttons, from 1 up.
    static constexpr std::string_view Key = "show-short-cut";

    static void SwitchVisible();

private:
    void WhenCreated() override;
    void EachFrame() override;
    void Switch() { SwitchVisible(); }

    std::vector<KeyCodeResponsePair> ResponseMap;
    Weak<Button> _button;
    std::vector<Weak<Button>> _buttons;
};

/// Rows of shortcuts for the game, two players and their opponents. The opponents' have no keys, only buttons.
class KeyCodeListenerExtend : public Component {
public:
    DESCRIBED(KeyCodeListenerExtend);

private:
    using Pairs = std::vector<KeyCodeResponsePair>;

    void WhenCreated() override;
    void WhenEnabled() override { SetHide(false); }
    void EachFrame() override;

    void AddRow(const Pairs& pairs, float y);
    void SetHide(bool hide);

    Pairs GameCollection;
    Pairs PlayerCollection1;
    Pairs PlayerCollection2;
    Pairs BotResponseMap;

    // In pixels.
    float offsetYOriginal = 60;
    float offsetX = 10;
    float spaceX = 5;
    float spaceY = 20;
    float width = 70;
    float height = 25;

    bool isHide = false;
    Weak<Button> _button;
    Weak<RectTransform> _rows;  ///< Fills the canvas.
    Weak<RectTransform> _enemySection;
    Weak<Button> _hideButton;
};

/// Does what content has bound to it.
class MethodInvoker : public Component {
public:
    DESCRIBED(MethodInvoker);

    void Invoke() { Event.Raise(); }

private:
    engine::Event<> Event;
};

}  // namespace tools
