/*
 * Describes a few small types and checks what the descriptions give back: enum names and values,
 * fields found by name at the right address, and deep copies driven by the fields. The types are
 * shaped to be awkward, with a base that isn't first, a renamed field and null members.
 */
#include "engine/core/describe.h"

#include <gmock/gmock.h>

#include "engine/core/copy.h"
#include "engine/core/dictionary.h"

namespace engine {
namespace {

using testing::ElementsAre;

enum class Tyre : std::uint8_t { Slick = 1, Wet = 4 };
DESCRIBED_ENUM(Tyre);
DESCRIBE_ENUM(Tyre, Slick, Wet);

struct Stint {
    DESCRIBED(Stint);
    virtual ~Stint() = default;

    // The member hides the type's name inside the class, so the type has to be qualified.
    engine::Tyre Tyre{};
    List<float> Laps;
    String Note;
};
// WIRE gives a field a fixed number besides its name, and the numbers may have gaps. Named
// replaces the name, so Note is found as note.
DESCRIBE(Stint, WIRE(1, Tyre), WIRE(2, Laps), WIRE(5, Note).Named("note"));

// As the first base with data of its own, it pushes Stint away from the start of FinalStint, so a
// field address computed without that shift would be wrong.
struct Padding {
    virtual ~Padding() = default;
    double Unused = 0;
};

struct FinalStint : Padding, Stint {
    DESCRIBED(FinalStint);

    int Place = 0;
};
DESCRIBE(FinalStint, FIELD(Place));

struct Strategy {
    DESCRIBED(Strategy);

    Dictionary<String, Shared<Stint>> Stints;
    List<bool> Stops;
    std::optional<int> Fuel;
};
DESCRIBE(Strategy, FIELD(Stints), FIELD(Stops), FIELD(Fuel));

TEST(Describe, EnumsKnowTheirNames) {
    EXPECT_EQ(EnumName(Tyre::Wet), "Wet");
    // A value without a name is written as its number.
    EXPECT_EQ(EnumName(Tyre{7}), "7");
    EXPECT_EQ(ParseEnum<Tyre>("Slick"), Tyre::Slick);
    EXPECT_EQ(ParseEnum<Tyre>("slick"), std::nullopt);
    EXPECT_THAT(EnumValues<Tyre>(), ElementsAre(Tyre::Slick, Tyre::Wet));
    // The limit comes from the underlying std::uint8_t, not from the largest named value, 4.
    EXPECT_EQ(FindEnum("Tyre")->Max, 255);
}

TEST(Describe, ADerivedClassHasItsBasesFieldsAtTheRightPlace) {
    const ClassInfo* info = ClassInfo::Find("FinalStint");
    ASSERT_NE(info, nullptr);
    EXPECT_EQ(info->Base(), &Stint::DescribedClass());

    FinalStint stint;
    // The address of the whole object goes in, so the lookup has to add the distance to Stint as
    // well as the field's own place.
    EXPECT_EQ(info->FindField("note")->In(&stint), &stint.Note);
    EXPECT_EQ(info->FindField("note")->Number, 5);
    EXPECT_EQ(info->FindField("Place")->In(&stint), &stint.Place);
    EXPECT_EQ(info->FindField("Note"), nullptr);
}

TEST(Describe, ADeepCopySharesNothingAndKeepsClassesAndNulls) {
    const auto last = New<FinalStint>();
    last->Laps = {31.5f};
    last->Place = 2;
    const auto original =
        New<Strategy>({.Stints = {{"last", last}, {"none", nullptr}}, .Stops = {true, false}, .Fuel = 9});

    const auto copy = DeepCopy(original);
    // Changes the original after copying; the copy must keep its single lap.
    last->Laps.Add(30.0f);

    // The dictionary holds Shared<Stint>, so the copy must have made a FinalStint or Place would
    // be lost.
    const auto copied = copy->Stints["last"].As<FinalStint>();
    EXPECT_THAT(copied->Laps, ElementsAre(31.5f));
    EXPECT_EQ(copied->Place, 2);
    EXPECT_TRUE(copied->Note.IsNull());
    EXPECT_FALSE(copy->Stints["none"]);
    EXPECT_THAT(copy->Stops, ElementsAre(true, false));
    EXPECT_EQ(copy->Fuel, 9);
}

}  // namespace
}  // namespace engine
