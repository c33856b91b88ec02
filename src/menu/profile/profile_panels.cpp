#include "menu/profile/profile_panels.h"

#include <tuple>

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/config/rank_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "data/records/cars/car.h"
#include "data/records/rank/player_rank.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/profile/open.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "services/analytics/analytics.h"

namespace menu {

DESCRIBE_ENUM(GarageProfileSortingType, Favorite, Power);
DESCRIBE(ProfileGarageCell, FIELD(carQualityDisplaySO), FIELD(_background), FIELD(_brandNameTMP), FIELD(_carNameTMP),
         FIELD(_carIconImg), FIELD(bottomFavorite), FIELD(bottomPower), FIELD(_value), METHOD(OnCellButtonClicked));
DESCRIBE(ProfileGarageSortTogglesController, FIELD(_tabs), FIELD(profileGarageCells), METHOD(ShowFavorites),
         METHOD(ShowStrongest));
DESCRIBE(ProfileAchievementPanelController, FIELD(_allTimeBest), FIELD(_racesWon), FIELD(_carsCollected), FIELD(_races),
         FIELD(_pvpRacesWon), FIELD(_pvpRaces), FIELD(_rankName), FIELD(rankIconImg), FIELD(rankIconSO));
DESCRIBE(ProfileRankPanelController, FIELD(_score), FIELD(_title), FIELD(_current), FIELD(_best));

namespace {

bool IsMoreUsed(const Shared<CarDetailData>& one, const Shared<CarDetailData>& other) {
    const auto merit = [](const auto& car) { return std::tuple(car->TimeUsed, car->Power, car->carData->Quality); };
    return merit(one) > merit(other);
}

bool IsStronger(const Shared<CarDetailData>& one, const Shared<CarDetailData>& other) {
    return one->Power > other->Power;
}

List<Shared<AccessoryData>> PartsOn(const CarData& car, const List<Shared<AccessoryData>>& accessories) {
    return accessories.Where([&](const auto& part) {
        return !part->carDataEquipId.IsNullOrEmpty() && part->carDataEquipId == car.InstanceID;
    });
}

void ShowNumber(Weak<Text> text, int number) {
    text->SetText(ToText(number, "N0"));
}

}  // namespace

void ProfileGarageCell::Show(Shared<CarDetailData> car, GarageProfileSortingType type) {
    myOwnCarDetailData = std::move(car);
    const auto& data = myOwnCarDetailData->carData;
    const auto design = ConfigData::GetCarById(data->Id);
    const bool isByPower = type == GarageProfileSortingType::Power;
    GetObject()->SetActive(true);
    _background->SetSprite(carQualityDisplaySO->GetQualityDisplay(data->Quality).backGround);
    _brandNameTMP->SetText(design->SubName);
    _carNameTMP->SetText(design->Name);
    _carIconImg->Show(data, TUtilitis::GetCarImageKey(data));
    bottomFavorite->SetActive(!isByPower);
    bottomPower->SetActive(isByPower);
    ShowNumber(_value, isByPower ? myOwnCarDetailData->Power : myOwnCarDetailData->TimeUsed);
}

void ProfileGarageCell::OnCellButtonClicked() {
    const auto& car = *myOwnCarDetailData;
    ShowProfileCarDetailLayer(QuorUtils::ProduceProfileCarDetailInput(car.carData, car.Accessories, car.IsPlayerProfile,
                                                                      car.OtherPlayerNickName));
    FirebaseManager::UILogEvent("ui_profile", "ui_profile_car_{0}", car.carData->Id);
}

void ProfileGarageSortTogglesController::InitExternal(Shared<UserProfileData> userData) {
    const auto cars = userData->IsPlayerProfile ? DataManagerStatic::CarDataOwnerList() : userData->OwnedCars;
    if (cars.IsNull())
        Log::Error("Kiem tra lai tai sao khong lay duoc xe account {} dang so huu", userData->AccountId.Str());
    OwnedCarDetailData = cars.Select([&](const auto& car) {
        const auto detail = QuorUtils::ProduceProfileCarDetailInput(car, PartsOn(*car, userData->AccessoryDatas),
                                                                    userData->IsPlayerProfile, userData->NickName);
        detail->TimeUsed = userData->FavoriteCars.GetOrDefault(car->InstanceID);
        return detail;
    });
    for (const auto& tab : _tabs) tab->SetActiveWithoutNotify(tab == _tabs.front());
    ShowSortResult(GarageProfileSortingType::Favorite);
}

void ProfileGarageSortTogglesController::ShowFavorites(bool isOn) {
    if (!isOn) return;
    ShowSortResult(GarageProfileSortingType::Favorite);
    FirebaseManager::FirebaseUITrackingLog("ui_profile", "ui_profile_favorite");
}

void ProfileGarageSortTogglesController::ShowStrongest(bool isOn) {
    if (!isOn) return;
    ShowSortResult(GarageProfileSortingType::Power);
    FirebaseManager::FirebaseUITrackingLog("ui_profile", "ui_profile_power");
}

void ProfileGarageSortTogglesController::ShowSortResult(GarageProfileSortingType type) {
    OwnedCarDetailData.Sort(type == GarageProfileSortingType::Favorite ? IsMoreUsed : IsStronger);
    for (int index = 0; index < std::ssize(profileGarageCells); ++index) {
        const auto cell = profileGarageCells[index];
        if (OwnedCarDetailData.HasIndex(index)) {
            cell->Show(OwnedCarDetailData[index], type);
        } else {
            cell->GetObject()->SetActive(false);
        }
    }
}

void ProfileAchievementPanelController::InitAsyncExternal(const UserProfileData& profileData) {
    const auto player = DataManagerStatic::PlayerData();
    const bool isOwn = profileData.IsPlayerProfile;
    const int rank = isOwn ? DataManagerStatic::GetPlayerRankId() : ConfigData::GetRankIdByScore(profileData.RankScore);
    ShowNumber(_allTimeBest, isOwn && player->PlayerRank ? player->PlayerRank->BestRankScore : 0);
    ShowNumber(_racesWon, profileData.FirstPlaceCount);
    ShowNumber(_carsCollected, isOwn ? player->CarDatas.Count() : profileData.OwnedCars.Count());
    ShowNumber(_races, isOwn ? player->TotalRaceFinished : profileData.TotalRaceFinished);
    ShowNumber(_pvpRacesWon, profileData.PvPFirstPlaceCount);
    ShowNumber(_pvpRaces, isOwn ? player->TotalPvPRaceFinished : profileData.TotalPvPRaceFinished);
    _rankName->SetText(TUtilitis::GetRankName(ConfigData::GetRankTypeConverterById(rank)));
    rankIconSO->SetupRankIcon(rankIconImg, rank);
}

void ProfileRankPanelController::InitAsyncExternal(const UserProfileData& profileData) {
    const auto rank = DataManagerStatic::PlayerData()->PlayerRank;
    const bool hasRank = profileData.IsPlayerProfile && rank && rank->CurrentRankType > 0;
    GetObject()->SetActive(hasRank);
    if (!hasRank) return;

    const auto iconOf = [](int type) { return Format("Sprite/RankType/RankType_{0}", type); };
    ShowNumber(_score, rank->CurrentRankScore);
    _title->SetText(TUtilitis::GetRankName(ConfigData::GetRankTypeConverterById(rank->CurrentRankType)));
    LoadingHelper::LoadSpriteAsync(_current, iconOf(rank->CurrentRankType));
    LoadingHelper::LoadSpriteAsync(_best, iconOf(std::max(rank->BestRankType, rank->CurrentRankType)));
}

}  // namespace menu
