/*
 * Runs the check that looks up the terms named in C++ source against a small term table, and
 * compares the complete fault message with the expected one.
 */
#include "pipeline/core/code_terms.h"

#include "tests/support/content/content_test.h"

namespace pipeline {
namespace {

using CodeTermsTest = test::ContentTest;

TEST_F(CodeTermsTest, NamesEachTermOfTheCodeThatHasNoText) {
    AddTerms("{Race/Lap: Lap, map_1_name: Coast, rank_3: Gold}");
    const std::map<std::string, std::string> code{{"race.cpp", R"(
        label->SetTerm("Race/Lap");
        label->SetText(Terms::Get(isLast ? "Race/Last" : "Race/Lap") + "Race/Other");
        return GetI2(fmt::format("map_{}_name", map)) + TextOfNumberedTerm("rank_", rank);
        TermKey title{"Race/Title"};
    )"}};
    Faults faults;
    CheckTermsInCode(SourceTree(code), faults);
    EXPECT_THAT([&] { faults.ThrowIfAny(); },
                testing::ThrowsMessage<ContentError>(
                    "race.cpp:3: unknown term 'Race/Last'\nrace.cpp:5: unknown term 'Race/Title'"));
}

}  // namespace
}  // namespace pipeline
