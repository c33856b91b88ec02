#include "menu/progression/collection/gallery_layer.h"

#include "common/text/ui_text_content.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "menu/campaign/open.h"
#include "menu/progression/open.h"
#include "net/store/progress/collection.h"
#include "services/events/store_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(GalleryClassCarTabToggle, FIELD(_filterTier), FIELD(_toggle), FIELD(labelTxt), FIELD(_noti));
DESCRIBE(GalleryLayer, FIELD(galleryCarsPanel), FIELD(galleryAccessoryPanel), FIELD(gallerySkillAndItemPanel),
         FIELD(_tabs), FIELD(galleryFilter), FIELD(noResultView), FIELD(_ownFilter), FIELD(_tierTabs), METHOD(ShowCars),
         METHOD(ShowAccessories), METHOD(ShowSkillsAndItems), METHOD(OnFilterOwn));

void GalleryClassCarTabToggle::WhenCreated() {
    labelTxt->SetText(_filterTier == services::FilterTier::All
                          ? UITextContent::GetI2("ui_garage_upgrade_sell_sort_1")
                          : TUtilitis::GetCategoryTxt(static_cast<CarCategory>(_filterTier)));
    _toggle->OnValueChanged += Bind(this, &GalleryClassCarTabToggle::OnTabToggle);
}

void GalleryClassCarTabToggle::OnTabToggle(bool isOn) {
    if (isOn) OnSelected.Raise();
}

void GalleryLayer::WhenCreated() {
    LayerBase::WhenCreated();
    for (const auto& tab : _tierTabs) {
        tab->OnSelected += Bind(this, [this, tier = tab->FilterTier()] {
            _tier = tier;
            FilterData();
        });
    }
    _ownFilter->SetOptions({UITextContent::GetI2("ui_garage_upgrade_sell_sort_1"),
                            UITextContent::GetI2("ui_garage_accessories_own"),
                            UITextContent::GetI2("ui_main_linfo_locked")});
    EventManager::OnCollectionDataChanged += Bind(this, &GalleryLayer::ReloadData);
}

void GalleryLayer::WhenDestroyed() {
    EventManager::OnCollectionDataChanged -= Bind(this, &GalleryLayer::ReloadData);
}

void GalleryLayer::InitLayer() {
    DataManagerStatic::LoadCollectionDataAsync();  // After a start without a connection, there is more to come.
    galleryCarsPanel->LoadData();
    galleryAccessoryPanel->LoadData();
    _tabs->TurnOnDefault();
    for (const auto type : {GalleryType::Accessory, GalleryType::SkillAndItem}) PanelOf(type)->SetActive(false);
    OnTab(GalleryType::Car, true);
}

Weak<GalleryPanelBase> GalleryLayer::PanelOf(GalleryType type) const {
    switch (type) {
        case GalleryType::Car: return galleryCarsPanel;
        case GalleryType::Accessory: return galleryAccessoryPanel;
        default: return gallerySkillAndItemPanel;
    }
}

void GalleryLayer::OnTab(GalleryType type, bool isOn) {
    if (isOn) {
        _currentGalleryType = type;
        galleryFilter->SetActive(type != GalleryType::SkillAndItem);
        noResultView->SetActive(false);
        ReloadFilter();
    }
    PanelOf(type)->SetActive(isOn);
}

/// Each tab begins with everything.
void GalleryLayer::ReloadFilter() {
    _own = FilterOwn::All;
    _tier = FilterTier::All;
    _ownFilter->SetValueWithoutNotify(0);
    for (const auto& tab : _tierTabs) {
        tab->SetActivateNoti(false);
        tab->Find<ToggleEffector>()->SetIsOnWithoutNotify(tab->FilterTier() == FilterTier::All);
    }
}

void GalleryLayer::OnFilterOwn(int own) {
    _own = static_cast<FilterOwn>(own);
    FilterData();
}

void GalleryLayer::FilterData() {
    if (_currentGalleryType == GalleryType::Car) galleryCarsPanel->SetupData(_own, _tier);
    if (_currentGalleryType == GalleryType::Accessory) galleryAccessoryPanel->SetupData(_own, _tier);
}

void GalleryLayer::ReloadData() {
    galleryCarsPanel->LoadData();
    galleryAccessoryPanel->LoadData();
    if (IsActive()) FilterData();
}

Task<> ShowGalleryLayer(Action<> onDone) {
    const auto fill = [](LayerManager::Response placed) {
        placed->GetLayer<GalleryLayer>(LayerType::GalleryLayer)->InitLayer();
        SetUpPlayMatchLayer(placed, {});
    };
    return OpenLayers(
        ShowLayerData::Build(ShowLayerType::PopupFullScreen,
                             {LayerType::GalleryLayer, LayerType::TopBarLayer, LayerType::PlayMatchLayer}),
        fill, std::move(onDone));
}

}  // namespace menu
