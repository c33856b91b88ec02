#include "menu/market/browse/purchase_panel.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "menu/market/browse/listing_cell.h"
#include "menu/market/events.h"
#include "menu/market/goods/listing_facts.h"
#include "net/store/economy/market.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(MarketLayer_PurChasePanel, FIELD(selectButtons), FIELD(browseView), FIELD(allDataObj), FIELD(catalogPanel),
         FIELD(textTitle), FIELD(textButtonSwitch), FIELD(toggleAll), FIELD(toggleCatalog), FIELD(txtAllTitle),
         FIELD(txtCatalog), FIELD(Icon), FIELD(ListIcon), FIELD(sortingBoard), FIELD(allData), FIELD(ObjectNoResult),
         FIELD(carFilter), FIELD(accessoryFilter), FIELD(sellDataDetailCar), FIELD(sellDataDetailAccessory),
         FIELD(buyItemOnMarketDone), METHOD(OnButtonCarClick), METHOD(OnButtonAccessoryClick),
         METHOD(OnButtonSwitchClick), METHOD(OnButtonAllCarClick), METHOD(OnButtonCatalogCarClick), METHOD(LeaveModel),
         METHOD(ShowFilter));

void MarketLayer_PurChasePanel::WhenCreated() {
    EventManager::GetMarketShowType.Set(Bind(this, [this] { return _marketShowType; }));
    EventManager::OnSelectMarketItem += Bind(this, &MarketLayer_PurChasePanel::OnSelectMarketItem);
    EventManager::OnSelectCatalogCar += Bind(this, &MarketLayer_PurChasePanel::OnCatalogCarItemClick);
    EventManager::OnSelectCatalogAccessory += Bind(this, &MarketLayer_PurChasePanel::OnCatalogAccessoryItemClick);
    EventManager::OnBuyItemFromMarketDone += Bind(this, &MarketLayer_PurChasePanel::OnBuyItemFromMarketDone);
    sortingBoard->OnSortingTypeChange += Bind(this, [this](MarketLayerSortingType) { InitData(); });
    sortingBoard->OnOpenSortingSelectBoard += Bind(this, [this] {
        ListingFacts::Track(AreCars() ? "ui_market_purchase_car_sort" : "ui_market_purchase_acc_all_sort");
    });
    carFilter->OnClickApply += Bind(this, &MarketLayer_PurChasePanel::InitData);
    accessoryFilter->OnClickApply += Bind(this, &MarketLayer_PurChasePanel::InitData);
}

void MarketLayer_PurChasePanel::WhenDestroyed() {
    EventManager::GetMarketShowType.Clear();
}

void MarketLayer_PurChasePanel::Init() {
    for (const Weak<Component>& panel :
         std::initializer_list<Weak<Component>>{carFilter, accessoryFilter, sellDataDetailCar, sellDataDetailAccessory})
        panel->GetObject()->SetActive(false);
    selectButtons->SetActive(true);
    browseView->SetActive(false);
}

bool MarketLayer_PurChasePanel::GoBack() {
    if (selectButtons->IsActiveSelf()) return false;
    if (!buyItemOnMarketDone->GoBack() && !Filter()->GoBack() && !sellDataDetailCar->GoBack() &&
        !sellDataDetailAccessory->GoBack() && !LeaveModel())
        Init();
    return true;
}

void MarketLayer_PurChasePanel::ChooseItemType(MarketItemType itemType) {
    ListingFacts::Track(itemType == MarketItemType::Car ? "ui_market_purchase_car" : "ui_market_purchase_acc");
    _marketItemType = itemType;
    _marketShowType = MarketShowType::All;
    OnItemTypeChanged();
}

void MarketLayer_PurChasePanel::OnButtonSwitchClick() {
    _marketItemType = AreCars() ? MarketItemType::Accessory : MarketItemType::Car;
    OnItemTypeChanged();
}

Task<> MarketLayer_PurChasePanel::OnItemTypeChanged() {
    selectButtons->SetActive(false);
    browseView->SetActive(true);
    NameGoods();
    const auto itemType = _marketItemType;
    co_await GetData(itemType);
    if (!IsAlive() || itemType != _marketItemType) co_return;
    if (NoInternetHelper::CheckNoInternet()) co_return Init();  // Nobody knows what is on offer.
    _marketShowType == MarketShowType::All ? ShowAll() : ShowCatalog();
}

void MarketLayer_PurChasePanel::NameGoods() {
    const auto name = [this](const Weak<Text>& label, const char* cars, const char* accessories) {
        label->SetText(UITextContent::GetI2(AreCars() ? cars : accessories));
    };
    name(textTitle, "ui_market_purchase_car", "ui_main_sidebar_download_pack_3");
    name(textButtonSwitch, "ui_main_sidebar_download_pack_3", "ui_main_sidebar_download_pack_2");
    name(txtAllTitle, "ui_market_purchase_allcars", "ui_market_purchase_allaccessories");
    name(txtCatalog, "ui_market_purchase_carcatalog", "ui_market_purchase_accessorycatalog");
    for (size_t tab = 0; tab < Icon.size(); ++tab)
        Icon.at(tab)->SetSprite(ListIcon.at(AreCars() ? tab : Icon.size() + tab));
}

Task<> MarketLayer_PurChasePanel::GetData(MarketItemType itemType) {
    const ResponseCover cover;
    const auto listings = co_await DataManagerStatic::GetMarketSellData(itemType);
    const auto others = listings.Where([me = DataManagerStatic::AccountID()](const auto& listing) {
        return listing->SellerId != me && ListingFacts::HasDesign(*listing);
    });
    (itemType == MarketItemType::Car ? _marketSellDataCar : _marketSellDataAccessory) = others;
}

void MarketLayer_PurChasePanel::OnButtonAllCarClick(bool isOn) {
    if (isOn) OnShowTypeChanged(MarketShowType::All);
}

void MarketLayer_PurChasePanel::OnButtonCatalogCarClick(bool isOn) {
    if (isOn) OnShowTypeChanged(MarketShowType::Catalog);
}

void MarketLayer_PurChasePanel::OnShowTypeChanged(MarketShowType showType) {
    const std::string kind = AreCars() ? "ui_market_purchase_car_" : "ui_market_purchase_acc_";
    ListingFacts::Track(kind + (showType == MarketShowType::All ? "all" : "catalog"));
    _marketShowType = showType;
    if (showType == MarketShowType::Catalog) return ShowCatalog();
    OnItemTypeChanged();
}

void MarketLayer_PurChasePanel::ShowAll() {
    carFilter->ResetAllFilter();
    accessoryFilter->ResetAllFilter();
    sortingBoard->Init();
    toggleAll->SetIsOnWithoutNotify(true);
    allDataObj->SetActive(true);
    catalogPanel->GetObject()->SetActive(false);
    InitData();
}

void MarketLayer_PurChasePanel::ShowCatalog() {
    toggleCatalog->SetIsOnWithoutNotify(true);
    allDataObj->SetActive(false);
    catalogPanel->GetObject()->SetActive(true);
    AreCars() ? catalogPanel->InitCars(Listings()) : catalogPanel->InitAccessories(Listings());
}

void MarketLayer_PurChasePanel::OnCatalogCarItemClick(Shared<Car> car) {
    carFilter->SetFilterCarItem(car->Id);
    ShowOffersOfCatalog();
}

void MarketLayer_PurChasePanel::OnCatalogAccessoryItemClick(AccessoryType type) {
    accessoryFilter->SetFilterAccessoryType(type);
    ShowOffersOfCatalog();
}

void MarketLayer_PurChasePanel::ShowOffersOfCatalog() {
    sortingBoard->Init();
    allDataObj->SetActive(true);
    catalogPanel->GetObject()->SetActive(false);
    InitData();
}

bool MarketLayer_PurChasePanel::LeaveModel() {
    const bool isInModel = _marketShowType == MarketShowType::Catalog && allDataObj->IsActiveSelf();
    if (isInModel) ShowCatalog();
    return isInModel;
}

void MarketLayer_PurChasePanel::InitData() {
    const auto own = DataManagerStatic::GetCarEquipInfo();
    _filterResult = ListingOrder::SortingHandle(Filter()->FilterHandle(Listings()), sortingBoard->SortingType(),
                                                own ? own->Category : CarCategory::ClassC);
    allData->Show<MarketLayer_PurchaseAll_Item>(_filterResult, &MarketLayer_PurchaseAll_Item::SetupItem);
    allData->JumpTo(0);
    ObjectNoResult->SetActive(_filterResult.IsEmpty());
}

void MarketLayer_PurChasePanel::ShowFilter() {
    ListingFacts::Track(AreCars() ? "ui_market_purchase_car_all_filter" : "ui_market_purchase_acc_all_filter");
    if (catalogPanel->GetObject()->IsActiveSelf()) {
        ShowPopupFeedback(UITextContent::GetI2(AreCars() ? "ui_popup_fb_choosecar" : "ui_popup_fb_chooseaccessory"));
        return;
    }
    Filter()->SetShow(true);
}

std::pair<Shared<MarketSellData>, int> MarketLayer_PurChasePanel::GetDataByIndex(int index) const {
    const int place = std::clamp(index, 0, _filterResult.Count() - 1);
    return {_filterResult[place], place};
}

void MarketLayer_PurChasePanel::OnSelectMarketItem(Shared<MarketSellData> item) {
    const auto open = [&](auto& view) {
        view.Init(_filterResult.IndexOf(item), Bind(this, &MarketLayer_PurChasePanel::GetDataByIndex),
                  _filterResult.Count() - 1);
    };
    item->CarData ? open(*sellDataDetailCar) : open(*sellDataDetailAccessory);
}

/// An offer that could not be bought is gone too.
void MarketLayer_PurChasePanel::OnBuyItemFromMarketDone(bool /*isSuccess*/, Shared<MarketSellData> buyItem) {
    Listings().Remove(buyItem);
    InitData();
}

}  // namespace menu
