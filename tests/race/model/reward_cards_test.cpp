#include "data/config/game_flags.h"
#include "race/model/reward_item_other.h"
#include "spare/ui/pools/object_pool_node.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"
#include "ui/layers/layer_game_play_ui_helper.h"
#include "ui/rewards/reward_items.h"

namespace race {
namespace {

class RewardCardsTest : public test::WithRoot<test::GuiTest> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        ShowScene("gallery/rewards");
    }
};

TEST_F(RewardCardsTest, ACardLandsAndFliesOnlyOutsideARace) {
    const auto card = Scenes::Find<RewardItemCar>();
    const auto group = card->Find<CanvasGroup>();
    card->Setup(New<CarData>({.Id = 303, .Quality = Quality::Epic}));
    EXPECT_EQ(card->GetTransform()->LocalScale().x, 2);
    EXPECT_EQ(group->Alpha(), 0);
    EXPECT_FALSE(group->BlocksTouches());

    card->Activate();
    RunSeconds(0.3);
    EXPECT_EQ(card->GetTransform()->LocalScale().x, 1);
    EXPECT_TRUE(group->BlocksTouches());
    EXPECT_FALSE(card->FindChild("BlurImage")->IsActiveSelf());
    EXPECT_EQ(Named<Text>("CarNameText")->GetText(), "Hypercar");
    EXPECT_EQ(card->FindChild("Content/Background")->Find<Image>()->GetSprite(),
              Content::Load<Sprite>("quality_cards[Epic]"));

    std::vector<int> flown;
    PlayRewardEffect.Set([&](Weak<Transform>, RewardType, int id) { flown.push_back(id); });
    card->TriggerEffect();
    ConfigData::Flags().IsInMacth = true;
    card->TriggerEffect();
    EXPECT_EQ(flown, std::vector{303});
}

TEST_F(RewardCardsTest, ACardThatIsSetUpAgainForgetsItsReveal) {
    const auto card = Scenes::Find<RewardItemBlueprint>();
    card->Setup(New<CarBlueprint>({101, 3}));
    card->Activate();
    card->Setup(New<CarBlueprint>({102, 12}));
    RunSeconds(0.3);
    EXPECT_EQ(card->Find<CanvasGroup>()->Alpha(), 0);
    EXPECT_EQ(Named<Text>("Amount")->GetText(), "12");
}

TEST_F(RewardCardsTest, ADecalDoesNotKeepThePaintOfTheRewardBefore) {
    const auto card = Named<RewardItemOther>("Decal");
    const auto icon = card->FindDescendant("CarIconImage")->Find<Image>();
    card->Setup(New<RewardItem>({.RewardType = RewardType::BodySurface, .ItemId = 10101}));
    ASSERT_TRUE(icon->GetMaterial());
    EXPECT_NE(icon->GetMaterial(), Content::Load<Material>("surface_preview"));

    card->Setup(New<RewardItem>({.RewardType = RewardType::Decal, .ItemId = 10102}));
    EXPECT_FALSE(icon->GetMaterial());
    EXPECT_EQ(icon->GetSprite(), Content::Load<Sprite>("cars/decals[flames]"));
}

TEST_F(RewardCardsTest, TheAuxiliaryHostKeepsTheLatestLayerOnTop) {
    using enum LayerType;
    const auto host = LayerGamePlayUIHelper::Instance();
    const auto first = host->ShowLayer(EnergyLayer);
    const auto second = host->ShowLayer(MarketLayer);
    host->ShowLayer(EnergyLayer);
    EXPECT_EQ(second->Find<Canvas>()->SortingOrder(), 100);
    EXPECT_EQ(first->Find<Canvas>()->SortingOrder(), 200);
    EXPECT_FALSE(host->ShowLayer(PopupOkLayer));

    RunFrames();
    Tap(Vector2(100, 100));
    EXPECT_FALSE(first->GetObject()->IsActiveSelf());
    EXPECT_EQ(host->ListLayer(), (List<LayerType>{EnergyLayer, MarketLayer}));
}

TEST_F(RewardCardsTest, ANodeKeepsItsId) {
    const auto pool = ObjectPoolNode::Instance();
    const auto node = pool->GetNode("a");
    pool->AddNode("a", SceneObject::Create("Other"));
    EXPECT_EQ(pool->GetNode("a"), node);
    EXPECT_FALSE(node->IsActiveSelf());
}

}  // namespace
}  // namespace race
