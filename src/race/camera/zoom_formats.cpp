/*
 * Holds the zoom requests of the race's effects and picks the one to follow. Starting an effect
 * appends a widened entry; ending it removes that entry and appends an ease back in its place.
 * `GetValue` also prunes the list as it reads, so calling it more often drops old entries sooner.
 */
#include "race/camera/zoom_formats.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace race {

DESCRIBE_ENUM(CamModeType, Default, Nitro, Booster, Blink, Meteor, ThunderBolt, Fiction);
DESCRIBE_ENUM(CamModeState, Default, In, Out);
DESCRIBE(CamFormat, FIELD(type), FIELD(state), FIELD(fovScaler), FIELD(lerpParamScaler));

namespace {

struct EffectZoom {
    CamModeType Type;
    float Widening;
    float RateOut;
    float RateIn;
};

constexpr EffectZoom EffectZooms[] = {
    {CamModeType::Nitro, 1.3f, 1.5f, 0.5f},        {CamModeType::Booster, 1.25f, 1.5f, 0.5f},
    {CamModeType::Blink, 1.3f, 2.5f, 2.5f},        {CamModeType::Meteor, 1.3f, 1.5f, 0.5f},
    {CamModeType::ThunderBolt, 1.25f, 1.5f, 0.5f}, {CamModeType::Fiction, 1.25f, 1.5f, 0.5f},
};

const EffectZoom& ZoomOf(CamModeType type) {
    // The type must be in the table. `Default` is not, and the add and remove methods do not pass
    // it here.
    return *std::ranges::find(EffectZooms, type, &EffectZoom::Type);
}

}  // namespace

CamFormat ListCamFormat::GetValue() {
    // A single entry is returned without being dropped, so a lone ease back stays until another
    // request joins it.
    if (_data.size() < 2) return _data.empty() ? CamFormat() : _data.front();

    const auto firstIn = std::ranges::find(_data, CamModeState::In, &CamFormat::state);
    if (firstIn == _data.end()) {
        // With nothing easing back, blink wins over nitro, and otherwise the oldest entry is used.
        for (const auto type : {CamModeType::Blink, CamModeType::Nitro}) {
            if (const auto found = std::ranges::find(_data, type, &CamFormat::type); found != _data.end())
                return *found;
        }
    } else if (const auto firstOut = std::ranges::find(_data, CamModeState::Out, &CamFormat::state);
               firstOut != _data.end()) {
        // Copied before the erase, which shifts the elements and invalidates the iterator.
        const CamFormat widened = *firstOut;
        _data.erase(firstIn);
        return widened;
    } else if (_data.front().type != CamModeType::Booster) {
        // With no widening left, the oldest entry gives way unless it is a booster's. Nitro then
        // meteor, both easing back, yields meteor. At least two entries were present, so one
        // remains.
        _data.erase(_data.begin());
    }
    return _data.front();
}

void ListCamFormat::AddNitroZoomOut() {
    const auto isNitro = [](const CamFormat& each) { return each.Is(CamModeType::Nitro, CamModeState::Out); };
    if (std::ranges::none_of(_data, isNitro)) AddZoomOut(CamModeType::Nitro);
}

void ListCamFormat::AddZoomOut(CamModeType type) {
    _data.push_back({type, CamModeState::Out, ZoomOf(type).Widening, ZoomOf(type).RateOut});
}

void ListCamFormat::RemoveZoomOut(CamModeType type) {
    // Takes off only the oldest match, so two stacked boosters need two removals. The ease back is
    // appended even if nothing matched.
    RemoveFirst(type, CamModeState::Out);
    _data.push_back({type, CamModeState::In, 1, ZoomOf(type).RateIn});
}

void ListCamFormat::RemoveFirst(CamModeType type, CamModeState state) {
    const auto found = std::ranges::find_if(_data, [&](const CamFormat& each) { return each.Is(type, state); });
    if (found != _data.end()) _data.erase(found);
}

}  // namespace race
