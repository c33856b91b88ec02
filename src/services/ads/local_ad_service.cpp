/*
 * Plays the part of an ad network with two sets of unit ids. Load puts an id in the loading set,
 * FinishLoading moves it to the ready set a frame later, and Show takes it out and opens a card.
 * The card's callback leads to FinishShowing, which raises the closing events.
 */
#include "services/ads/local_ad_service.h"

#include "engine/content/content.h"
#include "engine/core/global.h"
#include "engine/platform/device.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scene.h"
#include "engine/tasks/wait.h"
#include "services/ads/ad_test_card.h"

namespace services {

Shared<IAdService>& IAdService::Current() {
    auto& service = Global<Shared<IAdService>>();
    // Made on the first call that finds the slot empty, so a service put there earlier is kept.
    if (!service) service = New<LocalAdService>();
    return service;
}

Task<> LocalAdService::Initialize(std::string sdkKey) {
    if (sdkKey.empty()) throw ArgumentError("The ad service has no key");
    _isInitialized = true;
    co_return;
}

void LocalAdService::Load(AdUnit unit) {
    // The insert fails for an id that is already loading, so repeated calls lead to one result.
    // Before Initialize a load is dropped without an event.
    if (_isInitialized && _loading.insert(unit.Id).second) FinishLoading(std::move(unit));
}

Task<> LocalAdService::FinishLoading(AdUnit unit) {
    co_await NextFrame();
    // Removed before the events are raised, so that a handler can load the same unit again at
    // once.
    _loading.erase(unit.Id);
    if (Device::NetworkReachability() == Reachability::None) co_return CallbacksOf(unit).OnLoadFailed.Raise();

    _ready.insert(unit.Id);
    CallbacksOf(unit).OnLoaded.Raise();
}

void LocalAdService::Show(AdUnit unit, std::string placement) {
    // The open card is tested first, so a unit refused for that reason stays ready. Past this line
    // it has been used up.
    if (_card || _ready.erase(unit.Id) == 0) return CallbacksOf(unit).OnDisplayFailed.Raise();

    const AdInfo ad{
        .Unit = unit, .Placement = placement, .NetworkName = "test_card", .Revenue = 0, .RevenuePrecision = "exact"};
    _card = Instantiate(Content::Load<AdTestCard>("Ads/TestCard"));
    Scenes::KeepAcrossLoads(_card);
    _card->Open(unit.Format, Bind(this, [this, ad](bool wasWatched) { FinishShowing(ad, wasWatched); }));
    CallbacksOf(unit).OnDisplayed.Raise();
}

void LocalAdService::FinishShowing(const AdInfo& ad, bool wasWatched) {
    // Cleared before the events, so that a handler may show another ad.
    _card = nullptr;
    auto& callbacks = CallbacksOf(ad.Unit);
    if (wasWatched) callbacks.OnRevenuePaid.Raise(ad);
    if (wasWatched && ad.Unit.Format == AdsFormat::Reward) callbacks.OnRewardReceived.Raise(ad);
    callbacks.OnClosed.Raise();
}

}  // namespace services
