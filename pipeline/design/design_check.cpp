/*
 * Checks the written-out design against itself, against what the race knows and against the
 * mounted content. `CheckDesign` parses the design files, expands them together and hands their
 * values to `DesignCheck`, which looks values up by member, such as "Car.Id". Plain lookups are
 * rows of the tables at the top; rules that need more than one lookup have methods of their own.
 * Nearly all of them end in `Check` or `Blame`, where a value fails inside `Faults::Catch`, so
 * that one run reports many faults.
 */
#include "pipeline/design/design_check.h"

#include <algorithm>
#include <set>
#include <span>
#include <utility>

#include <fmt/core.h>

#include "data/records/enums/combat_items.h"
#include "data/records/quest/quest_config.h"
#include "engine/content/content.h"
#include "engine/content/pack.h"
#include "engine/content/terms.h"
#include "engine/render/models/model_data.h"
#include "engine/text/parse.h"
#include "pipeline/core/yaml.h"
#include "pipeline/design/design_values.h"
#include "pipeline/design/goal_check.h"

namespace pipeline {
namespace {

// A set of ids and the members that refer to it. `Ids` is the member that defines them, `Thing` is
// the word for one in a fault, and each member in `NamedBy` may hold just those ids, or none. With
// a `Reward.Car` of 7 and no `Car.Id` 7, the fault reads "there is no car 7 (Reward.Car)".
struct Catalogue {
    std::string Ids;
    const char* Thing;
    std::vector<std::string> NamedBy;
};

// A member can stand on both sides. `ItemPassiveEffectInfo.Id` has to name a combat item, and is
// itself what `ItemEffectBase.Id` has to name. A new member that holds ids needs a place in one of
// these lists, or its values go unchecked.
const Catalogue Catalogues[] = {
    {"Car.Id",
     "car",
     {"CarData.Id", "Accessory.CarId", "BodyKit.CarId", "AccessoryData.carDefaultId", "CarRequirement.Id",
      "RaceRequirement.CarIDRequires", "IdentifiData.CarId", "CarRevConfig.CarId",
      "GachaConfig.CarUnlockRateByMap/value/key", "GachaConfig.CarUnlockRateByMapForSpecialReward/value/key",
      "PayloadCapacityConfig.CarPayloadByCarId/key", "Reward.Car", "Reward.Blueprint"}},
    {"Car.Model", "car model", {"CarEnemyInfo.Model"}},
    {"CarPack.Id", "pack of a car", {"RaceRequirement.CarPackID", "UnlockObject.ItemKeyIds"}},
    {"Accessory.Id",
     "accessory",
     {"Accessory.AccessoryUpgradeId", "AccessoryData.itemId", "BodyKit.AccessoryIds/value", "Reward.Accessory"}},
    {"AccessorySet.Id", "accessory set", {"Accessory.AccessorySetId"}},
    {"CarConfig.CarBodySurfacePrices/key",
     "paint",
     {"Car.BodySurfaceIdDefault", "CarData.BodySurfaceId", "CarEnemyInfo.BodySurfaceIds", "DecalExtend.SurfaceId",
      "Reward.BodySurface"}},
    {"CarConfig.CarRimSurfacePrices/key",
     "rim finish",
     {"Car.RimSurfaceIdDefault", "CarEnemyInfo.RimSurfaceIds", "DecalExtend.RimSurfaceId", "Reward.RimSurface"}},
    {"CarConfig.CarGlassSurfacePrices/key",
     "tint",
     {"Car.GlassSurfaceDefaultId", "CarEnemyInfo.GlassSurfaceIds", "DecalExtend.GlassSurfaceId",
      "Reward.GlassSurface"}},
    {"CarConfig.Decals/key", "decal", {"CarEnemyInfo.DecalIds", "CarConfig.DecalExtends/key", "Reward.Decal"}},
    {"CombatItemInfo.Id",
     "combat item",
     {"CombatItemLevel.CombatItemId", "BotSpawnItem.ItemId", "AccessoryData.combatItemId",
      "RandomCombatItemConfig.BunkerCombatItemIds/value", "ItemPassiveEffectInfo.Id"}},
    {"CombatSkillInfo.Id", "skill", {"Car.CombatSkillId"}},
    {"CombatSkillUpgradeInfo.Level",
     "skill level",
     {"CarUpgradeInfo.UpgradeCombatSkillLevel", "RaceLevel.BotSkillLevel"}},
    {"ItemPassiveEffectInfo.Id", "item effect", {"ItemEffectBase.Id"}},
    {"CarEnemyInfo.Id", "bot", {"CarEnemy.Id"}},
    {"RaceLevel.Scene", "circuit of the campaign", {"CampaignConfig.SceneNames", "RacePvPInfo.SceneName"}},
    {"RaceLevel.Layout", "layout of the campaign", {"CampaignConfig.LayoutByDifficult/value", "RacePvPInfo.Layouts"}},
    {"ChestItem.ChestId",
     "chest",
     {"Reward.Chest", "ChestConfig.CarChestIds", "ChestConfig.AccessoryChestIds", "ChestConfig.FreeChestInShopIds",
      "ChestConfig.FreeChestOtherIds", "ChestConfig.BannerChestIds", "BattleChestRewardShared.Tier3",
      "ShowroomChestItemInfo.ChestId", "ShowroomChestRewardQualityIds.ChestIds"}},
    {"Emote.Id", "emote", {"DataNewAccount.OwnedEmoteIDs"}},
    {"RankTypeConverter.RankId", "rank", {"RankRewardProcess.RankId", "IdentifiData.RankId"}},
};

/// What a table must not have twice.
const char* const UniqueIds[] = {
    "Car.Id",          "Car.Model",       "CarPack.Id",        "Accessory.Id",    "AccessoryGuide.Id",
    "AccessorySet.Id", "CarEnemyInfo.Id", "ChestItem.ChestId", "ShopCashItem.Id", "Emote.Id"};

/// What the content has to hold for a value, `{0}` in the key. Terms are a kind of their own.
struct Need {
    const char* Member;
    const char* Kind;
    const char* Key;
};

// `IsThere` compares the pointer and not the letters, so rows must use this constant; a literal
// "text" of their own need not be equal to it.
constexpr const char* Term = "text";

// Each row is checked by itself, so a member with several rows needs all of them. A `Car.Model` of
// X asks for the templates R_X and G_X and for the pictures I_X and P_X, and can give four faults.
const Need Needs[] = {
    {"RaceLevel.Scene", EntryKind::Scene, "{0}"},
    {"RaceLevel.Layout", EntryKind::Scene, "{0}"},
    {"TutorialConfig.MapName", EntryKind::Scene, "{0}"},
    {"RaceLevel.BotBehaviourProfileOverride", EntryKind::Asset, "{0}"},
    {"RaceLevel.LoadingImages", EntryKind::Asset, "Sprite/BackgroundLoading/{0}"},
    {"MapPvPInfo.MapItemBG", EntryKind::Asset, "{0}"},
    {"RacePvPInfo.MatchBG", EntryKind::Asset, "{0}"},
    {"RacePvPInfo.RacePreView", EntryKind::Asset, "{0}"},
    {"Car.Model", EntryKind::Template, "R_{0}"},
    {"Car.Model", EntryKind::Template, "G_{0}"},
    {"Car.Model", EntryKind::Asset, "Sprite/IconCar/I_{0}[I_{0}]"},
    {"Car.Model", EntryKind::Asset, "Sprite/IconCar/P_{0}[P_{0}]"},
    {"AccessorySet.Id", EntryKind::Asset, "Sprite/AccessorySetIcon/AccessorySet_{0}"},
    {"ChestItem.ChestId", EntryKind::Asset, "Sprite/Chest/{0}"},
    {"ChestItem.ChestId", EntryKind::Asset, "Sprite/Chest/{0}_Door"},
    {"IdentifiData.ImagePath", EntryKind::Asset, "{0}"},
    {"Emote.ImagePath", EntryKind::Template, "{0}"},
    {"CombatItemUpgradeInfo.PreviewVideo", EntryKind::Asset, "Videos/{0}"},
    {"CombatSkillUpgradeInfo.PreviewVideo", EntryKind::Asset, "Videos/{0}"},
    {"Reward.Chest", Term, "ui_chest_name_{0}"},
    {"QuestConfigItem.KeyID", Term, "ui_main_sidebar_mission_info_{0}s"},
    {"CombatItemInfo.Name", Term, "{0}"},
    {"CombatItemInfo.DescriptionI2", Term, "{0}"},
    {"CombatSkillInfo.Name", Term, "{0}"},
    {"CombatSkillInfo.DescriptionI2", Term, "{0}"},
    {"ItemPassiveEffectInfo.DescriptionI2", Term, "{0}"},
    {"ChestItem.Name", Term, "{0}"},
    {"ChestItem.Description", Term, "{0}"},
    {"RaceConfig.MapName", Term, "{0}"},
    {"RaceLevel.Tips", Term, "{0}"},
    {"MapPvPInfo.MapName", Term, "{0}"},
    {"RankTypeConverter.RankName", Term, "{0}"},
    {"Emote.Name", Term, "{0}"},
    {"NotificationData.Title", Term, "{0}"},
    {"NotificationData.Content", Term, "{0}"},
};

bool IsThere(const Need& need, const std::string& key) {
    return need.Kind == Term ? Terms::Has(key) : Content::Has(key, need.Kind);
}

/// What the race has for every combat item. Where a table's values are tables themselves, each of them has every item.
struct ItemTable {
    const char* Template;
    const char* Component;
    const char* Field;
};

// The path to each table: the template's entry, the component in it, then the field. `CheckItems`
// follows it with `At`.
const ItemTable ItemTables[] = {{"race/Items", "AbilityCenter", "visualByAbilityType"},
                                {"race/Items", "AbilityCenter", "attachmentByAbilityType"},
                                {"race/Items", "AbilityCenter", "spriteByAbilityType"},
                                {"race/Items", "AbilityCenter", "ItemRatioNormalMode"},
                                {"RaceCar", "VehicleAbility", "transformMarkers"}};

void ExpectEveryItem(const Node& table, Faults& faults) {
    // The first member decides for the whole table, so its values must be of one sort: all maps,
    // or none. An empty table counts as a flat one and gives a fault for every item.
    if (!table.Members().empty() && table.Members().front().IsMap()) {
        for (const Node& inner : table.Members()) ExpectEveryItem(inner, faults);
        return;
    }
    for (const auto& item : data::CombatItems) {
        // One catch for each item, so that all the missing ones are reported and not just the
        // first.
        faults.Catch(table.Key(), [&] {
            if (!table.Find(EnumName(item.Identity)))
                table.Fail(fmt::format("there is no line for the item {}", EnumName(item.Identity)));
        });
    }
}

// The checks share no state but the values and the faults, so their order in `Run` decides just
// the order of the report. Both are held by reference and must outlive the check.
class DesignCheck {
public:
    DesignCheck(DesignValues& values, Faults& faults) : _values(values), _faults(faults) {}

    void Run() {
        for (const auto& catalogue : Catalogues) CheckCatalogue(catalogue);
        for (const char* const member : UniqueIds) CheckUnique(member);
        for (const auto& need : Needs) {
            Check(need.Member, [&](const std::string& value) {
                // The pattern comes from the table and is not known at compile time, which is why
                // fmt needs `runtime` here.
                const auto key = fmt::format(fmt::runtime(need.Key), value);
                return IsThere(need, key) ? "" : fmt::format("there is no {} '{}'", need.Kind, key);
            });
        }

        CheckCars();
        CheckItems();
        CheckBotsOdds();
        CheckMissions();
        CheckRewards();
        CheckShop();
        CheckPlacesOfStages();
    }

private:
    void CheckCars() {
        Check("Car.Model", [](const std::string& model) {
            const auto bodies = Content::ReadEntries("cars/" + model, EntryKind::Model);
            // Has to come before `back()`, which needs at least one entry.
            if (bodies.empty()) return fmt::format("there is no model 'cars/{}'", model);
            const bool takesPaint = std::ranges::count(ModelData::FromGltf(bodies.back().Payload).Surfaces, "Car_Body",
                                                       &ModelData::Surface::Name) > 0;
            return takesPaint ? "" : fmt::format("'cars/{}' has no material 'Car_Body', which takes the paint", model);
        });
    }

    // Looks both ways. Each item of the design must be one that the race knows, and each item that
    // the race knows must have its line in the tables of the templates and its icon. So an item
    // added to `data::CombatItems` gives faults here until the content has it.
    void CheckItems() {
        Check("CombatItemInfo.Id", [](const std::string& id) {
            const bool isKnown = data::FindCombatItem(ToNumber<int>(id)) != nullptr;
            return isKnown ? "" : fmt::format("the race has no item {}; see combat_items.h", id);
        });
        for (const auto& table : ItemTables) {
            const auto entries = Content::ReadEntries(table.Template, EntryKind::Template);
            // A template that is not mounted is passed over. One that is mounted must have the
            // component and the field.
            if (!entries.empty()) ExpectEveryItem(entries.back().Data.At(table.Component).At(table.Field), _faults);
        }
        const auto icons = Content::ReadEntries("CombatItemIconSO", EntryKind::Asset);
        if (!icons.empty())
            ExpectEveryItemId(icons.back().Data.At("CombatItemIconSO").At("combatItemIconSODatas").Items());
    }

    void ExpectEveryItemId(const std::vector<Node>& icons) {
        for (const auto& item : data::CombatItems) {
            // Icons are matched by the item's number, unlike the tables above, whose keys are the
            // names of the items.
            const auto isIt = [&](const Node& icon) { return icon.At("id").Int() == item.Id; };
            if (std::ranges::any_of(icons, isIt)) continue;
            _faults.Catch("icons",
                          [&] { icons.back().Fail(fmt::format("there is no icon for the item {}", item.Id)); });
        }
    }

    /// By other names a race's bots would have the player's odds.
    void CheckBotsOdds() {
        const auto odds = Content::ReadEntries("BotRatioItem", EntryKind::Asset);
        // Without the asset there are no names to compare with, so no profile is checked.
        if (odds.empty()) return;
        const auto states = ItemsOf(odds.back().Data.At("BotRatioItem"), "BotRatioItemStates");
        Check("RaceLevel.BotItemRateProfile", [&](const std::string& name) {
            const auto isIt = [&](const Node& state) { return state.At("StateName").Text() == name; };
            return std::ranges::any_of(states, isIt) ? "" : fmt::format("bots have no item odds '{}'", name);
        });
    }

    void CheckMissions() {
        Check("QuestConfigItem.KeyID", [](const std::string& key) {
            // The design writes the key as a number. One that the enum does not have gets an empty
            // name.
            const bool isKnown = !DescriptionOfEnum(data::QuestKeyType()).NameOf(ToNumber<int>(key)).empty();
            return isKnown ? "" : fmt::format("no QuestKeyType is {}", key);
        });
        for (const Node& missions : _values["QuestConfig"]) {
            for (const char* const list : {"DailyQuestConfigItems", "WeeklyQuestConfigItems"}) {
                // Made anew for each list: a daily and a weekly mission may share an id, but two
                // daily ones of the same configuration may not.
                std::set<std::string> seen;
                for (const Node& mission : ItemsOf(missions, list)) {
                    const Node* const id = mission.Find("QuestId");
                    // `insert` tells in `second` whether the id was new, so the fault falls on the
                    // later mission. One without an id is passed over.
                    if (id && !seen.insert(id->Text()).second)
                        Blame(*id, fmt::format("the mission {} is there twice", id->Text()));
                }
            }
        }
    }

    /// The server could not tell a chest that was won from one that is still to be paid for.
    void CheckRewards() {
        // Gathered from all four shelves before any reward is looked at. `FreeChestOtherIds` is
        // not among them, so a chest from that list may be a reward.
        std::set<std::string> sold;
        for (const char* const shelf : {"CarChestIds", "AccessoryChestIds", "FreeChestInShopIds", "BannerChestIds"}) {
            for (const Node& chest : _values[fmt::format("ChestConfig.{}", shelf)]) sold.insert(chest.Text());
        }
        Check("Reward.Chest", [&](const std::string& id) {
            return sold.contains(id) ? fmt::format("the shop sells chest {}, so it cannot be a reward", id) : "";
        });
    }

    /// What the shop would leave out without a word.
    void CheckShop() {
        // The tabs are told apart by the text of their `Type`; other tabs, and those without one,
        // have no rule here.
        for (const Node& tab : _values["ShopCashTab"]) {
            const Node* const type = tab.Find("Type");
            if (type && type->Text() == "GOLD") CheckFreeGold(ItemsOf(tab, "ShopCashItems"));
            if (type && type->Text() == "CASH") CheckCashPacks(ItemsOf(tab, "ShopCashItems"));
        }
    }

    void CheckFreeGold(std::span<const Node> packs) {
        for (const Node& pack : packs) {
            if (const Node* const id = pack.Find("Id"); id && id->Text() != "1")
                Blame(*id, "the GOLD tab shows only item 1, the free gold");
        }
    }

    void CheckCashPacks(std::span<const Node> packs) {
        bool hasBigPack = false;
        for (const Node& pack : packs) {
            const Node* const isBig = pack.Find("IsBigPack");
            // `exchange` gives the old value and sets the new one, so the first big pack passes
            // and each later one is blamed. It stands last in the condition because it must not
            // run for a small pack: of big, small, big, the third is blamed.
            if (isBig && isBig->Bool() && std::exchange(hasBigPack, true))
                Blame(*isBig, "the CASH tab shows only one big pack");

            const auto rewards = ItemsOf(pack, "RewardDatas");
            if (rewards.size() > 1) Blame(pack.At("RewardDatas"), "a pack of the CASH tab gives only its first reward");
            // The first reward alone is looked at, as the rest are blamed above. A pack without
            // rewards, or whose reward has no `ItemId`, passes. This also means that `RewardDatas`
            // is there whenever it is blamed below.
            const Node* const item = rewards.empty() ? nullptr : rewards.front().Find("ItemId");
            if (item && item->Text() != "2")
                Blame(pack.At("RewardDatas"), "a pack of the CASH tab gives cash, which is item 2");
        }
    }

    /// On the campaign's landscapes, where a stage without a place would lie under another.
    void CheckPlacesOfStages() {
        const auto layouts = Content::ReadEntries("CampaignMaps", EntryKind::Asset);
        if (layouts.empty()) return;

        const auto& landscapes = layouts.back().Data.At("SetupMatchNodeSO").At("MapNodeDataList").Items();
        for (const Node& campaign : _values["PVEConfig"]) {
            // Maps and landscapes belong together by position, and each campaign starts again at
            // the first landscape.
            auto landscape = landscapes.begin();
            for (const Node& map : ItemsOf(campaign, "CampaignConfig")) {
                // Maps beyond the last landscape have nothing to be compared with.
                if (landscape == landscapes.end()) break;
                const auto stages = ItemsOf(map.At("RaceConfig"), "RaceLevels");
                // Also steps on to the landscape of the next map, so it must run once for each
                // map.
                const auto places = landscape++->At("MatchNodeDatas").Items().size();
                // With 12 stages and 10 places the blame falls on `stages[10]`, the eleventh,
                // which is the first one without a place. The comparison also keeps that index in
                // range.
                if (stages.size() > places)
                    Blame(stages[places],
                          fmt::format("a map has {} stages, but `places` for {}", stages.size(), places));
            }
        }
    }

    void Blame(const Node& value, std::string_view fault) {
        // `Fail` throws, which adds the value's file and line to the fault; the catch lets the
        // caller's loop go on.
        _faults.Catch("design", [&] { value.Fail(fault); });
    }

    /// `faultOf` says what is wrong with a value, or nothing. 0 stands for none.
    template <class FaultOf>
    void Check(const std::string& member, FaultOf faultOf) {
        for (const Node& value : _values[member]) {
            if (value.Text().empty() || value.Text() == "0") continue;
            // Around each value and not around the loop, so that one bad value does not end the
            // check of its member. Whatever `faultOf` throws, such as for a text that is no
            // number, is left to the same catch.
            _faults.Catch(member, [&] {
                if (const std::string fault = faultOf(value.Text()); !fault.empty())
                    value.Fail(fmt::format("{} ({})", fault, member));
            });
        }
    }

    void CheckCatalogue(const Catalogue& catalogue) {
        std::set<std::string, std::less<>> ids;
        // All ids are read before any reference is checked, so a table may name ids that are
        // defined further down or in another file.
        for (const Node& id : _values[catalogue.Ids]) ids.insert(id.Text());
        for (const auto& member : catalogue.NamedBy) {
            Check(member, [&](const std::string& id) {
                // "12_Preset_3" is looked up as "12". An id without the mark is taken whole, since
                // `find` then gives `npos`. The fault still shows the id as it was written.
                const auto own = id.substr(0, id.find("_Preset_"));  // A car's stand-by model.
                return ids.contains(own) ? "" : fmt::format("there is no {} {}", catalogue.Thing, id);
            });
        }
    }

    void CheckUnique(const std::string& member) {
        // Kept across the calls of the lambda, so the second and each later use of an id is a
        // fault. Since this goes through `Check`, an empty id or 0 may be repeated.
        std::set<std::string> seen;
        Check(member, [&](const std::string& id) {
            return seen.insert(id).second ? "" : fmt::format("{} is there twice", id);
        });
    }

    DesignValues& _values;
    Faults& _faults;
};

}  // namespace

// Faults in the values are collected, but a file that cannot be parsed or written out throws from
// here, as neither step runs inside a catch.
void CheckDesign(const SourceTree& sources, Faults& faults) {
    std::vector<SourceFile> files;
    for (const auto& name : sources.Names()) {
        if (!name.ends_with(".design.yaml")) continue;
        const Bytes text = sources.Read(name);
        // The bytes last until the end of this round. That is enough, as `ParseYaml` copies the
        // text before it reads it.
        files.push_back(
            {name, ParseYaml({reinterpret_cast<const char*>(text.data()), text.size()}, sources.Shown(name))});
    }
    // `WriteOutDesign` takes the place of its own nodes from the first file, so it needs at least
    // one.
    if (files.empty()) return;
    DesignValues values(WriteOutDesign(files));
    DesignCheck(values, faults).Run();
    CheckGoals(values, faults);
}

}  // namespace pipeline
