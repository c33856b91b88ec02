#pragma once

#include <optional>

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "ui/layer.h"

namespace ui {

/// Covers the menu with a spinner while it waits for the server; a `ResponseCover` shows it. If no answer comes
/// it offers a way out, and at last goes by itself.
class ResponseLoadinglayer : public Component {
public:
    DESCRIBED(ResponseLoadinglayer);

    void ShowLoadingLayer(bool isShow);
    /// Whether the player has just closed it, and what it stood for may still be under way.
    bool HasJustBeenClosed() const;

private:
    void WhenCreated() override;
    void EachFrame() override;
    Routine OfferExit();
    void GiveUp();
    void Close();

    Weak<CanvasGroup> canvasGroup;
    Weak<Transform> _iconTransform;
    Weak<Button> exitButton;
    float _rotateSpeed = 100;  ///< Degrees a second.
    float timeShowExit = 8;
    float _secondsToShade = 0.5f;  ///< A car takes less to open.
    float _fadeSeconds = 0.15f;
    std::optional<float> _closedAt;
};

}  // namespace ui
