// Makes one texture and its sprites of each definition in an .atlas.yaml file; docs/widgets.md has the format.

#include <algorithm>
#include <optional>

#include <fmt/core.h>

#include "engine/content/spelling.h"
#include "engine/gui/canvas.h"
#include "engine/render/quick_picture.h"
#include "engine/render/sheet.h"
#include "engine/text/strings.h"
#include "pipeline/atlases/icon_font.h"
#include "pipeline/atlases/portrait.h"
#include "pipeline/atlases/svg_painter.h"
#include "pipeline/core/compiler.h"
#include "pipeline/core/yaml.h"
#include "pipeline/models/model_recipes.h"

namespace pipeline {
namespace {

// Taken if neither the sprite nor its atlas has a `size`.
constexpr int DefaultSpriteSide = 128;

// `known` holds what only the caller allows. It is a copy, so that the settings which sprites and
// atlases share can be added, and the spelling hint then draws on both.
void RejectOtherKeys(const Node& map, std::vector<std::string_view> known) {
    known.insert(known.end(), {"size", "view", "color", "key", "aliases", "Border", "Pivot", "PixelsPerUnit"});
    for (const Node& member : map.Members()) {
        if (std::ranges::find(known, member.Key()) != known.end()) continue;
        member.Fail(fmt::format("unknown key '{}'{}", member.Key(), SpellingHint(member.Key(), known)));
    }
}

/// One number stands for both.
std::pair<int, int> ReadSides(const Node& value) {
    // Also reads `view`, which thus has the same limits as `size`. A plain 64 gives 64 by 64, and
    // [128, 64] gives 128 by 64.
    if (value.IsList() && value.Items().size() != 2) value.Fail("expected a size, or [width, height]");

    const int width = (value.IsList() ? value.Items()[0] : value).Int();
    const int height = (value.IsList() ? value.Items()[1] : value).Int();
    if (std::min(width, height) < 1 || std::max(width, height) > SheetLimits().MaxSide) {
        value.Fail(fmt::format("a side must be from 1 to {}", SheetLimits().MaxSide));
    }
    return {width, height};
}

std::string AsText(const Bytes& bytes) {
    return {bytes.begin(), bytes.end()};
}

/// Stands for the last part of an atlas's key in the pattern that it is `like`.
constexpr std::string_view NameInPattern = "@";

/// An atlas with all that the pattern gives it. Its `defs` add to the pattern's, and its other settings replace them.
Node Completed(Job& job, const Node& atlas) {
    const Node* const like = atlas.Find("like");
    if (!like) return atlas;

    // The key "ui/buttons/red" gives "red". Without a slash, rfind returns npos, adding 1 wraps it
    // to 0, and the whole key is the name.
    const auto name = atlas.Key().substr(atlas.Key().rfind('/') + 1);
    // The name is put in before parsing, so it also replaces the sign in keys. That is how a
    // pattern "ui/buttons/@" is then found under the key "ui/buttons/red"; the part before the
    // name has to be the same in both.
    const auto text = Strings::Replace(AsText(job.Read(*like)), NameInPattern, name);
    Node whole = ParseYaml(text, like->Text()).At(atlas.Key());
    for (const Node& own : atlas.Members()) {
        // Only if both have `defs` are the texts joined, the pattern's first. Any other setting is
        // replaced whole: an atlas's own `sprites` leaves none of the pattern's. `like` is dropped
        // because Build would reject it as unknown.
        const Node* const defs = own.Key() == "defs" ? whole.Find("defs") : nullptr;
        if (own.Key() != "like")
            whole.Set(own.Key(), defs ? Node::Scalar(defs->Text() + own.Text(), own.Where()) : own);
    }
    return whole;
}

// Builds one atlas and is then done with. It keeps references to the job and the atlas, so both
// must outlive it.
class AtlasBuilder {
public:
    AtlasBuilder(Job& job, const Node& atlas) : _job(job), _atlas(atlas) {}

    void Build() {
        RejectOtherKeys(_atlas, {"sprites", "tile", "defs", "Filter", "draw", "from", "tints", "only"});
        // A tile gives a texture and no sprites; `sprites` is not even looked at then.
        if (const Node* const tile = _atlas.Find("tile")) return EmitTile(*tile);

        const std::vector<Node>& sprites = _atlas.At("sprites").Members();
        if (sprites.empty()) _atlas.Fail("the atlas has no sprites");

        // All pictures are painted first, as packing needs them together. Sprites, pictures and
        // the sheet's corners share one index, so their order must stay the same.
        std::vector<Picture> pictures;
        pictures.reserve(sprites.size());
        for (const Node& sprite : sprites) pictures.push_back(Blame(sprite, [&] { return Paint(sprite); }));
        const Sheet sheet = Blame(_atlas, [&] { return Sheet::Pack(pictures); });

        EmitTexture(sheet.Pixels, "Clamp");
        for (std::size_t index = 0; index < sprites.size(); ++index) {
            EmitSprite(sprites[index], sheet.Corners[index], pictures[index]);
        }
    }

private:
    /// One picture that fills the texture to its edges, so that it can repeat.
    void EmitTile(const Node& tile) {
        EmitTexture(Blame(tile, [&] { return Paint(tile); }), "Repeat");
    }

    void EmitTexture(const Picture& pixels, const char* wrap) {
        Node settings(Node::Kind::Map, _atlas.Where());
        settings.Set("Wrap", Node::Scalar(wrap, _atlas.Where()));
        settings.Set("ScreenHeight",
                     Node::Scalar(std::to_string(static_cast<int>(Canvas::ReferenceHeight)), _atlas.Where()));
        if (const Node* const filter = _atlas.Find("Filter")) settings.Set("Filter", *filter);
        _job.Emit({_atlas.Key(), EntryKind::Texture, std::move(settings), QuickPicture::Encode(pixels)});
    }

    /// Gives an error that has no place yet that of `origin`.
    template <class Work>
    static std::invoke_result_t<Work> Blame(const Node& origin, Work work) {
        // ContentError is passed on first, so that an error from deep inside keeps its own, more
        // exact place.
        try {
            return work();
        } catch (const ContentError&) {
            throw;
        } catch (const FormatError& error) {
            // Fail must throw, for there is no value to return after it.
            origin.Fail(error.what());
        }
    }

    /// The sprite's own, else the atlas's, else null.
    const Node* Setting(const Node& sprite, std::string_view name) const {
        // A sprite that is only a text has no settings of its own and takes all from the atlas. A
        // setting is taken whole from one of the two: a sprite's `tints` are not mixed with the
        // atlas's.
        const Node* const own = sprite.IsMap() ? sprite.Find(name) : nullptr;
        return own ? own : _atlas.Find(name);
    }

    // A sprite is a text to draw, a map with `draw`, or a map with `model`. For a model, `draw` is
    // the ground behind the portrait.
    Picture Paint(const Node& sprite) {
        if (sprite.IsMap()) RejectOtherKeys(sprite, {"draw", "model", "from", "tints", "only"});
        const Node* const size = Setting(sprite, "size");
        const auto [width, height] = size ? ReadSides(*size) : std::pair(DefaultSpriteSide, DefaultSpriteSide);
        const Node* const model = sprite.IsMap() ? sprite.Find("model") : nullptr;
        // Without a model, a map needs a `draw` of its own; the atlas's `draw` serves only as the
        // ground of models.
        if (!model) return PaintDrawing(sprite, sprite.IsMap() ? sprite.At("draw") : sprite, width, height);

        Portrait portrait;
        if (const Node* const from = Setting(sprite, "from")) ReadContent(*from, portrait.From);
        if (const Node* const tints = Setting(sprite, "tints")) {
            for (const Node& tint : tints->Members()) ReadContent(tint, portrait.Tints[tint.Key()]);
        }
        if (const Node* const only = Setting(sprite, "only")) portrait.Only = only->Text();
        const Picture picture = PaintPortrait(Models().Build(*model), portrait, width, height);
        const Node* const ground = Setting(sprite, "draw");
        if (!ground) return picture;

        // Painted at the portrait's size, since LayOver goes through both pixel by pixel.
        Picture whole = PaintDrawing(sprite, *ground, width, height);
        LayOver(whole, picture);
        return whole;
    }

    Picture PaintDrawing(const Node& sprite, const Node& source, int width, int height) {
        // A file is a whole document, so `view`, `color` and `defs` have no effect on it.
        if (source.Text().ends_with(".svg")) return PaintSvg(AsText(_job.Read(source)), width, height);

        const Node* const view = Setting(sprite, "view");
        // By default the view is 100 units wide and keeps the picture's proportions, in whole
        // numbers: 128 by 64 pixels give 100 by 50.
        const auto [viewWidth, viewHeight] = view ? ReadSides(*view) : std::pair(100, 100 * height / width);
        const Node* const color = Setting(sprite, "color");
        const Node* const defs = _atlas.Find("defs");
        // A text that starts with '<' is markup, in which glyphs are filled in; any other is the
        // name of one glyph. Shapes without a colour of their own inherit `color`, or else white.
        const std::string document = fmt::format(
            R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {0} {1}" fill="{2}" color="{2}"><defs>{3}</defs>{4}</svg>)",
            viewWidth, viewHeight, color ? color->Text() : "#FFFFFF", defs ? WithGlyphs(*defs) : "",
            source.Text().starts_with('<') ? WithGlyphs(source) : Icons().Element(source.Text(), source));
        return PaintSvg(document, width, height);
    }

    /// Puts outlines in place of each `<glyph NAME/>`.
    std::string WithGlyphs(const Node& markup) {
        constexpr std::string_view Opening = "<glyph ";
        constexpr std::string_view Closing = "/>";
        std::string text = markup.Text();
        // The search goes on from where the replacement begins. This ends because an outline is a
        // `<path>` and holds no further `<glyph`.
        for (auto start = text.find(Opening); start != text.npos; start = text.find(Opening, start)) {
            const auto name = start + Opening.size();
            const auto end = text.find(Closing, name);
            if (end == text.npos) markup.Fail("'<glyph' is not closed");
            // The name is all that stands between the two marks, so a space before "/>" would
            // become part of it.
            text.replace(start, end + Closing.size() - start, Icons().Element(text.substr(name, end - name), markup));
        }
        return text;
    }

    // Read at the first use and kept for this atlas, so that an atlas without glyphs does not read
    // the font. Models() does the same for the recipes.
    const IconFont& Icons() {
        if (!_icons) _icons.emplace(AsText(_job.Read(IconFont::File)));
        return *_icons;
    }

    const ModelRecipes& Models() {
        if (!_models) _models.emplace(ModelRecipes::FromSources(_job));
        return *_models;
    }

    std::vector<std::string> KeysOf(const Node& sprite) const {
        const Node* const pattern = Setting(sprite, "key");
        if (!pattern) return {fmt::format("{}[{}]", _atlas.Key(), sprite.Key())};

        const std::string key = Strings::Replace(pattern->Text(), "*", sprite.Key());
        const Node* const aliases = Setting(sprite, "aliases");
        if (!aliases) return {key};

        std::vector<std::string> keys;
        for (const Node& alias : aliases->Items()) keys.push_back(Strings::Replace(key, "?", alias.Text()));
        return keys;
    }

    void EmitSprite(const Node& sprite, Sheet::Corner corner, const Picture& picture) {
        const Node::Place& place = sprite.Where();
        Node data(Node::Kind::Map, place);
        // `fields` and `area` refer to nodes inside `data`, so what is set on them below ends up
        // in it.
        Node& fields = data.Set("Sprite", Node(Node::Kind::Map, place));
        fields.Set("Source", Node::Scalar(_atlas.Key(), place));
        Node& area = fields.Set("Area", Node(Node::Kind::List, place));
        // Left and top or bottom corner aside, the order is fixed: x, y, width, height, in the
        // sheet's pixels.
        for (const int number : {corner.X, corner.Y, picture.Width(), picture.Height()}) {
            area.Append(Node::Scalar(std::to_string(number), place));
        }
        for (const char* const field : {"Border", "Pivot", "PixelsPerUnit"}) {
            if (const Node* const value = Setting(sprite, field)) fields.Set(field, *value);
        }
        // All aliases get the same data, and so share one area of the texture.
        for (const auto& key : KeysOf(sprite)) _job.Emit({.Key = key, .Kind = EntryKind::Asset, .Data = data});
    }

    Job& _job;
    const Node& _atlas;
    std::optional<IconFont> _icons;
    std::optional<ModelRecipes> _models;
};

void CompileAtlases(Job& job) {
    for (const Node& atlas : job.Definitions()) {
        // A key with the sign is a pattern for others and makes nothing itself. The completed
        // atlas is a temporary that lives to the end of this statement, so Build has to be called
        // in it.
        if (!Strings::Contains(atlas.Key(), NameInPattern)) AtlasBuilder(job, Completed(job, atlas)).Build();
    }
}

// Handed over during static initialisation; nothing here calls CompileAtlases directly.
const CompilerRegistration atlasCompiler(
    {.Suffix = ".atlas.yaml", .Compile = CompileAtlases, .Slow = true, .Version = 4});

}  // namespace
}  // namespace pipeline
