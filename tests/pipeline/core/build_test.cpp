/*
 * Builds a small source folder into a bundle, changes the sources and builds again, to check what
 * is redone, what is kept and what is refused. A recipe compiler made for these tests counts its
 * runs, which shows whether a result was reused. Every test starts from the same three files: a
 * recipe for Soup, the text that it reads, and a template Dinner that uses Soup. The content is
 * then loaded through the engine, so the checks cover the written bundle as well.
 */
#include "pipeline/core/build.h"

#include <atomic>

#include "engine/content/bytes_asset.h"
#include "engine/content/content.h"
#include "engine/platform/files.h"
#include "engine/render/texture.h"
#include "pipeline/core/compiler.h"
#include "tests/support/engine_test.h"

namespace pipeline {
namespace {

// The compiler is a plain function without a fixture, so the count is global, and Rebuild sets it
// back to 0 each time.
std::atomic<int> recipeRuns = 0;

/// For `key: file`, emits the file's bytes and a template.
void CompileRecipes(Job& job) {
    // This counts jobs and not recipes: a file with three recipes adds one.
    ++recipeRuns;
    for (const Node& recipe : job.Definitions()) {
        // The two entries share a key and differ in kind. "Soup: soup.txt" gives the raw bytes
        // "leek" and an object whose tag is "soup.txt". The name is looked up beside the recipe
        // file, in food.
        job.Emit({.Key = recipe.Key(), .Kind = EntryKind::Raw, .Payload = job.Read(recipe)});
        Node object;
        object.Set("tag", recipe);
        job.Emit({.Key = recipe.Key(), .Kind = EntryKind::Template, .Data = object});
    }
}

const CompilerRegistration recipeCompiler({.Suffix = ".recipes.yaml", .Compile = CompileRecipes, .Slow = true});

class FolderBuildTest : public test::EngineTest {
protected:
    FolderBuildTest() {
        Write("food/a.recipes.yaml", "Soup: soup.txt");
        Write("food/soup.txt", "leek");
        Write("b.templates.yaml", "Dinner: {use: Soup}");
    }

    void Write(const std::string& name, std::string_view text) { Files::Write(Build.Source / name, text); }

    /// Builds, mounts the result in a new engine, and tells how many recipe jobs ran.
    int Rebuild() {
        recipeRuns = 0;
        BuildFolder(Build);
        Restart();
        Content::Mount(Build.Output);
        return recipeRuns;
    }

    static std::string Soup() {
        const Bytes& bytes = Content::Load<BytesAsset>("Soup")->Data;
        return {bytes.begin(), bytes.end()};
    }

    FolderBuild Build{DataFolder.Path() / "source", DataFolder.Path() / "built"};
};

TEST_F(FolderBuildTest, ASlowJobRunsAgainOnlyWhenWhatItReadHasChanged) {
    EXPECT_EQ(Rebuild(), 1);
    // With nothing changed, the build reports that it did no work.
    EXPECT_FALSE(BuildFolder(Build));

    Write("b.templates.yaml", "Supper: {use: Soup}");
    // The new stamp and the changed template make the build run again, but neither is something
    // that the recipe read, so its earlier result serves.
    Build.ProgramStamp = "newer";
    EXPECT_EQ(Rebuild(), 0);
    EXPECT_EQ(Content::Load<SceneObject>("Supper")->Tag(), "soup.txt");
    EXPECT_FALSE(Content::Has("Dinner"));
    EXPECT_EQ(Soup(), "leek");

    // The recipe file itself is the same. The text that the job read has changed, and that is
    // enough to run it again.
    Write("food/soup.txt", "pea");
    EXPECT_EQ(Rebuild(), 1);
    EXPECT_EQ(Soup(), "pea");
}

TEST_F(FolderBuildTest, AReadyMadeFileReplacesAGeneratedEntryForAsLongAsItIsThere) {
    // The file's name without its ending is its key, so it collides with the generated Soup and
    // wins.
    Write("Soup.bytes", "tinned");
    Rebuild();
    EXPECT_EQ(Soup(), "tinned");

    Files::Delete(Build.Source / "Soup.bytes");
    Rebuild();
    EXPECT_EQ(Soup(), "leek");
}

TEST_F(FolderBuildTest, AReadyMadeFileKeepsTheSettingsOfWhatItReplaces) {
    const Bytes picture = Files::ReadBytes("tests/content/drawing/checks.png");
    Files::Write(Build.Source / "art/brick.png", picture);
    Files::Write(Build.Source / "road.png", picture);
    // Both files give the key "road", but only this one sets Wrap. The ready-made road.png takes
    // the place of the picture and must still repeat.
    Write("art/road.files.yaml", "road: {file: brick.png, Wrap: Repeat}");
    Rebuild();
    EXPECT_EQ(Content::Load<Texture>("road")->Wrap, TextureWrap::Repeat);
}

TEST_F(FolderBuildTest, AFileThatNothingReadsIsAFault) {
    Write("food/menu.jpg", "");
    EXPECT_THAT([&] { Rebuild(); },
                testing::ThrowsMessage<ContentError>(testing::HasSubstr("food/menu.jpg: no source uses this file")));
}

TEST_F(FolderBuildTest, AFileMayTakeItsListFromAnother) {
    // The paths in this list count from its own folder. Taken from the folder of the recipes that
    // use it, they would point to food/food/soup.txt.
    Write("dishes.series.yaml",
          "let: {dishes: [{name: Stew, file: food/soup.txt}, {name: Broth, file: food/soup.txt}]}");
    Write("food/a.recipes.yaml",
          "{let: ../dishes.series.yaml, Soup: soup.txt, like: {for: {dish: $dishes}, $dish.name: $dish.file}}");
    // Soup, Stew and Broth come from one recipe file, so one job makes all three.
    EXPECT_EQ(Rebuild(), 1);
    EXPECT_TRUE(Content::Has("Stew") && Content::Has("Broth"));

    // The list is part of what the job read, so a change there runs it again, and the dropped
    // Broth disappears from the output.
    Write("dishes.series.yaml", "let: {dishes: [{name: Stew, file: food/soup.txt}]}");
    EXPECT_EQ(Rebuild(), 1);
    EXPECT_FALSE(Content::Has("Broth"));
}

TEST_F(FolderBuildTest, AFailedBuildIsNeverTakenForUpToDate) {
    Rebuild();
    Write("food/soup.txt", "pea");
    // A second Dinner makes the build fail after the soup has changed as well.
    Write("c.templates.yaml", "Dinner: {}");
    const auto isTwice = testing::HasSubstr("c.templates.yaml:1: the template 'Dinner' is already defined at");
    EXPECT_THAT([&] { Rebuild(); }, testing::ThrowsMessage<ContentError>(isTwice));

    // The sources are now the same as for the first, good build. Whatever the failed one left
    // behind must not pass for its result, so the soup has to be "leek" again.
    Write("food/soup.txt", "leek");
    Files::Delete(Build.Source / "c.templates.yaml");
    Rebuild();
    EXPECT_EQ(Soup(), "leek");
}

TEST_F(FolderBuildTest, ABundleMayUseTheTemplatesOfItsBase) {
    Rebuild();
    // The library tells the compiler what the base bundle holds. Without it the extra source would
    // refer to a Dinner that is defined nowhere in it.
    Library library = LibraryOf(Build.Output);
    const SourceTree extra(std::map<std::string, std::string>{{"x.templates.yaml", "Feast: {use: Dinner}"}});
    Files::Write(DataFolder.Path() / "extra.bundle", Pack::Encode(Compile(extra, library)));

    Content::Mount(DataFolder.Path() / "extra.bundle");
    // The tag comes through the whole chain: Feast uses Dinner, and Dinner uses Soup.
    EXPECT_EQ(Content::Load<SceneObject>("Feast")->Tag(), "soup.txt");
}

}  // namespace
}  // namespace pipeline
