/*
 * Checks that game data leads to pictures that exist and that images receive them. The first test
 * gathers icon keys from the sample configuration and looks each one up among the content. The
 * others put a reward or a car on a real image and compare its sprite with the expected one, so
 * they also show what happens to a picture that was there before.
 */
#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/combat_queries.h"
#include "data/config/rank_queries.h"
#include "data/display/icon_keys.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "ui/icons/assets_manager.h"
#include "ui/icons/icon_tables.h"
#include "ui/icons/item_pictures.h"

namespace ui {
namespace {

class IconsTest : public test::WithRoot<test::GuiTest> {
protected:
    Weak<Image> NewImage() { return ShowScreen("{name: Picture, image: 'icons[star]'}")->FindInChildren<Image>(); }
};

TEST_F(IconsTest, EverythingInTheSampleDesignHasItsPicture) {
    std::vector<std::string> keys;
    for (const auto& car : ConfigData::GetCarList())
        keys.insert(keys.end(), {IconKeys::OfCar(*car), IconKeys::OfFullCar(*car)});
    for (const auto& accessory : ConfigData::GetAccessoryAll()) keys.push_back(IconKeys::OfAccessory(*accessory));
    for (const auto& chest : ConfigData::GetChestConfig()->ChestItems)
        keys.insert(keys.end(), {IconKeys::OfChest(chest->ChestId), IconKeys::OfChestDoor(chest->ChestId)});
    for (const int currency : {1, 2, 4}) {
        // The amounts are spread widely because the key of a currency reward is built from its
        // quantity as well as its id.
        for (const int amount : {1, 100, 1000, 5000, 50'000})
            keys.push_back(
                IconKeys::OfReward({.RewardType = RewardType::Currency, .ItemId = currency, .Quantity = amount}));
    }
    for (const auto type : {RewardType::Exp, RewardType::Energy})
        keys.push_back(IconKeys::OfReward({.RewardType = type, .ItemId = 1}));
    keys.push_back(IconKeys::OfReward({.RewardType = RewardType::Decal, .ItemId = 10104}));
    // Failures are reported per key without stopping, so one run lists each missing picture.
    for (const auto& key : keys) EXPECT_TRUE(Content::Find<Sprite>(key)) << key;

    for (const auto& rank : ConfigData::GetRankTypeConverters())
        EXPECT_TRUE(Content::Load<RankIconSO>("RankIconSO")->GetRankIconByRankId(rank->RankId)) << rank->RankId;
    for (const auto& item : ConfigData::GetCombatItemAll())
        EXPECT_TRUE(Content::Load<CombatItemIconSO>("CombatItemIconSO")->GetIconSource(item->Id)) << item->Id;
}

TEST_F(IconsTest, ARewardFillsClearsOrSparesTheImage) {
    const auto image = NewImage();
    const auto shown = [&](RewardType type, int id) {
        // The same image is used for each call, so what one call leaves behind is the starting
        // point of the next.
        Await(AssetsManager::SetSpriteByRewardIcon(image, New<RewardItem>({.RewardType = type, .ItemId = id})));
        return image->GetSprite();
    };
    EXPECT_EQ(shown(RewardType::Car, 201), Content::Load<Sprite>("Sprite/IconCar/I_Pickup_Bison[I_Pickup_Bison_Full]"));
    const auto engine = Content::Load<Sprite>("Sprite/IconCarParts/G_Sport_Engine_3[G_Sport_Engine_3]");
    EXPECT_EQ(shown(RewardType::Accessory, 10163), engine);
    // An unknown car logs an error and leaves the engine from the call before in place. A level
    // reward, below, clears the image instead.
    EXPECT_EQ(shown(RewardType::Car, 999), engine);
    Errors.Expect("Can't find car with id 999");
    EXPECT_FALSE(shown(RewardType::Level, 1));
}

TEST_F(IconsTest, AnOwnedCarShowsItsPhotographBeforeItsDesign) {
    const auto image = NewImage();
    const auto photograph = Content::Load<Sprite>("icons[gold]");
    // Stands in for the store of car photographs. It knows one key, made of the instance id \"a\"
    // and a suffix for the full picture, and answers null for others.
    LoadStoredCarPicture.Set([=](std::string key) { return FinishedTask(key == "a_FullCar" ? photograph : nullptr); });
    const auto car = New<CarData>({.Id = 101, .InstanceID = "a"});

    Await(QuorUtils::LoadFullCarIconToImg(image, car));
    EXPECT_EQ(image->GetSprite(), photograph);
    QuorUtils::LoadCarIconToImg(image, car);
    // This load returns nothing to wait for, so a few frames are run before the sprite is read.
    // With no photograph for the small icon, the picture of the design is used.
    RunFrames(3);
    EXPECT_EQ(image->GetSprite(), Content::Load<Sprite>("Sprite/IconCar/I_Sport_Kestrel[I_Sport_Kestrel]"));
}

}  // namespace
}  // namespace ui
