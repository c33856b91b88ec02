#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "services/events/slots.h"

namespace engine {
class RenderTexture;
class Transform;
}  // namespace engine

namespace data {
struct AccessoryData;
struct CarData;
}  // namespace data

namespace menu {
struct BlueprintDataObject;
}

/// Rewards and garage cameras.
namespace services::EventManager {

inline constexpr Multicast<List<Shared<AccessoryData>>> OnAddAccessoryDataSuccess;
inline constexpr Multicast<RewardType> RefreshItemOnGarage;
inline constexpr Provider<void(Shared<menu::BlueprintDataObject>)> ShowBlueprintDetail;
inline constexpr Multicast<> OnShowOnlyCamera3D;
inline constexpr Provider<> OnShowOnlyCameraBase;
inline constexpr Provider<> OnShowAnimRewardCar;
inline constexpr Multicast<> OnShowAnimRewardCarDone;
inline constexpr Provider<void(bool)> OnShowCarRewardInfo;
inline constexpr Multicast<bool> OnShowGarageReward;
inline constexpr Multicast<Weak<RenderTexture>> OnShowCamGarage;
inline constexpr Multicast<> OnInitCamGarage;
inline constexpr Provider<void(bool)> HideBackGroundGarage;
inline constexpr Multicast<> OnStopAnimRewardCar;
inline constexpr Multicast<Weak<RenderTexture>> SetCarOnlyCameraTexture;
inline constexpr Multicast<bool> ShowCarOnlyCameraTexture;
inline constexpr Chain<> ShowBothCameraTexture;
inline constexpr Multicast<AccessoryType> OnPlayGarageSparkEffect;
inline constexpr Multicast<> OnPlayGarageSparkleEffect;
inline constexpr Multicast<AccessoryType, Weak<Transform>> OnSetupGarageSparkleEffect;
inline constexpr Provider<void(Shared<CarData>)> OnUpdateCarTurning;
inline constexpr Multicast<> OnShowPopupReward;
inline constexpr Provider<void(bool)> Active3DSubCamera;
inline constexpr Provider<Weak<RenderTexture>()> GetRenderTexture3DSubCamera;
inline constexpr Multicast<> OnActiveGarageLight;

}  // namespace services::EventManager
