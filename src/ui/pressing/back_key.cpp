#include "ui/pressing/back_key.h"

#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/gui/controls/button.h"
#include "engine/platform/input.h"
#include "services/cache/back_key.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/events/screen_events.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_ok_helper.h"

namespace ui {

DESCRIBE(HandleAndroidBack, FIELD(layerCampaign), FIELD(_layerCantEscapes), FIELD(ClickBack).Optional());
DESCRIBE(EscEscape, FIELD(IsHideStack), FIELD(LayerType), FIELD(OnExit), FIELD(OnEscape));
DESCRIBE(BackKeyButton, FIELD(LayerType));
DESCRIBE(BackKeyHides, FIELD(LayerType), FIELD(OnClose));

namespace {

/// When a `BackKeyHides` was last in view.
struct BoxInView {
    int Frame = -2;
};

/// Whether a box takes the key, also in the frame in which the key has closed it.
bool IsKeyTakenByBox() {
    return Time::FrameCount() - Global<BoxInView>().Frame <= 1;
}

/// It can be seen, and nothing lies over the screen that it is in.
bool IsBoxOnTop(const BackKeyHides& box) {
    if (const auto group = box.Find<CanvasGroup>(); group && group->Alpha() == 0) return false;
    const auto manager = LayerManager::Instance();
    if (!manager || manager->HasChangedThisFrame()) return false;

    const auto top = manager->GetLastStackLayerType();
    if (box.LayerType != LayerType::None) return top.Contains(box.LayerType);
    const auto screen = box.FindInParents<LayerBase>();
    return screen && top.Any([&](LayerType type) { return manager->GetLayer(type) == screen; });
}

bool MayLeave(LayerType layer) {
    const auto manager = LayerManager::Instance();
    return manager && !IsKeyTakenByBox() && !manager->HasChangedThisFrame() && !BackKey::IsHeld() &&
           manager->GetLastStackLayerType().Contains(layer);
}

}  // namespace

bool HandleAndroidBack::IsFailCheckTime(float& time) {
    constexpr float shortestGap = 0.5f;
    return Time::Now() - std::exchange(time, Time::Now()) < shortestGap;
}

void HandleAndroidBack::EachFrame() {
    if (Input::BackWasPressed() && !IsFailCheckTime(_delayTimeEsc)) OnAndroidBack();
}

void HandleAndroidBack::OnAndroidBack() {
    const bool isKeyTaken = GarageTutorialData::Current().IsInTutorial || BackKey::IsHeld() || IsKeyTakenByBox();
    if (!LayerManager::Instance() || isKeyTaken) return;

    const auto top = LayerManager::Instance()->GetLastStackLayerType();
    if (top.Any([this](LayerType type) { return _layerCantEscapes.Contains(type); })) return;

    if (top.Contains(layerCampaign)) {
        PopupOkHelper::ShowPopupQuitGame(Application::Quit);
    } else {
        if (top.Contains(LayerType::PlayMatchLayer)) EventManager::OnBackPlayMatchLayer.Raise();
        if (top.Contains(LayerType::PopupRewardLayer)) EventManager::OnBackPopupRewardLayer.Raise();
        if (top.Contains(LayerType::PopupCarDetailLayer)) EventManager::HidePopupCarDetail.Raise();
        if (top.Contains(LayerType::RatingLayer)) EventManager::OnBackPopupRating.Raise();
    }
    if (ClickBack) ClickBack->Play();
}

void EscEscape::LateInFrame() {
    if (!Input::BackWasPressed()) return;

    LayerType == ui::LayerType::None || !IsHideStack ? HideOwnObject() : CloseOwnLayer();
    OnEscape.Raise();
}

void EscEscape::HideOwnObject() {
    if (const auto group = Find<CanvasGroup>()) {
        TUtilitis::SetActive(group, false);
    } else {
        GetObject()->SetActive(false);
    }
}

void EscEscape::CloseOwnLayer() {
    if (!MayLeave(LayerType)) return;
    CloseTopLayer();
    OnExit.Raise(LayerType);
}

void BackKeyButton::LateInFrame() {
    if (!Input::BackWasPressed() || GarageTutorialData::Current().IsInTutorial) return;
    if (MayLeave(LayerType)) Find<Button>()->Click();
}

void BackKeyHides::EachFrame() {
    if (IsBoxOnTop(*this)) Global<BoxInView>().Frame = Time::FrameCount();
}

void BackKeyHides::LateInFrame() {
    if (!Input::BackWasPressed() || !IsBoxOnTop(*this)) return;
    if (OnClose.HasListeners()) return OnClose.Raise();
    GetObject()->SetActive(false);
}

}  // namespace ui
