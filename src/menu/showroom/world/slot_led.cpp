#include "menu/showroom/world/slot_led.h"

#include <algorithm>

#include "data/rules/showroom/income.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "race/effects/rendering/renderer_utilities.h"
#include "race/effects/shader_id_lib.h"
#include "services/time/server_clock.h"

namespace menu {

DESCRIBE(ShowRoom_SlotPortal, FIELD(_portalRenderer), FIELD(_maxFresnel), FIELD(_minFresnel));
DESCRIBE(ShowRoom_SlotLed::SlotLedColor, FIELD(StartColor), FIELD(EndColor));
DESCRIBE(ShowRoom_SlotLed, FIELD(_ledTextures), FIELD(_ledColors), FIELD(_ledMeshRenderer), FIELD(_defaultColor),
         FIELD(_slotPortal));

Tween ShowRoom_SlotPortal::OpenPortal(float duration) {
    return Tweens::Value(_minFresnel, _maxFresnel, duration, Bind(this, &ShowRoom_SlotPortal::SetFresnel));
}

Tween ShowRoom_SlotPortal::ClosePortal(float duration) {
    return Tweens::Value(_maxFresnel, _minFresnel, duration, Bind(this, &ShowRoom_SlotPortal::SetFresnel));
}

void ShowRoom_SlotPortal::SetFresnel(float value) {
    RendererUtilities::SetFloat(*_portalRenderer, ShaderIDLib::Fresnel, value, true);
}

void ShowRoom_SlotPortal::SetColor(Color color) {
    RendererUtilities::SetColor(*_portalRenderer, ShaderIDLib::Color, color, true);
}

float CalculateShowOffProgress(const ShowRoomSlot& slot, const ShowRoomlevel& level) {
    if (slot.State == ShowRoomSlotState::Claimable) return 1;
    if (slot.StartActiveTime == 0 || level.MaxShowOffTime <= 0) return 0;
    const auto left = Rules::ShowRoomMinutesLeft(slot, level, RequestResponeHandler::UtcNow());
    return Math::Clamp01(1 - static_cast<float>(left) / static_cast<float>(level.MaxShowOffTime));
}

void ShowRoom_SlotLed::SetLedState(const Shared<ShowRoomSlot>& slot, const Shared<CarData>& car,
                                   const Shared<ShowRoomlevel>& level) {
    if (!car || _ledColors.empty()) return SetDefaultLed();
    SetSlotLedState(slot->State);

    const int index = std::clamp(static_cast<int>(car->Quality) - 1, 0, static_cast<int>(_ledColors.size()) - 1);
    const auto& colors = _ledColors.at(index);
    _startColor = colors.StartColor;
    SetColor(Lerp(_startColor, colors.EndColor, level ? CalculateShowOffProgress(*slot, *level) : 0));
}

void ShowRoom_SlotLed::SetSlotLedState(ShowRoomSlotState state) {
    const bool earns = state >= ShowRoomSlotState::Actived;
    _ledMeshRenderer->SetEnabled(earns || state == ShowRoomSlotState::Unlocked);
    const std::size_t look = earns ? 1 : 0;
    if (!_ledMeshRenderer->IsEnabled() || look >= _ledTextures.size()) return;
    _ledMeshRenderer->Overrides().SetTexture(ShaderIDLib::MainTex, _ledTextures.at(look));
}

void ShowRoom_SlotLed::SetDefaultLed() {
    SetSlotLedState(ShowRoomSlotState::Unlocked);
    SetColor(_defaultColor);
}

void ShowRoom_SlotLed::ResetColor() {
    SetSlotLedState(ShowRoomSlotState::Actived);
    SetColor(_startColor);
}

void ShowRoom_SlotLed::SetColor(Color color) {
    RendererUtilities::SetColor(*_ledMeshRenderer, ShaderIDLib::Color, color, true);
    _slotPortal->SetColor(color);
}

}  // namespace menu
