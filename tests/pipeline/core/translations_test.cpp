#include "pipeline/core/translations.h"

#include "engine/content/content.h"
#include "engine/content/pack.h"
#include "pipeline/core/build.h"
#include "tests/support/engine_test.h"

namespace pipeline {
namespace {

using TranslationsTest = test::EngineTest;

TEST_F(TranslationsTest, NamesEachTextThatALanguageLacks) {
    Library library;
    const SourceTree sources({{"race.terms.yaml", "{Race/Go: Go, Race/Lap: Lap}"},
                              {"german.terms.yaml", "{language: German, Race/Lap: Runde}"}});
    Content::Mount(Pack(Pack::Encode(Compile(sources, library))));
    Faults faults;
    CheckTranslations(faults);
    EXPECT_THAT([&] { faults.ThrowIfAny(); },
                testing::ThrowsMessage<ContentError>(testing::HasSubstr("race.terms.yaml:1: German lacks 'Race/Go'")));
}

}  // namespace
}  // namespace pipeline
