#include "menu/shell/shortcuts/event_banner_list.h"

#include <algorithm>

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/shared/locks/lock_tab.h"
#include "net/store/player.h"
#include "net/store/progress/live_events.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "ui/layers/layer_manager.h"
#include "ui/layers/menu_place.h"

namespace menu {
namespace {

constexpr float ExpandSeconds = 0.3f;

}  // namespace

DESCRIBE(MM_ListEventPanel, FIELD(expandButton), FIELD(eventElementPF), FIELD(eventElementContainer), FIELD(scrollRect),
         FIELD(eventShortLimit), FIELD(eventFullLimit), FIELD(rowHeight), FIELD(edge), METHOD(OnCloseExpandPanel),
         METHOD(ReportLastShows));

void MM_ListEventPanel::WhenCreated() {
    _banners = MonoPool<MM_EventElement>(eventElementPF, eventElementContainer);
    EventManager::OnGetEventDataDone += Bind(this, &MM_ListEventPanel::InitListEventData);
    EventManager::UpdateLocalDataDone += Bind(this, &MM_ListEventPanel::InitListEventData);
    EventManager::OnPrepareHideLayer += Bind(this, &MM_ListEventPanel::OnHideLayer);
}

void MM_ListEventPanel::WhenDestroyed() {
    EventManager::OnGetEventDataDone -= Bind(this, &MM_ListEventPanel::InitListEventData);
    EventManager::UpdateLocalDataDone -= Bind(this, &MM_ListEventPanel::InitListEventData);
    EventManager::OnPrepareHideLayer -= Bind(this, &MM_ListEventPanel::OnHideLayer);
}

void MM_ListEventPanel::InitListEventData() {
    if (!DataManagerStatic::PlayerData()) return;

    _isAtHome = MenuPlace::Root().Screen == LayerType::MainPvPLayer;
    _banners.BeginSetup();
    if (LockTab::IsUnlocked(LockTab::Tab::Shop)) {
        _banners.Get()->SetupFreeGoldData();
        if (LockTab::IsUnlocked(LockTab::Tab::Chest)) _banners.Get()->SetupFreeChestData();
        for (const auto& event : _isAtHome ? DataManagerStatic::LiveEvents() : nullptr) {
            if (MM_EventElement::HasOffer(*event)) _banners.Get()->SetupLiveEvent(event);
        }
    }
    _banners.EndSetup();
    _isClosePanel = true;
    ChangeSizeContent(false);
}

void MM_ListEventPanel::OnHideLayer(Shared<ShowLayerData>) {
    if (LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::ShopCashLayer)) InitListEventData();
}

void MM_ListEventPanel::ReportLastShows() {
    if (_isAtHome) DataManagerStatic::ReportLastShows();
}

void MM_ListEventPanel::OnCloseExpandPanel() {
    _isClosePanel = !_isClosePanel;
    ChangeSizeContent(true);
}

void MM_ListEventPanel::ChangeSizeContent(bool isPlayAnim) {
    const int count = _banners.Data().Count();
    const int inView = std::min(count, _isClosePanel ? eventShortLimit : eventFullLimit);
    expandButton->SetActive(count > eventShortLimit);
    expandButton->GetTransform()->SetLocalScale({1, _isClosePanel ? 1.0f : -1.0f, 1});
    for (int index = 0; index < count; ++index)
        _banners.Data()[index]->GetObject()->SetActive(!_isClosePanel || index < eventShortLimit);
    scrollRect->SetEnabled(!_isClosePanel && count > eventFullLimit);
    if (_isClosePanel) scrollRect->SetVerticalPosition(1);

    const float height = inView > 0 ? inView * rowHeight + edge : 0;
    // What lies below the last row in view is cut off.
    const auto area = scrollRect->GetRectTransform();
    Tweens::Kill(area);
    if (isPlayAnim) {
        Tweens::Resize(area, Along::Y, height, ExpandSeconds);
    } else {
        area->SetHeight(height);
    }
}

}  // namespace menu
