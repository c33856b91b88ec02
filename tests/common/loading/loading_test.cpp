/*
 * Loads assets, instances, scenes, sprites and video clips by key, and compares what a caller gets
 * on success, on a missing key and on cancellation. Awaiting a load runs it to its end, so checks
 * placed before the await see the state while it is still under way. Apart from scenes, a failed
 * load gives an empty result or leaves the target as it was, with the reason in the log.
 */
#include "common/loading/loading_helper.h"
#include "common/variables/curve_variables.h"
#include "engine/effects/video_player.h"
#include "engine/gui/graphics/image.h"
#include "tests/common/trace.h"
#include "tests/support/content/content_test.h"

namespace common {
namespace {

using namespace LoadingHelper;
using LoadingTest = test::ContentTest;

TEST_F(LoadingTest, OnlyASceneLoadPassesItsFailureOn) {
    EXPECT_EQ(Await(AssetBundleLoadDataByKeyAsync<IntegerVariable>("common/Score"))->Value(), 3);
    // The key exists but holds another type, which counts as a failed load and not as an
    // exception.
    EXPECT_FALSE(Await(AssetBundleLoadDataByKeyAsync<FloatVariable>("common/Score")));
    EXPECT_FALSE(Await(LoadConfigAsync("missing")));
    EXPECT_FALSE(Await(LoadAssetReferenceAsync<Asset>({"missing"})));
    Errors.Expect("Failed to load asset!");
    EXPECT_FALSE(Await(InstantiateAsync("missing")));
    Errors.Expect("Cant instantiate from path :missing");
    EXPECT_THROW(Await(LoadSceneAsync("missing")), KeyError);

    AddAssets("Laps: {labels: [rules], IntegerVariable: {}}");
    EXPECT_EQ(Await(AssetBundleLoadDataByLableAsync<Asset>("rules")).Count(), 1);
    // An empty label gives a null list, unlike a label in use, which gives a list with its
    // matches.
    EXPECT_TRUE(Await(AssetBundleLoadDataByLableAsync<Asset>("")).IsNull());
    // The underscore and the 32 hexadecimal digits go, while the extension stays.
    EXPECT_EQ(RemoveHashFromPrimaryKey("cars_" + std::string(32, 'f') + ".bundle"), "cars.bundle");
}

TEST_F(LoadingTest, AnInstanceIsPlacedAndSwitchedAsAsked) {
    AddTemplates("Cone: {scale: 2}");
    const auto parent = LoadObjects("{scale: 3}");
    // The last argument asks for an instance that starts switched off.
    EXPECT_FALSE(Await(InstantiateAsync("Cone", parent, true))->IsActiveSelf());

    const auto cone = Await(InitAssetReferenceAsync({"Cone"}, parent, Vectors::Up, {}))->GetTransform();
    // The template's scale of 2 under a parent scaled by 3 gives 6. The offset is local to the
    // parent too, so one unit up becomes 3.
    EXPECT_EQ(cone->Scale(), Vector3(6));
    EXPECT_EQ(cone->Position(), Vector3(0, 3, 0));
}

TEST_F(LoadingTest, ASpriteLoadRestoresItsImageAndMayBeCancelled) {
    const auto image = LoadObjects("{Canvas: {}, Image: {}}")->Find<Image>();
    const auto sprite = Asset::Create<Sprite>();
    sprite->SetName("Icon");
    Content::Add("Icon", sprite);
    Trace seen;
    CancellationSource source;

    const auto cancelled = LoadSpriteAsync(image, "Icon", seen.Note("a"), source.Token());
    // An image without a sprite is hidden while it loads. Cancelling has to show it again, with no
    // sprite set and without calling the callback.
    EXPECT_FALSE(image->IsEnabled());
    source.Cancel();
    Await(cancelled);
    EXPECT_TRUE(image->IsEnabled() && !image->GetSprite());

    Await(LoadSpriteAsync(image, "Icon", seen.Note("b")));
    // A missing sprite still calls the callback, and the image keeps the one it had.
    Await(LoadSpriteAsync(image, "missing", seen.Note("c")));
    Errors.Expect("Failed to load sprite from path: missing");
    EXPECT_EQ(image->GetSprite(), sprite);

    const auto orphaned = LoadSpriteAsync(image, "Icon", seen.Note("d"));
    EXPECT_TRUE(image->IsEnabled()) << "It shows that already, and must not blink.";
    DestroyNow(image);
    Await(orphaned);
    // The cancelled load and the one whose image was destroyed leave no letter; the successful and
    // the failed load do.
    EXPECT_EQ(seen.Text, "bc");
}

TEST_F(LoadingTest, AVideoPlayerKeepsItsClipWhenTheNextIsMissing) {
    const auto player = Spawn<VideoPlayer>();
    Content::Add("Intro", Asset::Create<VideoClip>());
    Await(LoadVideoClipAsync(player, "Intro"));
    Await(LoadVideoClipAsync(player, "missing"));
    Errors.Expect("Failed to load video from path: missing");
    EXPECT_TRUE(player->Clip());
}

TEST_F(LoadingTest, APresetOutOfRangeIsClampedAndAReferenceMayLeadToAVariable) {
    // An index past the end is logged and still yields a usable preset, so callers need no null
    // check.
    EXPECT_EQ(Content::Load<DesiredDistanceGroup>("common/Distances")->Get(5)->Value()[0].Evaluate(0), 2);
    Errors.Expect("Desired Distance Preset Index no 5 is out of range");

    CollectionObject<int> scores;
    // One entry is the constant 7, the other reads the Score variable, which holds 3, so the
    // product is 21.
    scores.SetValue({{7}, {.UseConstant = false, .Variable = Content::Load<IntegerVariable>("common/Score")}});
    EXPECT_EQ(scores[0] * scores[1], 21);
}

}  // namespace
}  // namespace common
