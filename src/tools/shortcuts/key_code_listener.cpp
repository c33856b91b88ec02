#include "tools/shortcuts/key_code_listener.h"

#include "engine/core/describe.h"
#include "engine/gui/text/text.h"
#include "engine/platform/input.h"
#include "engine/platform/preferences.h"
#include "engine/platform/screen.h"
#include "tools/shortcuts/pixel_widgets.h"

namespace tools {

DESCRIBE(KeyCodeResponsePair, FIELD(Name), FIELD(KeyCode), FIELD(Response));
DESCRIBE(KeyCodeListener, FIELD(ResponseMap), FIELD(_button), METHOD(Switch));
DESCRIBE(KeyCodeListenerExtend, FIELD(GameCollection), FIELD(PlayerCollection1), FIELD(PlayerCollection2),
         FIELD(BotResponseMap), FIELD(offsetYOriginal), FIELD(offsetX), FIELD(spaceX), FIELD(spaceY), FIELD(width),
         FIELD(height), FIELD(_button), FIELD(_rows), FIELD(_enemySection));
DESCRIBE(MethodInvoker, FIELD(Event), METHOD(Invoke));

namespace {

void RespondToKeys(const std::vector<KeyCodeResponsePair>& pairs) {
    for (const auto& pair : pairs) {
        if (Input::KeyWentDown(pair.KeyCode)) pair.Response.Raise();
    }
}

}  // namespace

void KeyCodeListener::SwitchVisible() {
    Preferences::SetInt(Key, Preferences::GetInt(Key) < 1 ? 1 : 0);
}

void KeyCodeListener::WhenCreated() {
    constexpr Vector2 size{250, 25};
    for (const auto& pair : ResponseMap) {
        const Vector2 corner(0, size.y * static_cast<float>(_buttons.size()));
        _buttons.push_back(PixelWidgets::AddButton(_button, GetObject(), corner, size,
                                                   fmt::format("{} - {}", EnumName(pair.KeyCode), pair.Name),
                                                   [response = pair.Response] { response.Raise(); }));
    }
}

void KeyCodeListener::EachFrame() {
    RespondToKeys(ResponseMap);
    const bool isShown = Preferences::GetInt(Key) >= 1;
    for (const auto& button : _buttons) button->GetObject()->SetActive(isShown);
}

void KeyCodeListenerExtend::WhenCreated() {
    const Vector2 size(width, height);
    _hideButton = PixelWidgets::AddButton(_button, GetObject(), Vector2(offsetX, offsetYOriginal) * 0.5f, size, "",
                                          Bind(this, [this] { SetHide(!isHide); }));
    AddRow(GameCollection, offsetYOriginal + height);
    AddRow(PlayerCollection1, offsetYOriginal + 2 * height + spaceY);
    AddRow(PlayerCollection2, offsetYOriginal + 3 * height + 2 * spaceY);

    constexpr float sectionHeight = 100;
    PixelWidgets::Place(_enemySection, {0, offsetYOriginal + 3 * height + 3 * spaceY + 15},
                        {static_cast<float>(Screen::Size().x), sectionHeight});
    AddRow(BotResponseMap, offsetYOriginal + 3 * height + 4 * spaceY + 30);
}

void KeyCodeListenerExtend::AddRow(const Pairs& pairs, float y) {
    float x = offsetX;
    for (const auto& pair : pairs) {
        PixelWidgets::AddButton(_button, _rows, {x, y}, {width, height},
                                fmt::format("{}-{}", EnumName(pair.KeyCode), pair.Name),
                                [response = pair.Response] { response.Raise(); });
        x += width + spaceX;
    }
}

void KeyCodeListenerExtend::SetHide(bool hide) {
    isHide = hide;
    _rows->GetObject()->SetActive(!hide);
    _hideButton->FindInChildren<Text>()->SetText(hide ? "Show" : "Hide");
}

void KeyCodeListenerExtend::EachFrame() {
    RespondToKeys(PlayerCollection1);
    RespondToKeys(PlayerCollection2);
    RespondToKeys(GameCollection);
}

}  // namespace tools
