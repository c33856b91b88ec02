#include "menu/stand/cameras/car_garage_render_texture.h"

#include <algorithm>
#include <array>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/hidden.h"
#include "menu/stand/cameras/view_texture.h"
#include "menu/stand/events.h"

namespace menu {
namespace {

struct StandViews {
    std::vector<Weak<CarGarageRenderTexture>> All;
    /// Who has the garage's camera, and who the one that films only the car.
    std::array<Weak<CarGarageRenderTexture>, 2> Filmed;
};

}  // namespace

DESCRIBE(CarGarageRenderTexture, FIELD(showOnlyCar), FIELD(_renderScale), FIELD(rawImage).Optional(), METHOD(OnInit),
         METHOD(ClearRenderTexture));

void CarGarageRenderTexture::WhenCreated() {
    Global<StandViews>().All.emplace_back(this);
}

void CarGarageRenderTexture::OnInit() {
    if (!rawImage) rawImage = Find<Image>();
    if (!rawImage) return;

    FitTexture();
    rawImage->SetTexture(_renderTexture);
    rawImage->SetEnabled(true);
    Global<StandViews>().Filmed.at(showOnlyCar) = this;
    (showOnlyCar ? EventManager::SetCarOnlyCameraTexture : EventManager::OnShowCamGarage).Raise(_renderTexture);
}

void CarGarageRenderTexture::FitTexture() {
    _renderTexture = FitViewTexture(rawImage, _renderTexture, _renderScale);
}

void CarGarageRenderTexture::EachFrame() {
    if (!_renderTexture) return;

    const auto filmed = Global<StandViews>().Filmed.at(showOnlyCar);
    const bool isCameraFree = filmed != this && !(filmed && filmed->IsShown());
    const auto shown = _renderTexture;
    FitTexture();
    if (isCameraFree || shown != _renderTexture) OnInit();
}

bool CarGarageRenderTexture::IsShown() const {
    return IsActiveAndEnabled() && !IsHidden(*this);
}

void CarGarageRenderTexture::ClearRenderTexture() {
    if (_renderTexture) _renderTexture->Clear();
}

void CarGarageRenderTexture::WhenDestroyed() {
    if (rawImage) rawImage->SetTexture(nullptr);
    if (_renderTexture) Destroy(_renderTexture);
}

bool CarGarageRenderTexture::IsInView(Weak<Texture> texture) {
    if (!texture) return false;
    auto& views = Global<StandViews>().All;
    std::erase_if(views, [](const auto& view) { return !view; });
    return std::ranges::any_of(views,
                               [&](const auto& view) { return view->_renderTexture == texture && view->IsShown(); });
}

}  // namespace menu
