#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

struct CarData;
struct DataNewAccount;
struct EndSeasonConfig;
struct EnergyData;
struct IdentifiData;
struct MapProcessData;
struct Price;
struct SettingConfig;

/// The general settings of the design configuration.
struct OtherConfig {
    DESCRIBED(OtherConfig);

    String PlayerStartName{};  ///< An account made offline is named this and "No1".
    Shared<DataNewAccount> NewAccount{};
    int MaxEnergy{};
    int EnergyRecoverTime{};  ///< Seconds a point.
    Shared<SettingConfig> DefaultSetting{};
    String PrivacyPolicyUrl{};
    String TermsofServiceUrl{};
    List<Shared<IdentifiData>> LanguageSupport{};  ///< In menu order.
    int TimeDecreaseEnergy{};
    Shared<data::EndSeasonConfig> EndSeasonConfig{};
    int LevelToUnlockChat{};
    Dictionary<Quality, int> AccessoryQualityToCombatItemLevel{};
    Dictionary<Quality, int> AccessoryQualityToStatAmount{};
    Shared<Price> Price10Energy{};
    Dictionary<int, float> CombatPowerMultiplier{};    ///< By car id; 1 when missing or 0.
    Dictionary<Quality, float> QualityCPMultiplier{};  ///< 1 when missing or not above 0.
};

/// The state in which a new account starts.
struct DataNewAccount {
    DESCRIBED(DataNewAccount);

    int Level{};
    int Exp{};
    std::int64_t Cash{};
    std::int64_t Gold{};
    int AvatarId{};
    int BorderId{};
    List<int> OwnedAvatar{};
    List<int> OwnedBorder{};
    int IdCarUsed{};
    List<Shared<CarData>> OwnedCars{};  ///< The first is the default car.
    int ChangeNameTime{};
    List<int> DailyGiftRewardDay{};
    List<Shared<MapProcessData>> CampaignProcess{};
    Shared<data::EnergyData> EnergyData{};  ///< Only its amount counts.
    int RegionId{};
    List<int> OwnedEmoteIDs{};  ///< Also the quick chat's default emotes.
    List<int> EquippedEmoteIDs{};
};

}  // namespace data
