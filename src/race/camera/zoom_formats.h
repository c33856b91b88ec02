#pragma once

#include <vector>

#include "engine/core/described.h"
#include "race/layer.h"

namespace race {

enum class CamModeType { Default, Nitro, Booster, Blink, Meteor, ThunderBolt, Fiction };
DESCRIBED_ENUM(CamModeType);

enum class CamModeState {
    Default,
    In,   ///< Easing back.
    Out,  ///< Widened.
};
DESCRIBED_ENUM(CamModeState);

/// How an effect changes the driving camera's field of view.
struct CamFormat {
    DESCRIBED(CamFormat);

    bool Is(CamModeType otherType, CamModeState otherState) const { return type == otherType && state == otherState; }

    CamModeType type = CamModeType::Default;
    CamModeState state = CamModeState::Default;
    float fovScaler = 1;
    float lerpParamScaler = 1;  ///< Multiplies the easing rate.
};

/// The zoom requests that are active. Removing an effect's zoom-out leaves its zoom-in, so that the camera eases back
/// at that effect's rate.
class ListCamFormat {
public:
    /// The request that the camera follows now. Each call may drop one zoom-in that is no longer needed.
    CamFormat GetValue();

    /// Unlike the others it does not stack.
    void AddNitroZoomOut();
    void AddBoosterZoomOut() { AddZoomOut(CamModeType::Booster); }
    void AddBlinkZoomOut() { AddZoomOut(CamModeType::Blink); }
    void AddMeteorZoomOut() { AddZoomOut(CamModeType::Meteor); }
    void AddThunderBoltZoomOut() { AddZoomOut(CamModeType::ThunderBolt); }
    void AddFictionZoomOut() { AddZoomOut(CamModeType::Fiction); }
    void AddDefault() { _data.emplace_back(); }

    void RemoveNitroZoomOut() { RemoveZoomOut(CamModeType::Nitro); }
    void RemoveBoosterZoomOut() { RemoveZoomOut(CamModeType::Booster); }
    void RemoveBlinkZoomOut() { RemoveZoomOut(CamModeType::Blink); }
    void RemoveMeteorZoomOut() { RemoveZoomOut(CamModeType::Meteor); }
    void RemoveThunderBoltZoomOut() { RemoveZoomOut(CamModeType::ThunderBolt); }
    void RemoveFictionZoomOut() { RemoveZoomOut(CamModeType::Fiction); }
    void RemoveDefault() { RemoveFirst(CamModeType::Default, CamModeState::Default); }

private:
    void AddZoomOut(CamModeType type);
    void RemoveZoomOut(CamModeType type);
    void RemoveFirst(CamModeType type, CamModeState state);

    std::vector<CamFormat> _data;  ///< Oldest first.
};

}  // namespace race
