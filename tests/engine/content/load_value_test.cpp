/*
 * Turns YAML into records, objects, references and event listeners, and checks the rules that
 * decide what a written value means. LoadValue fills a described struct directly, while
 * LoadObjects builds a hierarchy whose references are then resolved by path, type or field name.
 * The last test goes one step further and clones a template, to show that its listeners move over
 * to the clone. The classes come from sample_classes.h, and their descriptions decide which fields
 * can be written.
 */
#include "engine/content/load_value.h"

#include "engine/core/type_of.h"
#include "engine/scene/instantiate.h"
#include "pipeline/core/yaml.h"
#include "tests/engine/content/sample_classes.h"
#include "tests/support/content/content_test.h"

namespace sample {
namespace {

using ContentValueTest = test::ContentTest;

TEST_F(ContentValueTest, FillsARecord) {
    Foundry foundry;
    LoadValue(pipeline::ParseYaml(R"(
Founded: 2024-02-29 06:30:00
Shift: 1.5h
Staff: 4
Castings: [{Alloy: [Tin, Iron]}, [Brass, 200], {class: CrackedCasting, Length: 2.5}, ~]
Stock: {Iron: 3, Tin: 1}
)",
                                  "record.yaml"),
              TypeOf<Foundry>(), &foundry);

    EXPECT_EQ(foundry.Founded, DateTime(2024, 2, 29, 6, 30));
    EXPECT_EQ(foundry.Shift, TimeSpan::FromMinutes(90));
    EXPECT_EQ(foundry.Staff, 4);
    // A list of names combines enum values: Tin is 1 and Iron is 4, which gives 5, a value without
    // a name of its own.
    EXPECT_EQ(foundry.Castings[0]->Alloy, Metal{5});
    // A plain list fills the fields in the order of their description, here Alloy and then Weight.
    EXPECT_EQ(foundry.Castings[1]->Weight, 200);
    // The class key picks a derived type for an element whose list is declared with the base type.
    EXPECT_EQ(foundry.Castings[2].As<CrackedCasting>()->Length, 2.5f);
    EXPECT_FALSE(foundry.Castings[3]);
    EXPECT_THAT(foundry.Stock.Keys(), testing::ElementsAre(Metal::Iron, Metal::Tin));
    // Owner and Orders weren't written, so they stay null, which both types keep apart from empty.
    EXPECT_TRUE(foundry.Owner.IsNull());
    EXPECT_TRUE(foundry.Orders.IsNull());

    // Weight is a std::uint8_t, which ends at 255, so 256 must be refused instead of wrapping to
    // 0.
    EXPECT_THROW(LoadValue(pipeline::ParseYaml("Castings: {Weight: 256}", ""), TypeOf<Foundry>(), &foundry),
                 ContentError);
}

TEST_F(ContentValueTest, AnObjectTakesItsOwnKeysAndATransformOfItsChoice) {
    const auto object = LoadObjects(
        "{name: A, active: false, tag: Player, layer: UI, position: [1, 2, 3], scale: 2, BellRinger: , "
        "TiltedTransform: }");
    EXPECT_FALSE(object->IsActiveSelf());
    EXPECT_EQ(object->Tag(), "Player");
    EXPECT_EQ(object->Layer(), Layers::UI);
    EXPECT_TRUE(object->GetTransform().Is<TiltedTransform>());
    // Scale 2 takes the point (1, 0, 0) to (2, 0, 0), and the position (1, 2, 3) then moves it to
    // (3, 2, 3).
    EXPECT_EQ(object->GetTransform()->TransformPoint({1, 0, 0}), Vector3(3, 2, 3));
    // Bells wasn't written, but on a loaded component the list exists and can be walked or added
    // to.
    EXPECT_FALSE(object->Find<BellRinger>()->Bells.IsNull());
}

TEST_F(ContentValueTest, APathStartsAtTheNearestObjectWithItsFirstName) {
    // Paths are read from Owner, which holds the BellRinger. Y isn't below Owner, so its sibling
    // Side supplies it, and Far comes from another root. X/Leaf passes over Owner/X, which has no
    // Leaf, and settles on Top/X. Y/../.. finds Top/Side/Y first and then climbs two levels to
    // Top.
    const std::pair<std::string, std::string> cases[] = {
        {"X", "Top/Owner/X"}, {"Deep/X", "Top/Owner/Deep/X"},
        {"Y", "Top/Side/Y"},  {"X/Leaf", "Top/X/Leaf"},
        {"Far", "Other/Far"}, {"Top", "Top"},
        {".", "Top/Owner"},   {"../X", "Top/X"},
        {"Y/../..", "Top"},
    };
    for (const auto& [path, expected] : cases) {
        const auto top = LoadObjects(R"(
- name: Top
  children:
    - {name: X, children: [{name: Leaf}]}
    - {name: Side, children: [{name: Y}]}
    - name: Owner
      children: [{name: Deep, children: [{name: X}]}, {name: X}]
      BellRinger: {Target: )" + path +
                                     R"(}
- {name: Other, children: [{name: Y}, {name: Far}]}
)");
        EXPECT_EQ(top->FindInChildren<BellRinger>()->Target->GetObject()->Path(), expected) << path;
    }
}

TEST_F(ContentValueTest, ReferencesPickComponentsByTypeInterfaceOrNumber) {
    const auto ringer = LoadObjects(R"(
BellRinger: {Ringable: Pair, Bells: [Row/*, Pair/Bell#2]}
children:
  - {name: Pair, Bell: {Pitch: 7}, Bell#2: {Pitch: 8}}
  - {name: Row, children: [{repeat: 3, Bell: {Pitch: $number}}]}
)")
                            ->Find<BellRinger>();
    // Ringable is an interface, so the first component of Pair that implements it is taken, the
    // bell with pitch 7.
    EXPECT_EQ(ringer->Ringable.As<Bell>()->Pitch, 7);
    EXPECT_THAT(ringer->Bells.Select([](Weak<Bell> bell) { return bell->Pitch; }), testing::ElementsAre(1, 2, 3, 8));
}

TEST_F(ContentValueTest, UnwrittenReferencesBindByNameThenToTheOwner) {
    const auto named =
        LoadObjects("{BellTower: , Bell: , children: [{name: Rope, children: [{name: big_bell, Bell: }]}]}");
    // The field name _bigBell matches the object big_bell, two levels down and in another
    // spelling. That match goes before the Bell on the owner itself.
    EXPECT_EQ(named->Find<BellTower>()->_bigBell->Name(), "big_bell");
    EXPECT_EQ(named->Find<BellTower>()->_rope->Name(), "Rope");

    const auto own = LoadObjects("{BellTower: , BellRinger: , Bell: , children: [{name: rope}, {name: BigBell}]}");
    // The child BigBell has the right name but no Bell component, so the reference falls back to
    // the owner's Bell.
    EXPECT_EQ(own->Find<BellTower>()->_bigBell, own->Find<Bell>());
    EXPECT_FALSE(own->Find<BellRinger>()->Ringable) << "An optional reference does not fall back on the owner";
}

TEST_F(ContentValueTest, EventsFindTheirListenersAndSurviveCloning) {
    AddAssets("Waltz: {Tune: }");
    // The listeners show the possible forms: a written argument, no argument, the argument of the
    // event, a path to an object, and an asset.
    AddTemplates(R"(
Cell:
  Bell:
  children:
    - {name: Lamp, Bell: }
    - name: Push
      Doorbell:
        OnPressed: [Bell.RingTimes(2), Ring, Lamp.RingTimes, Lamp/SceneObject.SetActive(false), asset:Waltz.SetBeats]
)");
    const auto cell = Instantiate(Content::Load<SceneObject>("Cell"));
    // Drops the notes from creating the clone, so that what follows comes from the event alone.
    Journal().clear();
    // RingTimes(2) keeps its written 2, Ring ignores the 6, and Lamp.RingTimes and SetBeats
    // receive it. Listeners run in the order written, so Lamp rings before it is switched off.
    cell->FindInChildren<Doorbell>()->OnPressed.Raise(6);

    EXPECT_THAT(Journal(), testing::ElementsAre("Cell rang 2", "Cell rang", "Lamp rang 6", "Lamp disabled"));
    EXPECT_EQ(Content::Load<Tune>("Waltz")->Beats, 6);
    // The lamp of the template is still active, so the clone's listeners were bound to the clone's
    // own children.
    EXPECT_TRUE(Content::Load<SceneObject>("Cell[Lamp]")->IsActiveSelf());
}

}  // namespace
}  // namespace sample
