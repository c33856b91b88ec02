/*
 * Follows text from its written form to its mesh: tags are parsed into characters and styles,
 * shaped into glyphs, laid out in lines and turned into vertices. Most cases show one label in a
 * box of known size and read back its layout. The expected breaks depend on the widths of the
 * fonts, so another font can move them.
 */
#include "engine/gui/text/text.h"

#include "engine/content/pack.h"
#include "engine/gui/text/readable_hue.h"
#include "engine/render/sprite.h"
#include "engine/text/strings.h"
#include "tests/support/content/gui_test.h"

namespace engine {
namespace {

using testing::ElementsAre;

class GuiText : public test::GuiTest {
protected:
    // The text is set after the screen is built, so it can hold quotes, colons and line breaks
    // without being read as content.
    Weak<Text> ShowText(const std::string& keys, std::string text) {
        const auto label = ShowScreen("{" + keys + "}")->FindInChildren<Text>();
        label->SetText(std::move(text));
        return label;
    }

    // Begin and End count code points after the tags are out, not bytes. The space at a break
    // stays with the line before it.
    static std::vector<std::string> LinesOf(Weak<Text> text) {
        std::vector<std::string> lines;
        for (const TextLine& line : text->CurrentLayout().Lines()) {
            lines.push_back(
                Strings::FromCodePoints(text->Shaped().Source.Characters.substr(line.Begin, line.End - line.Begin)));
        }
        return lines;
    }
};

// A stray closing tag disappears too, while an unknown name or an unusable value leaves the tag as
// written. In the doubled brackets just the inner tag goes and the outer pair stays.
TEST(RichText, OnlyWellFormedTagsAreTakenOut) {
    const std::pair<const char*, const char*> cases[]{
        {"a<b>b</b><br>c", "ab\nc"},
        {"<color=red>unclosed", "unclosed"},
        {"stray</color></b>", "stray"},
        {"1 < 2 > 0 <what> <color=nope> <size=-1> <b", "1 < 2 > 0 <what> <color=nope> <size=-1> <b"},
        {"<<b>>", "<>"},
        {"bad \xFF byte", "bad \uFFFD byte"},
    };
    for (const auto& [written, shown] : cases)
        EXPECT_EQ(Strings::FromCodePoints(ParseRichText(written, 36).Characters), shown);

    const std::string hostile = "<size=9999><lt><<b>>x</color>";
    EXPECT_EQ(Strings::FromCodePoints(ParseRichText(EscapeRichText(hostile), 36).Characters), hostile);
}

// Tags need not close in the order they opened. The first closing colour ends blue, though size
// and bold opened after it, so c is red, still bold and back at scale 1. Size 20 against the base
// of 40 gives b its 0.5.
TEST(RichText, StylesNest) {
    const auto styles =
        ParseRichText("<color=#FF0000>a<color=#0000FF><size=20><b>b</color></size>c</color></b>d", 40).Styles;
    ASSERT_EQ(styles.size(), 4);
    EXPECT_EQ(styles[1].Tint, Colors::Blue);
    EXPECT_EQ(styles[1].Scale, 0.5f);
    EXPECT_TRUE(styles[2].Tint == Colors::Red && styles[2].Bold && styles[2].Scale == 1);
    EXPECT_TRUE(!styles[3].Tint && !styles[3].Bold);
}

TEST_F(GuiText, BreaksBetweenWordsAndOnlyThenWithinThem) {
    const std::string keys = "size: [250, 500], fontSize: 50";
    EXPECT_THAT(LinesOf(ShowText(keys, "one two three\n\nfour")), ElementsAre("one two ", "three", "", "four"));
    EXPECT_THAT(LinesOf(ShowText(keys, "WWWWWWW")), ElementsAre("WWWWW", "WW"));
    // Thai has no spaces between its words.
    EXPECT_THAT(LinesOf(ShowText("size: [170, 500], fontSize: 50", "รางวัลรางวัล")), ElementsAre("รางวัล", "รางวัล"));
}

TEST_F(GuiText, EveryScriptHasGlyphsInEveryFont) {
    for (const std::string font : {"fonts/text", "fonts/text_bold", "fonts/title"}) {
        const auto text = ShowText("font: " + font, "Đường <b>Гонка แข่ง</b> प्राप्त سباق ★ 漢字 한국 😀");
        // Glyph 0 is the one a font shows for a character it lacks.
        for (const ShapedGlyph& glyph : text->Shaped().Glyphs) EXPECT_NE(glyph.Index, 0) << font << glyph.Character;
    }
    EXPECT_EQ(ShowText("fontSize: 36", "क्ष")->Shaped().Glyphs.size(), 1) << "three characters, one ligature";
}

TEST_F(GuiText, ShrinksOrIsCutToFit) {
    const auto shrunk = ShowText("size: [300, 60], text: {size: 100, minSize: 10}", "Championship");
    EXPECT_THAT(LinesOf(shrunk), ElementsAre("Championship"));
    // Widths from 294 to 300 pass: the word must fit, but shrink no further than needed.
    EXPECT_NEAR(shrunk->CurrentLayout().Lines()[0].Width, 297, 3);

    const auto cut = ShowText("size: [250, 70], text: {size: 50, ellipsis: true}", "one two three four five");
    EXPECT_TRUE(cut->CurrentLayout().Lines()[0].IsCut);
    EXPECT_EQ(cut->CurrentLayout().Glyphs().back().Glyph.Index, cut->Shaped().Ellipsis.Index);

    // Even at its least size the word is much wider than 120, and the height leaves no second
    // line, so it is cut.
    const auto both = ShowText("size: [120, 60], text: {size: 50, minSize: 40, wrap: false}", "Championship");
    EXPECT_NEAR(both->CurrentLayout().FontSize(), 40, 0.5f);
    EXPECT_TRUE(both->CurrentLayout().Lines()[0].IsCut);
}

TEST_F(GuiText, TakesMoreLinesOrALittleLessThanItsLeastSizeRatherThanLoseItsEnd) {
    // The box is high enough for two lines, so the text breaks despite wrap being false and keeps
    // its size and its end.
    const auto inLines = ShowText("size: [250, 130], text: {size: 50, wrap: false, ellipsis: true}", "one two three");
    EXPECT_THAT(LinesOf(inLines), ElementsAre("one two ", "three"));
    EXPECT_EQ(inLines->CurrentLayout().FontSize(), 50);

    // Going a little below minSize is preferred to cutting the word; sizes from 32 to 40 pass.
    const auto smaller = ShowText("size: [230, 60], text: {size: 50, minSize: 40, wrap: false}", "Championship");
    EXPECT_THAT(LinesOf(smaller), ElementsAre("Championship"));
    EXPECT_NEAR(smaller->CurrentLayout().FontSize(), 36, 4);
}

TEST_F(GuiText, CentredLinesAreOfAboutOneLength) {
    // Left alignment fills the first line as far as it goes. Centred text breaks one word earlier,
    // since filling would leave "four" alone below "one two three". A long word is not split to
    // even out the lines.
    const std::string keys = "size: [400, 300], fontSize: 50, align: ";
    EXPECT_THAT(LinesOf(ShowText(keys + "left", "one two three four five")),
                ElementsAre("one two three ", "four five"));
    EXPECT_THAT(LinesOf(ShowText(keys + "center", "one two three four")), ElementsAre("one two ", "three four"));
    EXPECT_THAT(LinesOf(ShowText(keys + "center", "WWWWWWWW i")), ElementsAre("WWWWWWWW ", "i"));
}

TEST(ReadableHue, LiftsPureHuesAndLeavesTheOthers) {
    EXPECT_EQ(ReadableHue(Colors::Green).ToHexRgb(), "4CD97B");
    EXPECT_EQ(ReadableHue(Colors::Red.WithAlpha(0.5f)).ToHexRgba(), "FF4D5E80");
    for (const auto color : {Colors::White, Colors::Cyan, Color::FromRgb(0xFFC933), Color::FromRgb(0xFF8A1F)})
        EXPECT_EQ(ReadableHue(color), color);
}

TEST_F(GuiText, FollowsTheLanguageUntilGivenItsOwnText) {
    AddContent({{"en.terms.yaml", "Greeting: Hello"}, {"ru.terms.yaml", "{language: Russian, Greeting: Привет}"}});
    ShowScreen("[{name: A, term: Greeting}, {name: B, term: Greeting}]");
    // SetText cuts B loose from its term, so the later change of language reaches A alone.
    Named<Text>("B")->SetText("<b>Mine</b>");
    Terms::SetLanguage("Russian");
    EXPECT_THAT(ScreenReader::VisibleTexts(), ElementsAre("Привет", "Mine"));
}

TEST_F(GuiText, GlyphsCanBeMovedAndRevealedAndSpritesSitAmongThem) {
    Content::Add("coin", Sprite::Create(Texture::Create(Picture(8, 8))));
    const auto text = ShowText("fontSize: 40", "a<sprite=coin><sprite=99>b");
    ASSERT_EQ(text->Glyphs().size(), 3);
    EXPECT_TRUE(text->Glyphs()[1].IsSprite);

    text->EditGlyphs()[0].Corners[0].Position.x = -5000;
    text->SetVisibleCharacters(2);
    // Two visible glyphs of four corners each give 8 vertices, and the bounds must follow the
    // corner that was moved.
    EXPECT_EQ(text->CurrentMesh().Vertices().size(), 8);
    EXPECT_EQ(text->MeshBounds().x, -5000);
}

TEST_F(GuiText, DamagedFontIsAnErrorNotACrash) {
    const Bytes sound = Content::ReadEntries("fonts/title", EntryKind::Font).back().Payload;
    EXPECT_THROW(FontFace{Bytes()}, FormatError);
    EXPECT_THROW(FontFace(Bytes(sound.begin(), sound.begin() + 200)), FormatError);

    for (std::size_t stride : {7, 61, 499}) {
        Bytes damaged = sound;
        // The first 400 bytes stay whole. The XOR changes each byte it touches, and the strides go
        // from dense to sparse damage.
        for (std::size_t index = 400; index < damaged.size(); index += stride) damaged[index] ^= 0xA5;
        // Glyphs that render and a FormatError both pass; an exception of another type fails the
        // test.
        try {
            const auto font = Asset::Create<Font>(damaged);
            for (const auto& glyph : ShapeText(ParsePlainText("Race 123"), *font).Glyphs)
                glyph.Face->Render(glyph.Index);
        } catch (const FormatError&) {
            SUCCEED();
        }
    }
}

}  // namespace
}  // namespace engine
