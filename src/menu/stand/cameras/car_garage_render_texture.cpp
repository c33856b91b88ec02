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

    _isAskedFor = true;
    FitPicture();
    rawImage->SetTexture(_picture->Texture);
    rawImage->SetEnabled(true);
    Global<StandViews>().Filmed.at(showOnlyCar) = this;
    (showOnlyCar ? EventManager::SetCarOnlyCameraTexture : EventManager::OnShowCamGarage).Raise(_picture->Texture);
}

void CarGarageRenderTexture::FitPicture() {
    const Vector2 size = ViewSizeOf(rawImage, _renderScale);
    const auto fits = [&](const auto& view) {
        return view && view->showOnlyCar == showOnlyCar && view->_picture && view->_picture->Texture->Size() == size;
    };
    if (fits(this)) return;

    const auto& views = Global<StandViews>().All;
    const auto sharing = std::ranges::find_if(views, fits);
    _picture = sharing != views.end() ? (*sharing)->_picture : New<StandPicture>(NewViewTexture(size));
}

void CarGarageRenderTexture::AttendAll() {
    auto& views = Global<StandViews>().All;
    std::erase_if(views, [](const auto& view) { return !view; });
    for (const auto& view : views) view->Attend();
}

void CarGarageRenderTexture::Attend() {
    if (!_isAskedFor) return;
    if (!IsShown()) return Release();

    const auto filmed = Global<StandViews>().Filmed.at(showOnlyCar);
    const bool isCameraFree = filmed != this && !(filmed && filmed->IsShown());
    const auto shown = _picture;
    FitPicture();
    if (isCameraFree || shown != _picture) OnInit();
}

bool CarGarageRenderTexture::IsShown() const {
    return IsActiveAndEnabled() && !IsHidden(*this);
}

void CarGarageRenderTexture::ClearRenderTexture() {
    if (_picture) _picture->Texture->Clear();
}

void CarGarageRenderTexture::Release() {
    if (!_picture) return;

    _picture = nullptr;
    if (!rawImage) return;
    rawImage->SetTexture(nullptr);
    rawImage->SetEnabled(false);  // Without a picture it would be white.
}

bool CarGarageRenderTexture::IsInView(Weak<Texture> texture) {
    if (!texture) return false;
    return std::ranges::any_of(Global<StandViews>().All, [&](const auto& view) {
        return view && view->_picture && view->_picture->Texture == texture && view->IsShown();
    });
}

}  // namespace menu
