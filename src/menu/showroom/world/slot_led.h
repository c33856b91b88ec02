#pragma once

#include <vector>

#include "data/records/cars/car_data.h"
#include "data/records/showroom/showroom_config.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/animation/tween.h"
#include "engine/render/renderer.h"
#include "menu/layer.h"

namespace menu {

/// The glowing surface that a car rises through.
class ShowRoom_SlotPortal : public Component {
public:
    DESCRIBED(ShowRoom_SlotPortal);

    void Show(bool isShown) { _portalRenderer->GetObject()->SetActive(isShown); }
    Tween OpenPortal(float duration);
    Tween ClosePortal(float duration);
    void SetColor(Color color);

private:
    void WhenCreated() override { Show(false); }
    void SetFresnel(float value);

    Weak<Renderer> _portalRenderer;
    float _maxFresnel = -0.2f;  ///< Open.
    float _minFresnel = 3;      ///< Closed.
};

/// The light around a slot. It has the colour of its car's quality, and goes from one shade to the other as the car's
/// period runs.
class ShowRoom_SlotLed : public Component {
public:
    DESCRIBED(ShowRoom_SlotLed);

    struct SlotLedColor {
        DESCRIBED(SlotLedColor);

        Color StartColor;
        Color EndColor;
    };

    void SetLedState(const Shared<ShowRoomSlot>& slot, const Shared<CarData>& car, const Shared<ShowRoomlevel>& level);
    /// For a slot without a car.
    void SetDefaultLed();
    /// For a car whose period begins.
    void ResetColor();

private:
    void SetSlotLedState(ShowRoomSlotState state);
    void SetColor(Color color);

    std::vector<Weak<Texture>> _ledTextures;  ///< For a free slot, and for a car that earns.
    std::vector<SlotLedColor> _ledColors;     ///< By quality, from the lowest.
    Weak<Renderer> _ledMeshRenderer;
    Color _defaultColor;
    Weak<ShowRoom_SlotPortal> _slotPortal;

    Color _startColor;
};

/// How far a car's period has come, from 0 to 1, on the server's clock.
float CalculateShowOffProgress(const ShowRoomSlot& slot, const ShowRoomlevel& level);

}  // namespace menu
