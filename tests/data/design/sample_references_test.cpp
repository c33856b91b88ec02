/*
 * Loads two files of the sample design, flattens them by reflection into texts grouped by name,
 * and checks the groups against each other. SampleValues walks from a file's root record down
 * through lists, dictionaries and nested records, filing whole numbers and texts under the record
 * and member that hold them. The reference table then pairs a catalogue's group with the groups
 * whose values must occur in it, and a second test looks for repeated ids. Groups are found by
 * plain strings, so renaming a record or member also means changing the names here.
 */
#include <filesystem>
#include <map>
#include <set>

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/records/values/reward_item.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/core/class_info.h"
#include "engine/platform/files.h"
#include "pipeline/core/yaml.h"
#include "tests/support/game/sample_design.h"

namespace data {
namespace {

/// Every whole number and text of the sample, under "Record.Member". A dictionary's keys are under "Record.Member/key",
/// a reward's item under "Reward.Type", and the English terms under "term".
class SampleValues {
public:
    // Both files fill the same map, so a reference in one can be met by a catalogue in the other.
    // The folders are relative: the test has to run where "content" can be found, as iterating
    // over a missing folder throws.
    SampleValues() {
        CollectFile<CarConfig>("shared_data.bytes");
        CollectFile<BattleConfig>("battle_data.bytes");
        CollectTerms("content/design");
        CollectTerms("content/race/tracks");  // The circuits' names.
        CollectTerms("content/menu/shared");  // What the reward popup calls them.
    }

    // Asking for an unknown name adds an empty group instead of failing, which is why this isn't
    // const. Map entries don't move, so a returned reference outlives later lookups.
    const std::multiset<std::string>& operator[](const std::string& member) { return _values[member]; }

private:
    // Takes the outermost keys of each matching file and leaves the translations under them
    // unread.
    void CollectTerms(const std::string& folder) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (!file.path().string().ends_with(".terms.yaml")) continue;
            const Node terms = pipeline::ParseYaml(Files::ReadText(file.path()), file.path());
            for (const Node& term : terms.Members()) _values["term"].insert(term.Key());
        }
    }

    // The walk starts at the shared pointer itself, so its address goes with the pointer's own
    // type. The file's name is merely a starting label: once the walk enters the root record,
    // names come from its class.
    template <class Root>
    void CollectFile(const std::string& name) {
        const auto root = ProtobufSerializer::Deserialize<Shared<Root>>(test::SampleDesignFile(name));
        Collect(name, TypeOf<Shared<Root>>(), &root);
    }

    // Recurses by the kind of the type, which must describe exactly what the address points to,
    // since the value is read through untyped memory. A kind without a branch adds nothing. There
    // is no check for records already visited, so the data has to be a tree, and a record
    // reachable by two paths is counted twice.
    void Collect(const std::string& member, const ValueType& type, const void* value) {
        if (type.Kind == TypeKind::Integer) {
            _values[member].insert(std::to_string(type.As<IntegerType>().Get(value)));
        } else if (type.Kind == TypeKind::String) {
            _values[member].insert(static_cast<const String*>(value)->Str());
        } else if (type.Kind == TypeKind::Shared) {
            // The member's name is dropped here: a record files its values under its own class,
            // wherever it is held. A null record adds nothing.
            if (const Instance record = type.As<SharedType>().Get(value)) CollectRecord(record);
        } else if (type.Kind == TypeKind::List) {
            // Elements keep the list's own name, so a list of ids reads like the same member met
            // several times, and an empty list leaves no trace.
            const auto& list = type.As<ListType>();
            for (int index = 0; index < list.Count(value); ++index)
                Collect(member, list.Element(), list.At(value, index));
        } else if (type.Kind == TypeKind::Dictionary) {
            // Suffixes pile up with nesting. In a dictionary of dictionaries the inner keys end up
            // under "GachaConfig.CarUnlockRateByMap/value/key", the form the reference table uses.
            const auto& dictionary = type.As<DictionaryType>();
            for (int index = 0; index < dictionary.Count(value); ++index) {
                Collect(member + "/key", dictionary.Key(), dictionary.KeyAt(value, index));
                Collect(member + "/value", dictionary.Value(), dictionary.ValueAt(value, index));
            }
        }
    }

    void CollectRecord(Instance record) {
        // An item id belongs to a different catalogue depending on the reward's type, so it gets a
        // group per type, such as "Reward.Chest". The loop below still files the reward's members
        // the ordinary way. Comparing class descriptions first is what makes the cast valid.
        if (record.Class == &RewardItem::DescribedClass()) {
            const auto& reward = *static_cast<const RewardItem*>(record.Address);
            _values["Reward." + EnumName(reward.RewardType)].insert(std::to_string(reward.ItemId));
        }
        for (const auto& field : record.Class->Fields()) {
            Collect(fmt::format("{}.{}", record.Class->Name(), field.Name), *field.Type, field.In(record.Address));
        }
    }

    // A multiset, because the uniqueness test needs to see how often a value occurs.
    std::map<std::string, std::multiset<std::string>> _values;
};

/// Each catalogue, and the members that refer to it.
const std::map<std::string, std::vector<std::string>> SampleReferences = {
    {"Car.Id",
     {"CarData.Id", "Accessory.CarId", "BodyKit.CarId", "AccessoryData.carDefaultId", "CarRequirement.Id",
      "RaceRequirement.CarIDRequires", "IdentifiData.CarId", "CarRevConfig.CarId",
      "GachaConfig.CarUnlockRateByMap/value/key", "GachaConfig.CarUnlockRateByMapForSpecialReward/value/key",
      "PayloadCapacityConfig.CarPayloadByCarId/key"}},
    {"Car.Model", {"CarEnemyInfo.Model"}},
    {"CarPack.Id", {"RaceRequirement.CarPackID"}},
    {"Accessory.Id", {"Accessory.AccessoryUpgradeId", "AccessoryData.itemId", "Reward.Accessory"}},
    {"AccessorySet.Id", {"Accessory.AccessorySetId"}},
    {"CarConfig.CarBodySurfacePrices/key",
     {"Car.BodySurfaceIdDefault", "CarData.BodySurfaceId", "CarEnemyInfo.BodySurfaceIds", "DecalExtend.SurfaceId"}},
    {"CarConfig.CarRimSurfacePrices/key",
     {"Car.RimSurfaceIdDefault", "CarEnemyInfo.RimSurfaceIds", "DecalExtend.RimSurfaceId"}},
    {"CarConfig.CarGlassSurfacePrices/key",
     {"Car.GlassSurfaceDefaultId", "CarEnemyInfo.GlassSurfaceIds", "DecalExtend.GlassSurfaceId"}},
    {"CarConfig.Decals/key", {"CarEnemyInfo.DecalIds", "CarConfig.DecalExtends/key"}},
    {"CombatItemInfo.Id",
     {"CombatItemLevel.CombatItemId", "BotSpawnItem.ItemId", "AccessoryData.combatItemId",
      "RandomCombatItemConfig.BunkerCombatItemIds/value", "ItemPassiveEffectInfo.Id"}},
    {"CombatSkillInfo.Id", {"Car.CombatSkillId"}},
    {"CombatSkillUpgradeInfo.Level", {"CarUpgradeInfo.UpgradeCombatSkillLevel", "RaceLevel.BotSkillLevel"}},
    {"ItemPassiveEffectInfo.Id", {"ItemEffectBase.Id"}},
    {"CarEnemyInfo.Id", {"CarEnemy.Id"}},
    {"RaceLevel.Scene", {"CampaignConfig.SceneNames", "RacePvPInfo.SceneName", "TutorialConfig.MapName"}},
    {"RaceLevel.Layout", {"CampaignConfig.LayoutByDifficult/value", "RacePvPInfo.Layouts"}},
    {"ChestItem.ChestId",
     {"Reward.Chest", "ChestConfig.CarChestIds", "ChestConfig.AccessoryChestIds", "ChestConfig.FreeChestInShopIds",
      "ChestConfig.FreeChestOtherIds", "ChestConfig.BannerChestIds", "BattleChestRewardShared.Tier3",
      "ShowroomChestItemInfo.ChestId", "ShowroomChestRewardQualityIds.ChestIds"}},
    {"Emote.Id", {"DataNewAccount.OwnedEmoteIDs"}},
    {"RankTypeConverter.RankId", {"RankRewardProcess.RankId", "IdentifiData.RankId"}},
    {"term",
     {"CombatItemInfo.Name", "CombatItemInfo.DescriptionI2", "CombatSkillInfo.Name", "CombatSkillInfo.DescriptionI2",
      "ItemPassiveEffectInfo.DescriptionI2", "ChestItem.Name", "ChestItem.Description", "RaceConfig.MapName",
      "RaceLevel.Tips", "MapPvPInfo.MapName", "RankTypeConverter.RankName", "Emote.Name", "NotificationData.Title",
      "NotificationData.Content"}},
};

// An id of "0" stands for no reference and passes without a lookup.
TEST(SampleDesignIds, ReferToThingsThatExist) {
    SampleValues values;
    for (const auto& [catalogue, members] : SampleReferences) {
        for (const auto& member : members) {
            // A misspelt or renamed member would give an empty group, and the loop below would
            // then pass without checking anything.
            EXPECT_FALSE(values[member].empty()) << member;
            for (const auto& id : values[member]) {
                // An id such as "x_Preset_2" is looked up as "x". Without the marker, find gives
                // npos and substr keeps the whole id.
                const std::string own = id.substr(0, id.find("_Preset_"));  // A car's stand-by model.
                EXPECT_TRUE(id == "0" || values[catalogue].contains(own))
                    << member << " " << id << " is no " << catalogue;
            }
        }
    }
    // These terms are built from the id rather than stored in a member, so the table can't cover
    // them: chest "7" needs the term "ui_chest_name_7".
    for (const auto& chest : values["Reward.Chest"])
        EXPECT_TRUE(values["term"].contains("ui_chest_name_" + chest)) << chest;
}

// Unlike the test above, this one doesn't exempt "0", and an empty group passes.
TEST(SampleDesignIds, AreUnique) {
    SampleValues values;
    for (const char* member :
         {"Car.Id", "Car.Model", "CarPack.Id", "Accessory.Id", "AccessoryGuide.Id", "AccessorySet.Id",
          "CarEnemyInfo.Id", "ChestItem.ChestId", "ShopCashItem.Id", "Emote.Id"}) {
        // The loop visits repeats too, so an id that occurs twice is reported twice.
        for (const auto& id : values[member]) EXPECT_EQ(values[member].count(id), 1U) << member << " " << id;
    }
}

}  // namespace
}  // namespace data
