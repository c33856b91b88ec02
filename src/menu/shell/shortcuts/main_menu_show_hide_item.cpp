#include "menu/shell/shortcuts/main_menu_show_hide_item.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/gui/layout/layout.h"
#include "engine/platform/input.h"
#include "menu/shared/events/screen_events.h"
#include "services/events/screen_events.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/layer_manager.h"
#include "ui/layers/show_layer_data.h"

namespace menu {

DESCRIBE(MainMenuShowHideItem, FIELD(BackGround), FIELD(Items), FIELD(listItemHide), FIELD(Arrow), FIELD(ArrowOpen),
         FIELD(ArrowClose), FIELD(DurationTime), FIELD(mainMenuNotificationNode), METHOD(OnShowHide), METHOD(HideAnim));

void MainMenuShowHideItem::WhenCreated() {
    Draw(0);
    SetItemsActive(false);
    EventManager::OnShowLayerComplete += Bind(this, [this](const Shared<ShowLayerData>& shown) {
        if (_isShow && shown->ShowType != ShowLayerType::PopupNotStack) HideAnim();
    });
}

void MainMenuShowHideItem::EachFrame() {
    if (_isShow && IsTappedAway()) HideAnim();
}

bool MainMenuShowHideItem::IsTappedAway() {
    const auto screen = LayerManager::Instance()->GetLastStackLayerType();
    if (!Input::PointerWentDown() || !screen.Contains(LayerType::CampaignHorizontalLayer)) return false;

    const auto tapped = PointerRouter::Selected();
    return !tapped || !tapped->IsWithin(this);
}

void MainMenuShowHideItem::ShowAnim() {
    EventManager::CheckShowDownloadManager.CallIfSet();
    mainMenuNotificationNode->SetScale({});
    mainMenuNotificationNode->SetAnimationEnabled(false);
    _isShow = true;
    Unroll(1);
}

void MainMenuShowHideItem::HideAnim() {
    _isShow = false;
    SetItemsActive(false);
    Unroll(0);
}

void MainMenuShowHideItem::AddToHideList(Weak<CanvasGroup> group) {
    RemoveFromHideList(group);
    listItemHide.push_back(group);
    TUtilitis::SetActive(group, _isShow);
}

void MainMenuShowHideItem::RemoveFromHideList(Weak<CanvasGroup> group) {
    if (std::erase(listItemHide, group) > 0) TUtilitis::SetActive(group, true);
}

void MainMenuShowHideItem::SetItemsActive(bool isOn) {
    for (const auto& group : listItemHide) TUtilitis::SetActive(group, isOn);
}

void MainMenuShowHideItem::Unroll(float target) {
    _unrolling.Kill();
    _unrolling = Tweens::Value(_share, target, DurationTime, Bind(this, &MainMenuShowHideItem::Draw))
                     .OnComplete(Bind(this, [this] {
                         if (_isShow) return SetItemsActive(true);
                         mainMenuNotificationNode->SetScale({1, 1, 1});
                         mainMenuNotificationNode->SetAnimationEnabled(true);
                     }));
}

void MainMenuShowHideItem::Draw(float share) {
    _share = share;
    for (const auto& group : listItemHide) group->SetAlpha(share);
    BackGround->SetHeight(Items->Height() * share);
    Arrow->SetLocalEulerAngles({0, 0, ArrowClose + share * (ArrowOpen - ArrowClose)});
}

}  // namespace menu
