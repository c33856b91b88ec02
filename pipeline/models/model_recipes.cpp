/*
 * Turns recipes, which are trees of YAML nodes, into finished models. ModelAssembly walks a
 * recipe: AddRecipe settles its parameters, AddCopies repeats a part, AddPart places it, and
 * AddContents makes its shape and goes back to AddRecipe or AddCopies for what lies inside.
 * Geometry from all branches ends in AddGeometry, which gathers it by node and material. Formulas
 * are worked out part by part on the way down, since variables differ from one copy to the next.
 * Rigging and vertex sharing come last, once all geometry is in place.
 */
#include "pipeline/models/model_recipes.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/math/rotation.h"
#include "engine/render/models/vertex_sharing.h"
#include "pipeline/core/compiler.h"
#include "pipeline/core/formula.h"
#include "pipeline/core/yaml.h"
#include "pipeline/drawing/gltf_writer.h"
#include "pipeline/models/cut.h"
#include "pipeline/models/finish.h"
#include "pipeline/models/rigging.h"
#include "pipeline/models/section.h"
#include "pipeline/models/shapes.h"

namespace pipeline {
namespace {

constexpr std::string_view ModelsSuffix = ".models.yaml";
constexpr int DeepestPart = 40;
// Skin blends over this distance on both sides of a joint, so over 0.1 in all, unless `bend` says
// otherwise.
constexpr float UsualBend = 0.05f;

/// A copy with the values of formulas put in. The parts inside wait until their own variables are known.
Node WithValues(const Node& node, const NamedNodes& variables) {
    if (node.IsScalar() && node.Text().starts_with('$')) {
        return EvaluateFormula(std::string_view(node.Text()).substr(1), node, [&](std::string_view name, const Node*) {
            return LookUp(variables, Node::Scalar(std::string(name), node.Where()), "parameter");
        });
    }
    if (!node.IsList() && !node.IsMap()) return node;

    Node result(node.GetKind(), node.Where());
    if (node.IsList()) {
        for (const Node& item : node.Items()) result.Append(WithValues(item, variables));
        return result;
    }
    for (const Node& member : node.Members()) {
        // These lists may use names that are not known yet: `index` and `item` of an inner
        // `repeat`, or the curves of a section. A formula in their place is not a list and is
        // worked out at once.
        const bool waits = (member.Key() == "parts" || member.Key() == "section") && member.IsList();
        result.Set(member.Key(), waits ? member : WithValues(member, variables));
    }
    return result;
}

/// Writes a section out for every place where one of its curves has a knot, and at most `pitch` apart.
void WriteOutSections(Node& part, NamedNodes variables) {
    const Node* const section = part.Find("section");
    if (!section) return;

    const SectionCurves curves(part.At("curves"), part.Find("pitch"));
    Node sections(Node::Kind::List, section->Where());
    for (const float z : curves.Stations()) {
        for (const auto& [name, curve] : curves.ByName()) {
            // A curve hides a parameter of the same name. This changes a copy of the variables, so
            // the part's own stay as they were.
            variables[name] = Node::Scalar(fmt::format("{:.5g}", curve.Evaluate(z)), section->Where());
        }
        Node& written = sections.Append(Node(Node::Kind::List, section->Where()));
        // An entry is the depth followed by the points there. With a curve w that is 0.2 at depth
        // 0.5, the point [$w, 0] is written as [0.5, [0.2, 0]].
        written.Append(Node::Scalar(fmt::format("{:.5g}", z), section->Where()));
        for (const Node& point : section->Items()) written.Append(WithValues(point, variables));
    }
    // `section` points into the part, so the keys can go only after the loop has read it.
    for (const char* const used : {"section", "curves", "pitch"}) part.Remove(used);
    part.Set("loft", std::move(sections));
}

// Builds one model and is then spent, as Build moves `_model` out. It keeps references to the
// recipes and ready-made models, which must outlive it.
class ModelAssembly {
public:
    ModelAssembly(const NamedNodes& recipes, const ReadyMadeModels& readyMade)
        : _recipes(recipes), _readyMade(readyMade) {}

    ModelData Build(const Node& recipe) {
        // A ready-made model wins over a recipe of the same name, as it does for `use` in
        // AddContents.
        const auto readyMade = recipe.IsScalar() ? _readyMade.find(recipe.Text()) : _readyMade.end();
        if (readyMade != _readyMade.end()) {
            AddModel(readyMade->second, {});
        } else {
            AddRecipe(recipe.IsScalar() ? LookUp(_recipes, recipe, "model recipe") : recipe, nullptr, {});
        }
        // The rigging knows the chain of a vertex by the number of that vertex, so it has to
        // finish before sharing renumbers them.
        _rigging.Finish(_model);
        for (auto& shape : _model.Shapes) ShareVertices(shape.Geometry, shape.Bones);
        return std::move(_model);
    }

private:
    /// What a part takes over from those around it.
    struct Setting {
        // What formulas can refer to: the parameters of the recipe, and `index` and `item` of the
        // repeats around the part.
        NamedNodes Variables;
        Finish Look;
        int Owner = ModelData::None;  ///< The node that gets its shapes.
        Matrix4 Placement{1};         ///< In that node.
        bool Splits = false;          ///< Each material gets a node of its own.
        int Bones = Rigging::Rigid;   ///< The chain that its shapes follow.
        int Depth = 0;
    };

    void AddRecipe(const Node& recipe, PartFields* user, Setting setting) {
        // A recipe sees its own parameters and nothing of its user's variables. Depth and the rest
        // of the setting carry over.
        setting.Variables.clear();
        Node body = recipe;
        if (const Node* const parameters = recipe.Find("params")) {
            for (const Node& parameter : parameters->Members()) {
                // Asking through `user` also marks the key as used there, so that AddPart does not
                // reject it as unknown. A key with an empty value counts as not given.
                const Node* const given = user ? user->Find(parameter.Key()) : nullptr;
                if (!given && parameter.IsScalar() && parameter.Text() == "required") {
                    parameter.Fail(fmt::format("'{}' is used without its '{}'", recipe.Key(), parameter.Key()));
                }
                // Given values were already worked out with the user's variables. A default is
                // worked out here and may refer to parameters that stand before it.
                setting.Variables[parameter.Key()] = given ? *given : WithValues(parameter, setting.Variables);
            }
        }
        // Nothing asks for these two keys later, so AddPart would report them as unused.
        body.Remove("params");
        body.Remove("abstract");
        AddCopies(body, std::move(setting));
    }

    void AddCopies(const Node& part, Setting setting) {
        // Each level of `parts` or `use` adds one, so 40 levels pass and the 41st fails. Without
        // this limit a recipe that uses itself would recurse without end.
        if (++setting.Depth > DeepestPart) part.Fail("a recipe uses itself");
        const Node* const repeat = part.Find("repeat");
        if (!repeat) return AddPart(part, setting, 0, 1);

        const Node copies = WithValues(*repeat, setting.Variables);
        // `repeat` is a number or a list. With 0 or an empty list the part is left out.
        const int count = copies.IsScalar() ? copies.Int() : static_cast<int>(copies.Items().size());
        for (int index = 0; index < count; ++index) {
            // An inner repeat hides the `index` of an outer one. A repeat by number leaves an
            // outer `item` visible.
            setting.Variables["index"] = Node::Scalar(std::to_string(index), part.Where());
            if (copies.IsList()) setting.Variables["item"] = copies.Items()[index];
            AddPart(part, setting, index, count);
        }
    }

    // The setting comes by value, so what a part changes reaches the parts inside it but not its
    // siblings or its other copies.
    void AddPart(const Node& written, Setting setting, int index, int count) {
        // The condition comes before everything else, so the formulas of a part that is left out
        // are not worked out and cannot fail.
        if (const Node* const condition = written.Find("if")) {
            const Node value = WithValues(*condition, setting.Variables);
            // The comparison is by text: "0" leaves the part out, while "0.0" does not.
            if (value.IsNull() || (value.IsScalar() && (value.Text() == "false" || value.Text() == "0"))) return;
        }
        Node values = WithValues(written, setting.Variables);
        WriteOutSections(values, setting.Variables);
        PartFields part(std::move(values));
        // Both were dealt with before the fields existed. Asking for them here marks them as used.
        part.Find("if");
        part.Find("repeat");
        // Keys of this part replace what the finish took over from outside.
        setting.Look.Read(part);
        setting.Splits = part.Get("split", setting.Splits);
        // A chain named here replaces an inherited one for this part and all that it holds.
        if (const Node* const bones = part.Find("bones")) {
            setting.Bones = _rigging.AddChain(*bones, part.Get("bend", UsualBend));
        }

        // With position 1, step 0.5 and index 3 a copy lies at 2.5.
        Vector3 position = part.Get("position", Vectors::Zero) + part.Get("step", Vectors::Zero) * float(index);
        Quaternion rotation = Euler(part.Get("rotation", Vectors::Zero));
        const Vector3 scale = part.Get("scale", Vectors::One);
        if (const auto axis = part.Axis("around")) {
            // Spreads the copies evenly over a full circle: the one with index 2 of 8 is turned by
            // 90 degrees. The turn applies to position and rotation alike, so each copy faces the
            // axis in the same way.
            const Quaternion turn = AngleAxis(360.0f * index / count, Vector3(Matrix4(1)[*axis]));
            position = turn * position;
            rotation = turn * rotation;
        }

        if (const Node* const name = part.Find("name")) {
            // The new node hangs directly below the owner and stores just its own position,
            // rotation and scale, so a placement gathered in between would be lost.
            if (setting.Placement != Matrix4(1)) name->Fail("a named part cannot lie in an unnamed one that is moved");
            _model.Parts.push_back({name->Text(), setting.Owner, ModelData::None, position, rotation, scale});
            // A node is added before those inside it, so parents precede their children. AddModel
            // and RestMatrices rely on that order.
            setting.Owner = static_cast<int>(_model.Parts.size()) - 1;
            // The node itself carries the transform, so its contents start from identity.
            AddMirrored(part, setting, Matrix4(1));
        } else {
            AddMirrored(part, setting, Trs(position, rotation, scale));
        }
        // This has to wait until the contents are made, since shapes and used recipes ask for keys
        // of their own.
        part.FailOnUnusedKey();
    }

    void AddMirrored(PartFields& part, Setting setting, const Matrix4& local) {
        const Matrix4 outer = setting.Placement;
        setting.Placement = outer * local;
        AddContents(part, setting);
        if (const auto axis = part.Axis("mirror")) {
            Matrix4 mirror(1);
            mirror[*axis][*axis] = -1;
            // The mirror lies outside the part's own transform: an unnamed part at x = 2 gets its
            // twin at x = -2. For a named part `local` is identity, so the twin lies in the same
            // node, mirrored at its origin. A named part inside fails in this pass, as the
            // placement is no longer identity.
            setting.Placement = outer * mirror * local;
            AddContents(part, setting);
        }
    }

    void AddContents(PartFields& part, const Setting& setting) {
        if (auto solid = MakeShape(part)) {
            // Noise moves the corners, so it has to come before shading and before the solid is
            // kept for patches.
            if (const float noise = part.Get("noise", 0.0f); noise > 0) Roughen(*solid, noise, setting.Look.Seed);
            ShadedSolid surface = Shaded(*solid, setting.Look.SmoothDegrees);
            if (const Node* const outline = part.Find("only")) surface = Within(std::move(surface), *outline);
            AddCutSurface(std::move(surface), part, setting);
            // Patches land on the whole solid, as it was before `only` and `cuts`.
            KeepForPatches(std::move(*solid), setting);
        } else if (const Node* const corners = part.Find("patch")) {
            // A patch sees the solids that its node got before it, so the order of parts matters.
            // Patches are not kept, so none lands on another.
            const Solid patch = MakePatch(*corners, part, _surfaces[setting.Owner], setting.Placement);
            AddSurface(Shaded(patch, setting.Look.SmoothDegrees), setting);
        }
        if (const Node* const used = part.Find("use")) {
            const auto readyMade = _readyMade.find(used->Text());
            if (readyMade == _readyMade.end()) {
                AddRecipe(LookUp(_recipes, *used, "model recipe"), &part, setting);
            } else {
                // A ready-made model asks for no parameters, so keys meant as such end as unused
                // ones.
                AddModel(readyMade->second, setting);
            }
        }
        if (const Node* const parts = part.Find("parts")) {
            // The parts inside are still unevaluated and get their values from this part's
            // variables.
            for (const Node& inner : parts->Items()) AddCopies(inner, setting);
        }
    }

    /// The piece that the `only` of a part encloses.
    ShadedSolid Within(ShadedSolid surface, const Node& outline) const {
        PartFields fields(WithDefaults(outline));
        const Cut cut(fields);
        fields.FailOnUnusedKey();
        // `surface` is a copy of its own here, so what lies outside the outline is dropped.
        return cut.TakeFrom(surface);
    }

    void AddCutSurface(ShadedSolid surface, PartFields& part, const Setting& setting, const Cut* outer = nullptr) {
        // Cuts take their pieces first, and what is left gets the finish of `setting`. Through
        // AddCuts this calls itself for cuts within cuts, with `outer` as the enclosing one.
        if (const Node* const cuts = part.Find("cuts")) AddCuts(surface, *cuts, setting, outer);
        AddSurface(surface, setting);
    }

    /// Each cut gets a finish of its own, and may be cut in turn. A list among them stands for its items.
    void AddCuts(ShadedSolid& surface, const Node& cuts, const Setting& setting, const Cut* outer) {
        for (const Node& item : cuts.Items()) {
            if (item.IsList()) {
                AddCuts(surface, item, setting, outer);
                continue;
            }
            PartFields fields(WithDefaults(item));
            Setting inner = setting;
            inner.Look.Read(fields);
            const Cut cut(fields, outer);
            // Cuts apply in order, so a later one gets just what the earlier ones left.
            AddCutSurface(cut.TakeFrom(surface), fields, inner, &cut);
            if (fields.Axis("mirror")) {
                const Cut mirrored = cut.Mirrored();
                AddCutSurface(mirrored.TakeFrom(surface), fields, inner, &mirrored);
            }
            // Nested cuts are read from the same fields, so the check has to come after them.
            fields.FailOnUnusedKey();
        }
    }

    /// A cut may name a recipe for whatever it does not say itself.
    Node WithDefaults(const Node& cut) const {
        const Node* const used = cut.Find("use");
        if (!used) return cut;
        // The recipe is worked out without variables, so its formulas cannot refer to parameters.
        Node whole = WithValues(LookUp(_recipes, *used, "model recipe"), {});
        whole.Remove("abstract");
        for (const Node& member : cut.Members()) {
            // Keys of the cut win: {a: 1, b: 2} used by a cut with b: 5 gives {a: 1, b: 5}.
            if (member.Key() != "use") whole.Set(member.Key(), member);
        }
        return whole;
    }

    void KeepForPatches(Solid solid, const Setting& setting) {
        for (Face& face : solid) {
            // Corners are kept in the space of the node, where parts with different placements can
            // meet.
            for (Vector3& corner : face) corner = MultiplyPoint(setting.Placement, corner);
            // Mirroring turns a face inside out. Reversing all but the first corner, 0 1 2 3 to 0
            // 3 2 1, makes it face outward again.
            if (Mirrors(setting.Placement)) std::reverse(face.begin() + 1, face.end());
            _surfaces[setting.Owner].push_back(std::move(face));
        }
    }

    void AddSurface(const ShadedSolid& surface, const Setting& setting) {
        // A cut may take everything or nothing. Leaving early avoids a node and a material without
        // geometry.
        if (surface.empty()) return;
        AddGeometry(setting.Look.Apply(surface), 0, setting.Placement, SurfaceNamed(setting.Look.Material), setting);
    }

    // Flattens a ready-made model: its shapes go where `setting` says, and its own nodes live on
    // just in the placements.
    void AddModel(const ModelData& model, const Setting& setting) {
        std::vector<Matrix4> placements;
        for (const auto& part : model.Parts) {
            const Matrix4 outer = part.Parent == ModelData::None ? setting.Placement : placements[part.Parent];
            // Parts without a shape need an entry too, since children look up their parent by
            // index.
            placements.push_back(outer * Trs(part.Position, part.Rotation, part.Scale));
            if (part.Shape == ModelData::None) continue;

            const auto& added = model.Shapes[part.Shape];
            for (int subMesh = 0; const int surface : added.Surfaces) {
                const int material = surface == ModelData::None ? SurfaceNamed("lit") : Like(model.Surfaces[surface]);
                AddGeometry(added.Geometry, subMesh++, placements.back(), material, setting);
            }
        }
    }

    void AddGeometry(const MeshData& geometry, int from, const Matrix4& placement, int material,
                     const Setting& setting) {
        ModelData::Shape& shape = ShapeOf(NodeFor(setting));
        // Geometry of one material shares a submesh. A new material gets the next index, which
        // `subMesh` already holds.
        const auto subMesh = std::ranges::find(shape.Surfaces, material) - shape.Surfaces.begin();
        if (subMesh == std::ssize(shape.Surfaces)) shape.Surfaces.push_back(material);
        shape.Geometry.Append(geometry, from, placement, static_cast<int>(subMesh));
        // Has to follow the append, as the count of vertices tells the rigging how far this chain
        // reaches.
        _rigging.Follow(static_cast<int>(&shape - _model.Shapes.data()), shape.Geometry.Vertices.size(), setting.Bones);
    }

    int SurfaceNamed(const std::string& name) { return Like({.Name = name}); }

    /// The surface of that name. A new one looks like `surface`, but has no picture.
    int Like(ModelData::Surface surface) {
        auto& surfaces = _model.Surfaces;
        const auto index = std::ranges::find(surfaces, surface.Name, &ModelData::Surface::Name) - surfaces.begin();
        surface.Image = ModelData::None;
        // The first surface of a name settles its look; later ones get its index and their own
        // look is ignored.
        if (index == std::ssize(surfaces)) surfaces.push_back(std::move(surface));
        return static_cast<int>(index);
    }

    int NodeFor(const Setting& setting) {
        // Shapes go straight into the owner, unless there is none or materials are kept apart.
        if (setting.Owner != ModelData::None && !setting.Splits) return setting.Owner;

        const std::string name = setting.Splits ? setting.Look.Material : "Shape";
        // The size of `Parts` is the index that the new node is about to get. If the entry exists,
        // its index stays.
        const auto [node, isNew] = _addedNodes.try_emplace({setting.Owner, name}, std::ssize(_model.Parts));
        if (isNew) _model.Parts.push_back({.Name = name, .Parent = setting.Owner});
        return node->second;
    }

    ModelData::Shape& ShapeOf(int owner) {
        ModelData::Part& node = _model.Parts[owner];
        if (node.Shape == ModelData::None) {
            node.Shape = static_cast<int>(_model.Shapes.size());
            // Two nodes may have the same name, but shapes need different ones: if "wood" is
            // taken, the shape at index 4 becomes "wood.4".
            const bool isTaken = std::ranges::count(_model.Shapes, node.Name, &ModelData::Shape::Name) > 0;
            _model.Shapes.push_back({.Name = isTaken ? fmt::format("{}.{}", node.Name, node.Shape) : node.Name});
        }
        return _model.Shapes[node.Shape];
    }

    const NamedNodes& _recipes;
    const ReadyMadeModels& _readyMade;
    ModelData _model;
    std::map<std::pair<int, std::string>, int> _addedNodes;  ///< Those that no part names, by parent and name.
    Rigging _rigging;
    std::map<int, Solid> _surfaces;  ///< What each node's patches can land on.
};

// A recipe with a required parameter cannot be built alone, as AddRecipe would fail without a user
// to give it.
bool IsOnlyForUse(const Node& recipe) {
    const auto isRequired = [](const Node& parameter) {
        return parameter.IsScalar() && parameter.Text() == "required";
    };
    const Node *const abstract = recipe.Find("abstract"), *const parameters = recipe.Find("params");
    return (abstract && abstract->Bool()) || (parameters && std::ranges::any_of(parameters->Members(), isRequired));
}

/// Names files whose recipes are only for use. A bundle needs it, as its sources are compiled by themselves.
constexpr std::string_view IncludeKey = "include";

void AddRecipes(ModelRecipes& recipes, const Bytes& text, const std::string& name) {
    const Node document = ParseYaml(std::string(text.begin(), text.end()), name);
    for (const Node& recipe : document.Members()) {
        // An `include` inside an included file is not followed.
        if (recipe.Key() != IncludeKey) recipes.Add(recipe);
    }
}

void CompileModels(Job& job) {
    // All recipes are gathered before the first is built, so they can use each other in any order.
    // A later one replaces an earlier one with its key.
    ModelRecipes recipes;
    for (const Node& recipe : job.Definitions()) {
        if (recipe.Key() == IncludeKey) {
            for (const Node& name : recipe.Items()) AddRecipes(recipes, job.Read(name), name.Text());
        } else {
            recipes.Add(recipe);
        }
    }
    // Goes through the job's own definitions, so included recipes can be used but are not emitted.
    for (const Node& recipe : job.Definitions()) {
        if (recipe.Key() == IncludeKey || IsOnlyForUse(recipe)) continue;
        job.Emit({.Key = recipe.Key(), .Kind = EntryKind::Model, .Payload = EncodeGltf(recipes.Build(recipe))});
    }
}

// Formulas begin with a dollar sign that WithValues still has to find, hence `KeepsDollars`.
const CompilerRegistration modelRecipeCompiler(
    {.Suffix = ModelsSuffix, .Compile = CompileModels, .Together = true, .Slow = true, .KeepsDollars = true});

}  // namespace

ModelRecipes ModelRecipes::FromSources(Job& job) {
    ModelRecipes recipes;
    for (const std::string& name : job.List("")) {
        if (name.ends_with(ModelsSuffix)) AddRecipes(recipes, job.Read(name), name);
        if (name.ends_with(".glb") || name.ends_with(".gltf"))
            recipes._readyMade[name.substr(0, name.rfind('.'))] = ModelData::FromGltf(job.Read(name));
    }
    return recipes;
}

ModelData ModelRecipes::Build(const Node& recipe) const {
    return ModelAssembly(_recipes, _readyMade).Build(recipe);
}

}  // namespace pipeline
