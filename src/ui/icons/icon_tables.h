#pragma once

#include <vector>

#include "data/records/accessories/accessory_data.h"
#include "data/records/combat/combat_info.h"
#include "data/records/enums/combat_item_type.h"
#include "engine/gui/graphics/image.h"
#include "engine/render/sprite.h"
#include "ui/layer.h"

// Tables of pictures, which components get as fields. In each, the first matching entry counts.
namespace ui {

struct CombatItemIconSOData {
    DESCRIBED(CombatItemIconSOData);

    int id = 0;  ///< Of its `CombatItemInfo`.
    CombatItemType combatItemType = CombatItemType::Rocket;
    Weak<Sprite> icon;
    Weak<Sprite> achieveCombatIcon;  ///< For achievements and streaks in a race.
};

/// The game's is the asset `CombatItemIconSO`.
class CombatItemIconSO : public Asset {
public:
    DESCRIBED(CombatItemIconSO);

    // An unknown item has a blank entry, without pictures.
    CombatItemIconSOData GetIconDisplay(int id) const;
    CombatItemIconSOData GetIconDisplay(CombatItemType type) const;
    Weak<Sprite> GetIconSource(int id) const { return GetIconDisplay(id).icon; }
    Weak<Sprite> GetIconSource(CombatItemType type) const { return GetIconDisplay(type).icon; }
    Weak<Sprite> GetAchieveCombatIconSource(CombatItemType type) const {
        return GetIconDisplay(type).achieveCombatIcon;
    }

private:
    std::vector<CombatItemIconSOData> combatItemIconSODatas;
};

struct RankIconSOData {
    DESCRIBED(RankIconSOData);

    int RankId = 0;
    Weak<Sprite> RankIcon;
};

/// The game's is the asset `RankIconSO`.
class RankIconSO : public Asset {
public:
    DESCRIBED(RankIconSO);

    Weak<Sprite> GetRankIconByRankId(int rankId) const;
    /// Switches the image off for a rank that has no icon.
    void SetupRankIcon(Weak<Image> rankIcon, int rankId) const;

private:
    std::vector<RankIconSOData> rankIconSODataList;
};

struct CarMainSkillIconSOData {
    DESCRIBED(CarMainSkillIconSOData);

    int id = 0;  ///< Of its `CombatSkillInfo`.
    Weak<Sprite> icon;
};

/// The cars' own combat skills. The game's is the asset `CarMainSkillIconSO`.
class CarMainSkillIconSO : public Asset {
public:
    DESCRIBED(CarMainSkillIconSO);

    CarMainSkillIconSOData GetIconDisplay(int id) const;

private:
    std::vector<CarMainSkillIconSOData> carMainSkillIconSODatas;
};

struct AccessoryIconDefault {
    DESCRIBED(AccessoryIconDefault);

    AccessoryType Type = AccessoryType::None;
    Weak<engine::Sprite> Sprite;
};

/// What stands for an accessory slot. The game's is the asset `AccessoryIconDefaultSO`.
class AccessoryIconDefaultSO : public Asset {
public:
    DESCRIBED(AccessoryIconDefaultSO);

    AccessoryIconDefault GetAccessoryIconDefaultByType(AccessoryType type) const;

private:
    std::vector<AccessoryIconDefault> accessoryIconDefaults;
};

/// The rows of an accessory's stats.
enum class AccessoryIndexType { Speed, Acceleration, Durable, Nitro, Payload };
DESCRIBED_ENUM(AccessoryIndexType);

struct AccessoryIndexIconDefault {
    DESCRIBED(AccessoryIndexIconDefault);

    AccessoryIndexType Type = AccessoryIndexType::Speed;
    Weak<engine::Sprite> Sprite;
};

/// The game's is the asset `AccessoryIndexIconSO`.
class AccessoryIndexIconSO : public Asset {
public:
    DESCRIBED(AccessoryIndexIconSO);

    AccessoryIndexIconDefault GetAccessoryIndexIconByType(AccessoryIndexType type) const;

private:
    std::vector<AccessoryIndexIconDefault> accessoryIndexIcons;
};

/// The first entry whose `key` member is `wanted`, or a blank one.
template <class Entry, class Key>
Entry EntryOrBlank(const std::vector<Entry>& entries, Key Entry::* key, Key wanted) {
    const auto found = std::ranges::find(entries, wanted, key);
    return found == entries.end() ? Entry() : *found;
}

}  // namespace ui

namespace data::QuorUtils {

inline Weak<Sprite> GetCombatItemSprite(Weak<ui::CombatItemIconSO> icons, const Shared<CombatItemInfo>& info) {
    return icons->GetIconSource(info->Id);
}
/// Throws when the accessory's combat item is unknown.
Weak<Sprite> GetAcessoryCombatItemSprite(Weak<ui::CombatItemIconSO> icons, const Shared<AccessoryData>& accessory);

}  // namespace data::QuorUtils
