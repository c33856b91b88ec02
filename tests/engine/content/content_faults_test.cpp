/*
 * Feeds faulty templates to the content check and compares the error text, so wording and line
 * numbers are part of what is tested. Further tests run the check on a sound scene and look at
 * what it leaves behind: nothing activated, a list of unused components, and enough knowledge to
 * tell which spare code is in use. Content is added after a restart, so that nothing from before
 * takes part.
 */
#include "pipeline/core/check.h"
#include "pipeline/core/spare_code.h"
#include "tests/engine/content/sample_classes.h"
#include "tests/support/content/content_test.h"

namespace sample {
namespace {

using ContentFaultTest = test::ContentTest;

struct BadTemplates {
    const char* Yaml;
    const char* Expected;  ///< What follows the file's name.
};

constexpr BadTemplates BadContent[] = {
    {"A:\n  Bell:\n    Pich: 1\nB: {use: A}", "3: Pich: Bell has no such field; did you mean 'Pitch'?"},
    {"A:\n  Bell: {Pitch: high}", "2: Pitch: expected a whole number, found 'high'"},
    {"A:\n  Belll:", "2: Belll: unknown Component class 'Belll'; did you mean 'Bell'?"},
    {"A:\n  chidren: []", "2: chidren: unknown key of an object; did you mean 'children'?"},
    {"A: {children: [{use: A}]}", "1: 'A' includes itself: A > A"},
    {"C: {use: B}\nB: {use: A}\nA: {children: [{use: B}]}", "3: 'A' includes itself: A > B > A"},
    {"A:\n  Bell:\n  BellTower:", "3: BellTower: _rope is not bound: no Transform of that name is under 'A'"},
    {"A:\n  BellTower: {rope: ., bigBell: }", "2: bigBell: the reference is required"},
    {"A:\n  BellRinger: {Target: Lmp}\n  children: [{name: Lamp}]",
     "2: Target: there is no object 'Lmp'; did you mean"},
    {"A:\n  BellRinger: {Ringable: .}", "2: Ringable: 'A' has no IRingable"},
    {"A:\n  BellRinger: {Melody: Polka}", "2: Melody: no Tune has the key 'Polka'"},
    {"A:\n  BellRinger: {Later: Polka}", "2: Later: no content has the key 'Polka'"},
    {"A:\n  BellRinger: {Later: 'A[Gone]'}", "2: Later: no content has the key 'A[Gone]'"},
    {"A:\n  BellRinger: {Caption: no_such_term}", "2: Caption: unknown term 'no_such_term'"},
    {"A:\n  Bell:\n  Doorbell: {OnPressed: Bell.Toll}", "3: OnPressed: Bell 'A' has no described method 'Toll'"},
    {"A:\n  Doorbell: {OnPressed: SetActive}",
     "2: OnPressed: SetActive takes bool as argument 1, but the event passes int"},
    {"A:\n  Doorbell: {OnPressed: SetActive(3)}", "2: expected true or false, found '3'"},
    {"A: {params: {size: required}}\nB: {children: [{use: A}]}", "2: use: 'A' needs the parameter 'size'"},
    {"A:\n  tag: $nothing_at_all", "2: tag: unknown constant or parameter '$nothing_at_all'"},
    {"A: {}\nB:\n  use: A\n  set: {Gone: {}}", "4: Gone: there is no inner object 'Gone'"},
    {"A:\n  tag: a\n  tag: b", "3: 'tag' is written twice"},
    {"A:\n  tag: [a", "2: end of sequence flow not found"},
};

TEST_F(ContentFaultTest, EachFaultGivesOneErrorWithItsFileAndLine) {
    for (const auto& [yaml, expected] : BadContent) {
        Restart();
        // Stays empty if nothing is thrown, and then fails the match below, so a fault that goes
        // unnoticed is caught.
        std::string message;
        try {
            // Adding and checking share the try block, so a fault may surface in either step.
            AddTemplates(yaml);
            pipeline::ContentCheck().Run();
        } catch (const ContentError& error) {
            message = error.what();
        }
        EXPECT_THAT(message, testing::StartsWith(std::string("test.templates.yaml:") + expected)) << yaml;
        // Several faults would take several lines, so a message without a line break proves that
        // one mistake is not reported twice.
        EXPECT_THAT(message, testing::Not(testing::HasSubstr("\n"))) << yaml;
    }
}

TEST_F(ContentFaultTest, TheCheckActivatesNothingAndListsUnusedComponents) {
    Restart();
    AddScenes("Yard: [{Bell: }]");
    pipeline::ContentCheck check;
    check.Run();

    // An object that woke up during the check would have left an entry in the journal.
    EXPECT_THAT(Journal(), testing::IsEmpty());
    EXPECT_THAT(check.UnusedComponents(), testing::Contains("Doorbell"));
    EXPECT_THAT(check.UnusedComponents(), testing::Not(testing::Contains("Bell")));
}

TEST_F(ContentFaultTest, NamesTheSpareCodeThatAScenesComponentComesFrom) {
    Restart();
    AddScenes("Yard: [{Bell: }]");
    pipeline::ContentCheck check;
    check.Run();

    const pipeline::SourceTree code(
        {{"spare/yard.cpp", "DESCRIBE(Doorbell);\nDESCRIBE(Bell, FIELD(_sound));"}, {"yard.cpp", "DESCRIBE(Bell);"}});
    pipeline::Faults faults;
    // Both components described under spare/ are returned, in name order although Doorbell stands
    // first in the text. Faults are collected here and thrown later by ThrowIfAny.
    EXPECT_THAT(CheckSpareCode(code, check, faults), testing::ElementsAre("Bell", "Doorbell"));
    try {
        faults.ThrowIfAny();
        ADD_FAILURE() << "nothing found";
    } catch (const ContentError& error) {
        // The whole message is compared, so Doorbell, which the scene does not use, must not be
        // reported as well.
        EXPECT_STREQ(error.what(),
                     "spare/yard.cpp: the game uses Bell, so it belongs in the same folder outside spare/");
    }
}

}  // namespace
}  // namespace sample
