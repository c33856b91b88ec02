/*
 * Compiles an English and a German term file into a pack, mounts it as the content, and then
 * checks the mounted languages against each other. The mounting has to come first, because the
 * check is handed nothing but the list for its faults.
 */
#include "pipeline/core/translations.h"

#include "engine/content/content.h"
#include "engine/content/pack.h"
#include "pipeline/core/build.h"
#include "tests/support/engine_test.h"

namespace pipeline {
namespace {

using TranslationsTest = test::EngineTest;

TEST_F(TranslationsTest, NamesEachTextThatALanguageLacksOrFillsInAnotherWay) {
    Library library;
    const SourceTree sources(
        {{"race.terms.yaml", "{Race/Go: Go, Race/Lap: 'Lap {0} of {1:N0}', Race/Left: '{0} left'}"},
         {"german.terms.yaml", "{language: German, Race/Lap: '{1} Runden, {0}', Race/Left: noch}"}});
    Content::Mount(Pack(Pack::Encode(Compile(sources, library))));
    Faults faults;
    CheckTranslations(faults);
    // Race/Lap passes although German swaps its gaps and drops the N0 format, so what counts is
    // which gap numbers occur. Race/Left fails because its German text has no {0}.
    EXPECT_THAT([&] { faults.ThrowIfAny(); },
                testing::ThrowsMessage<ContentError>(
                    testing::AllOf(testing::HasSubstr("race.terms.yaml:1: German lacks 'Race/Go'"),
                                   testing::HasSubstr("race.terms.yaml:1: German has other gaps in 'Race/Left'"),
                                   testing::Not(testing::HasSubstr("Race/Lap")))));
}

}  // namespace
}  // namespace pipeline
