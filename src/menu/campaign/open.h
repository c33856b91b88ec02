#pragma once

#include "data/records/enums/progression_enums.h"
#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "ui/layers/play_match_layer_data.h"

namespace data {
struct CarData;
}
namespace ui {
struct ShowLayerResponse;
}

namespace menu {

/// The campaign map.
Task<> ShowCampaignHorizontalLayer(Action<> onDone = {});
/// Of the race that its button starts.
ModePlay RulesOfNextRace();

/// The list of maps, by chapter.
Task<> ShowSelectMapLayer(Action<> onDone = {});

/// What refills the race energy.
Task<> ShowEnergyLayer(Action<> onDone = {});

/// Fills the strip of buttons below a screen that is opened with a way back. Each such opener calls it in its set-up.
void SetUpPlayMatchLayer(const Shared<ShowLayerResponse>& placed, const PlayMatchLayerData& data);

/// Says that the car carries too much. `confirmAction` races all the same.
Task<> ShowPopupSatisfyPayloadLayer(Shared<CarData> car, Action<> confirmAction, Action<> onDone = {});
/// Says that the car has too little power for the selected stage, and how to get more.
Task<> ShowPopupSatisfyPowerLayer(Action<> onDone = {});
/// Offers to start the race, once the car has the power.
Task<> ShowPopupReadyToRace(Action<> onDone = {});

}  // namespace menu
