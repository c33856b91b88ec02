#pragma once

#include <optional>

#include "engine/core/event.h"
#include "engine/gui/controls/control.h"
#include "ui/layer.h"
#include "ui/layers/layer_type.h"

namespace ui {

/// The area behind a popup: a tap on it closes the top layer.
class ClickHidenStack : public Control, public IClickHandler {
public:
    DESCRIBED(ClickHidenStack);
    ClickHidenStack() : Control(Colors::White, Colors::White) {}

    void OnPointerClick(const PointerEvent& event) override;

    Event<> onClick;

private:
    float timeAllowReClick = 0;  ///< Game seconds.
    LayerType layerType{};       ///< What it hides where there is no stack.

    std::optional<float> _timeClick;
};

}  // namespace ui
