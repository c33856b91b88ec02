#include "menu/shell/home/main_pvp_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "data/config/rank_queries.h"
#include "data/display/item_facts.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/scene/hidden.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/stand/events.h"
#include "net/download/download_bundle_helper.h"
#include "net/download/download_manager.h"
#include "net/store/garage/cars.h"
#include "net/store/progress/rank.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "services/time/countdowns.h"
#include "services/time/server_clock.h"
#include "ui/layers/layer_manager.h"
#include "ui/layers/show_layer_data.h"

namespace menu {
namespace {

constexpr int UsualSeasonDays = 14;

/// Ends the season some seasons later.
void MoveOn(PVPSeasonInfo& season, int seasons, int daysOfSeason) {
    season.SeasonID += seasons;
    const auto end = TUtilitis::ToDateTimeSeason(season.EndTime).AddDays(seasons * daysOfSeason);
    season.EndTime = ToText(end, "yyyy-MM-dd HH:mm:ss");
}

/// How many seasons have ended since the record was made.
int SeasonsBehind(const PVPSeasonInfo& season, int daysOfSeason) {
    const auto sinceEnd = RequestResponeHandler::UtcNow() - TUtilitis::ToDateTimeSeason(season.EndTime);
    return sinceEnd < TimeSpan() ? 0 : 1 + static_cast<int>(sinceEnd.TotalDays() / daysOfSeason);
}

bool IsOnTop() {
    const auto layers = LayerManager::Instance();
    return layers && layers->GetLastStackLayerType().Contains(LayerType::MainPvPLayer);
}

}  // namespace

DESCRIBE(MainPvPLayer, FIELD(_carGarageRenderTexture), FIELD(_carNameText), FIELD(_powerText), FIELD(_seasonText),
         FIELD(_seasonTimeText), FIELD(_bundleProgress), FIELD(_noInternet), FIELD(_tutorialTapRace));

void MainPvPLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsOnTop()) Init();
    });
    EventManager::OnShowLayerComplete += Bind(this, [this](Shared<ShowLayerData> shown) {
        if (shown->LayerTypes.Contains(LayerType::MainPvPLayer)) Init();
    });
    if (const auto downloader = DownloadManager::Instance()) {
        downloader->OnNetWorkChanged += Bind(this, &MainPvPLayer::FetchAgain);
        downloader->DownloadCompleted += Bind(this, &MainPvPLayer::FetchAgain);
    }
    EventManager::OnEquipCarDone += Bind(this, [this](String) {
        if (IsOnTop()) Init();  // A lost lobby may have led home before the answer.
    });
    EventManager::OnEquipedCarPowerChange += Bind(this, &MainPvPLayer::ShowPower);
    EventManager::GetButtonRaceTutorialPvP.Set(Bind(this, [this] { return _tutorialTapRace; }));
}

Task<> MainPvPLayer::Init() {
    ShowSeason();
    const auto car = DataManagerStatic::CarDataEquip();
    if (!car) co_return;

    _carNameText->SetText(QuorUtils::GetCarName(car));
    ShowPower(DataManagerStatic::GetCarEquippedPower());
    const auto content = HasCarContent(car->Id);
    const bool isLate = !content.IsDone();
    if (!co_await content) co_return;
    // The player may have gone on meanwhile, and the home begins anew when it is back. Popups show cars too.
    if (IsHidden(*this) || (isLate && !IsOnTop())) co_return;
    if (car->InstanceID == DataManagerStatic::CarDataEquip()->InstanceID) ShowCar(car);
}

Task<> MainPvPLayer::ShowSeason() {
    const auto known = co_await DataManagerStatic::GetPVPSeasonInfo(false);
    if (!IsAlive()) co_return;
    if (!known) co_return ShowNoSeason();

    // Without the server, the seasons go on by the calendar.
    const auto season = New<PVPSeasonInfo>(*known);
    const auto rules = ConfigData::GetRankSeasonConfig(season->SeasonID);
    SEASON_DURATION_IN_DAYS = rules && rules->SeasonDuration > 0 ? rules->SeasonDuration : UsualSeasonDays;
    if (const int behind = SeasonsBehind(*season, SEASON_DURATION_IN_DAYS))
        MoveOn(*season, behind, SEASON_DURATION_IN_DAYS);
    SetSeasson(season);
}

Task<bool> MainPvPLayer::HasCarContent(int carId) {
    auto names = List<String>::New();
    DownloadBundleHelper::AddCarBundleNames(names, carId);
    const bool isMissing = DownloadBundleHelper::HasBundleMissing(DownloadBundleHelper::FilterMissingBundles(names));
    const bool mayFetch = !ConfigData::NoInternet() && !DownloadManager::IsOnForbiddenMobileData();
    _noInternet->SetActive(isMissing && !mayFetch);
    _bundleProgress->SetActive(false);  // Of the car before.
    if (!isMissing || !mayFetch) co_return !isMissing;

    _bundleProgress->SetActive(true);
    co_await DownloadManager::Instance()->DownloadBundle(names, Bind(this, &MainPvPLayer::HandlerNetworkChanged));
    const auto inUse = DataManagerStatic::CarDataEquip();
    if (!IsAlive() || !inUse || inUse->Id != carId) co_return false;
    _bundleProgress->SetActive(false);
    const bool isHere = DownloadBundleHelper::HasCarInBundle(carId);
    _noInternet->SetActive(!isHere);
    _retry.Kill();  // A request can fail while the network stays.
    if (isHere) co_return true;
    _retry = Tweens::Delay(_secondsToRetry, Bind(this, &MainPvPLayer::FetchAgain));
    _secondsToRetry *= 2;
    co_return false;
}

void MainPvPLayer::FetchAgain() {
    if (_noInternet->IsActiveSelf() && IsOnTop()) Init();
}

void MainPvPLayer::HandlerNetworkChanged(Reachability) {
    _noInternet->SetActive(false);
    _bundleProgress->SetActive(false);
}

void MainPvPLayer::ShowCar(const Shared<CarData>& car) {
    _carGarageRenderTexture->OnInit();
    EventManager::OnChangeCar.Raise(car);
    EventManager::OnShowOnlyCamera3D.Raise();
    EventManager::ShowCarOnlyCameraTexture.Raise(true);
    EventManager::OnPointDownRotaCamGara.Raise(false);
}

void MainPvPLayer::ShowNoSeason() {
    SEASON_DURATION_IN_DAYS = UsualSeasonDays;
    _countdown.Cancel();
    _seasonText->SetText(UITextContent::GetI2("ui_rank_season_title") + " ...");
    _seasonTimeText->SetText(UITextContent::GetI2("ui_main_sidebar_download_no_internet"));
}

void MainPvPLayer::SetSeasson(Shared<PVPSeasonInfo> season) {
    _seasonText->SetText(fmt::format("{} {}", UITextContent::GetI2("ui_rank_season_title"), season->SeasonID));
    TUtilitis::CountDownTask(
        TUtilitis::ToDateTimeSeason(season->EndTime),
        Bind(this, [this](std::string timeLeft) { _seasonTimeText->SetText(std::move(timeLeft)); }),
        Bind(this, &MainPvPLayer::ShowSeason), _countdown.Restart(), TUtilitis::TimeDisplayFormat::DayHourMinute);
}

}  // namespace menu
