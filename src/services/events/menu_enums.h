#pragma once

#include "engine/core/described.h"
#include "services/layer.h"

// The menu's enums that travel on the event bus.

namespace services {

enum class BottomBarTabType { Shop, WorkShop, Pvp, Garage, ShowRoom, Pve };
DESCRIBED_ENUM(BottomBarTabType);

enum class TopBarButtonType { Energy, Cash, Gold };

/// A tab of the car screen, and the garage camera's view for it. A slot's tab has the number of its `AccessoryType`.
enum class GarageTurningTab {
    None = -1,
    Upgrade = 0,
    FrontBumper = 1000,
    RearBumper = 2000,
    Fender = 3000,
    Spoiler = 4000,
    Rim = 5000,
    Engine = 6000,
    Hood = 7000,
    Skirt = 8000,
    Paint = 9000,
    BodyKit = 10000,
    Decal = 11000,
    RimSurface = 12000,
    GlassSurface = 13000
};
DESCRIBED_ENUM(GarageTurningTab);

/// Compact or detailed rows in the garage's lists.
enum class CarGarageViewState { LessInfo, FullInfo };
DESCRIBED_ENUM(CarGarageViewState);

/// Whether cars and accessories show their numbers or their items and skills.
enum class AccessoryViewState { CombatPower, CombatSkill };
DESCRIBED_ENUM(AccessoryViewState);

/// What bounces on the car in the garage.
enum class CarGaraShakeCategory { Body, Part };
DESCRIBED_ENUM(CarGaraShakeCategory);

/// What an inventory filter goes by.
enum class FilterType { Quality, CombatItem, Car, CarType };
DESCRIBED_ENUM(FilterType);

enum class FilterOwn { All, Owner, Unown };
DESCRIBED_ENUM(FilterOwn);

/// Apart from `All`, the numbers of `CarCategory`.
enum class FilterTier { All = -1, Other, ClassC, ClassB, ClassA, Special };
DESCRIBED_ENUM(FilterTier);

enum class TypeSkillItem { Skill, Item };
DESCRIBED_ENUM(TypeSkillItem);

enum class ChestInfoTabType { Car, Accessory, BluePrint };
DESCRIBED_ENUM(ChestInfoTabType);

/// Collapsed; expanded and read before; expanded for the first time.
enum class MailItemState { Close, HadOpened, JustOpened };
DESCRIBED_ENUM(MailItemState);

enum class MarketShowType { All, Catalog };
DESCRIBED_ENUM(MarketShowType);

/// Of a stage on the campaign map.
enum class MatchState { Locked, Unlocked, New };
DESCRIBED_ENUM(MatchState);

}  // namespace services
