#pragma once

#include <string>

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "tools/layer.h"

namespace tools {

/// A cell of the item tool: a button or a toggle, with an icon or a text.
class ItemUI : public Component {
public:
    DESCRIBED(ItemUI);

    void ButtonOption(bool useToggle);
    void SetText(std::string content) { Text->SetText(std::move(content)); }
    void SetImage(Weak<Sprite> sprite) { Icon->SetSprite(sprite); }
    void SetImageActive(bool isActive) { Icon->GetObject()->SetActive(isActive); }
    void SetTextActive(bool isActive) { Text->GetObject()->SetActive(isActive); }

    Weak<engine::Button> Button;
    Weak<engine::Toggle> Toggle;
    Weak<Image> Icon;
    Weak<engine::Text> Text;
};

}  // namespace tools
