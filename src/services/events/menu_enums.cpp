#include "services/events/menu_enums.h"

#include "engine/core/describe.h"

namespace services {

DESCRIBE_ENUM(BottomBarTabType, Shop, WorkShop, Pvp, Garage, ShowRoom, Pve);
DESCRIBE_ENUM(GarageTurningTab, None, Upgrade, FrontBumper, RearBumper, Fender, Spoiler, Rim, Engine, Hood, Skirt,
              Paint, BodyKit, Decal, RimSurface, GlassSurface);
DESCRIBE_ENUM(CarGarageViewState, LessInfo, FullInfo);
DESCRIBE_ENUM(AccessoryViewState, CombatPower, CombatSkill);
DESCRIBE_ENUM(CarGaraShakeCategory, Body, Part);
DESCRIBE_ENUM(FilterType, Quality, CombatItem, Car, CarType);
DESCRIBE_ENUM(FilterOwn, All, Owner, Unown);
DESCRIBE_ENUM(FilterTier, All, Other, ClassC, ClassB, ClassA, Special);
DESCRIBE_ENUM(TypeSkillItem, Skill, Item);
DESCRIBE_ENUM(ChestInfoTabType, Car, Accessory, BluePrint);
DESCRIBE_ENUM(MailItemState, Close, HadOpened, JustOpened);
DESCRIBE_ENUM(MarketShowType, All, Catalog);
DESCRIBE_ENUM(MatchState, Locked, Unlocked, New);

}  // namespace services
