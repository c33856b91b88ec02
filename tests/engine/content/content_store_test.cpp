/*
 * Mounts small YAML texts, packs and raw bytes, then asks Content, Terms and the formatters for
 * what was mounted. The tests follow a key from the mounted entry through Load, Find or an awaited
 * asynchronous call to a typed object, and check which entry answers when several share the key.
 * Mounting comes before lookup, and a later mount changes what the same lookup gives. The last
 * tests feed in damaged or very deep data and expect particular exception types.
 */
#include <fmt/core.h>

#include "engine/content/bytes_asset.h"
#include "engine/content/node_codec.h"
#include "engine/content/pack.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/text/format.h"
#include "pipeline/core/build.h"
#include "tests/engine/content/sample_classes.h"
#include "tests/support/content/content_test.h"

namespace sample {
namespace {

using ContentStoreTest = test::ContentTest;

TEST_F(ContentStoreTest, AssetsAndTemplatesMayReferToEachOtherAndThemselves) {
    // The template points at itself through Target and at Verse through Melody, while Verse points
    // back at the template through Instrument, so both kinds of cycle must resolve.
    AddTemplates("Band/Drum: {Bell: , BellRinger: {Melody: Verse, Target: 'template:Band/Drum'}}");
    // Chorus starts from Verse through use and overrides two fields, so it keeps Beats 4, takes
    // Bars 2 and points back to Verse.
    AddAssets(R"(
Verse: {Tune: {Beats: 4, Bars: 8, Next: Chorus, Instrument: 'template:Band/Drum'}}
Chorus: {use: Verse, Tune: {Bars: 2, Next: Verse}}
)");
    const auto verse = Content::Load<Tune>("Verse");
    EXPECT_EQ(verse->Next->Next, verse);
    EXPECT_EQ(verse->Next->Name(), "Chorus");
    EXPECT_EQ(verse->Next->Beats, 4);
    EXPECT_EQ(verse->Next->Bars, 2);

    const auto drum = Content::Load<BellRinger>("Band/Drum");
    EXPECT_EQ(drum->Melody, verse);
    EXPECT_EQ(drum->Target, drum->GetObject());
    EXPECT_EQ(verse->Instrument, drum->Find<Bell>());
    // The template holds a Bell, whose lifecycle hooks write to the journal, so an empty journal
    // shows that loading a template runs none of them.
    EXPECT_THAT(Journal(), testing::IsEmpty());
}

TEST_F(ContentStoreTest, AFaultyAssetTakesThoseThatReferBackWithIt) {
    // Partner is well formed itself, but its Next leads to Bad, whose Beats is no number. Loading
    // Partner after Bad has failed must throw as well, not hand out an asset with a dead
    // reference.
    AddAssets("Bad: {Tune: {Next: Partner, Beats: many}}\nPartner: {Tune: {Next: Bad}}");
    EXPECT_THROW(Content::Load<Tune>("Bad"), ContentError);
    EXPECT_THROW(Content::Load<Tune>("Partner"), ContentError);
}

TEST_F(ContentStoreTest, TheWantedTypePicksAmongEntriesOfOneKeyAndLaterMountsWin) {
    // Three entries share the key Song: an asset, a template and raw bytes. The requested type
    // decides between them, and Find gives an empty result for Bell because the template has no
    // such component.
    AddContent({{"a.assets.yaml", "Song: {Tune: {Beats: 1}}"}, {"a.templates.yaml", "Song: {}"}, {"Song.bytes", "la"}});
    EXPECT_EQ(Content::Load<Tune>("Song")->Beats, 1);
    EXPECT_EQ(Content::Load<BytesAsset>("Song")->Data, Bytes({'l', 'a'}));
    EXPECT_FALSE(Content::Find<Bell>("Song"));
    EXPECT_FALSE(Content::Find<SceneObject>("Song[Nothing]"));
    EXPECT_THROW(Content::Load<Tune>("Silence"), KeyError);

    // The new asset replaces the earlier asset of this key, yet the template under the same key
    // can still be found.
    AddAssets("Song: {Tune: {Beats: 2}}");
    EXPECT_EQ(Content::Load<Tune>("Song")->Beats, 2);
    EXPECT_TRUE(Content::Find<SceneObject>("Song"));
}

TEST_F(ContentStoreTest, AsynchronousLoadsFinishOnALaterFrame) {
    // The labels line at the top counts for both assets and Jig adds its own, so fast finds one
    // tune and music finds two.
    AddAssets("labels: music\nJig: {Tune: , labels: [fast]}\nDirge: {Tune: }");
    AddTemplates("Gong: {Bell: , position: [0, 1, 0]}");
    const auto jig = Content::Load<Tune>("Jig");
    const auto load = Content::LoadAsync<Tune>("Jig");
    // Jig is loaded already, but the asynchronous call still isn't done in the frame that made it.
    // Callers can rely on that order.
    EXPECT_FALSE(load.IsDone());
    EXPECT_EQ(Await(load), jig);
    EXPECT_THAT(Await(Content::LoadByLabelAsync<Tune>("fast")), testing::ElementsAre(jig));
    EXPECT_EQ(Content::LoadByLabel<Tune>("music").Count(), 2);

    // The parent stands at x = 5 and the template's own position is (0, 1, 0), so the instance
    // ends up at (5, 1, 0) in the world.
    const auto stand = LoadObjects("position: [5, 0, 0]");
    EXPECT_EQ(Await(Content::InstantiateAsync("Gong", stand))->GetTransform()->Position(), Vector3(5, 1, 0));
    const auto orphan = Content::InstantiateAsync("Gong", stand);
    // The parent goes while the instantiation is still pending, so the awaiter gets MissingError
    // instead of an object without its parent.
    DestroyNow(stand);
    EXPECT_THROW(Await(orphan), MissingError);
}

TEST_F(ContentStoreTest, MountedContentOutlivesItsFile) {
    const auto path = Platform::PersistentFolder() / "songs.pack";
    const auto write = [&](Bytes song) {
        const ContentEntry entry{.Key = "Song", .Kind = EntryKind::Raw, .Payload = std::move(song)};
        Files::Write(path, Pack::Encode({&entry, 1}));
    };
    write({'l', 'a'});
    Content::Mount(path);
    // Overwrites the pack after mounting. The load below still gives the old bytes, so a mounted
    // pack must not depend on what its file holds later.
    write({'d', 'u', 'm'});
    EXPECT_EQ(Content::Load<BytesAsset>("Song")->Data, Bytes({'l', 'a'}));
    EXPECT_THROW(Content::Mount(path.parent_path() / "none.pack"), IoError);
}

TEST_F(ContentStoreTest, TermsFallBackToEnglishAndFollowLaterMounts) {
    AddContent({{"a.terms.yaml", "bell: Bell\nfee: $5 or $more"}, {"b.terms.yaml", "language: German\nbell: Glocke"}});
    int changes = 0;
    Terms::OnLanguageChanged() += [&] { ++changes; };
    Terms::SetLanguage("German");
    // Choosing the current language again is no change, so the listener has run once after both
    // calls.
    Terms::SetLanguage("German");

    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Terms::Get("bell"), "Glocke");
    // No terms are mounted for Thai, so the English text answers. The same happens to fee in
    // German until the later mount supplies it.
    EXPECT_EQ(Terms::Get("bell", "Thai"), "Bell");
    // The dollar signs must come through as plain text, not as the start of a parameter.
    EXPECT_EQ(Terms::Get("fee"), "$5 or $more");
    EXPECT_EQ(Terms::Get("no_such_term"), "");

    AddTerms("language: German\nfee: Eintritt");
    EXPECT_EQ(Terms::Get("fee"), "Eintritt");
    EXPECT_EQ(Terms::Get("bell"), "Glocke");
}

TEST_F(ContentStoreTest, NumbersHaveTheMarksOfTheLanguage) {
    // The first mark separates groups of thousands and the second is the decimal mark, so 1234567
    // becomes 1.234.567 and 12.5 becomes 12,5.
    AddTerms("language: Portuguese\nnumber_marks: \".,\"");
    Terms::SetLanguage("Portuguese");
    EXPECT_EQ(ToText(1234567, "N0"), "1.234.567");
    EXPECT_EQ(Format("{0} {1:F2} {2:#,##0.0}", 12.5, -0.25, 1000), "12,5 -0,25 1.000,0");
    // Fractions of a second in a date format keep the point, whatever the marks of the language.
    EXPECT_EQ(ToText(DateTime(2024, 3, 9, 14, 5, 7), "ss.f"), "07.0");

    Terms::SetLanguage("English");
    EXPECT_EQ(ToText(1234.5, "N1"), "1,234.5");
}

TEST_F(ContentStoreTest, ADamagedBundleOnlyEverThrows) {
    pipeline::Library library;
    const pipeline::SourceTree sources(std::map<std::string, std::string>{
        {"a.templates.yaml", "T: {Bell: {Pitch: 1}, layer: 3, children: [{Doorbell: {OnPressed: RingTimes(2)}}]}"}});
    const Bytes sound = Pack::Encode(pipeline::Compile(sources, library));

    int loaded = 0;
    for (std::size_t index = 0; index < sound.size(); ++index) {
        // Cuts the pack down to its first index bytes, from none up to one short of the whole;
        // each such prefix must be refused.
        EXPECT_THROW(Pack(Bytes(sound.data(), sound.data() + index)), FormatError);
        // The masks change the lowest bit, the second bit, the top bit or the whole byte, so that
        // small and large changes of every byte are tried.
        for (const int flip : {0x01, 0x02, 0x80, 0xFF}) {
            Bytes damaged = sound;
            damaged[index] ^= flip;
            // Damage may go unnoticed or raise FormatError. An exception of another type isn't
            // caught here and fails the test.
            try {
                Content::Mount(Pack(damaged));
                loaded += Content::Find<Bell>("T") ? 1 : 0;
            } catch (const FormatError&) {
            }
        }
    }
    // Without this check the loop would also pass if every damaged pack were turned away at once
    // and none got as far as Find.
    EXPECT_GT(loaded, 0) << "Harmless damage, to a line number say, must have reached the loader";
}

TEST_F(ContentStoreTest, HostileDepthIsRefused) {
    Node deep;
    // Each round wraps the node so far in a new outer one, which gives 500 levels without
    // recursion here.
    for (int level = 0; level < 500; ++level) {
        Node outer;
        outer.Append(std::move(deep));
        deep = std::move(outer);
    }
    EXPECT_THROW(DecodeNode(EncodeNode(deep)), FormatError);

    std::string chain = "T500: {Tune: }\n";
    // Doubled braces are literal ones in fmt, so link 0 gives T0: {Tune: {Next: T1}}. The chain
    // ends at T500, which has no Next.
    for (int link = 0; link < 500; ++link) chain += fmt::format("T{}: {{Tune: {{Next: T{}}}}}\n", link, link + 1);
    AddAssets(chain);
    EXPECT_THROW(Content::Load<Tune>("T0"), ContentError);
    // From T490 ten links remain to T500, which is shallow enough to load even after the long
    // chain was refused.
    EXPECT_TRUE(Content::Load<Tune>("T490"));
}

}  // namespace
}  // namespace sample
