/*
 * Follows models from glTF bytes to objects on screen and back. One path reads a handwritten file
 * and checks that the change of axes neither mirrors it nor turns it inside out; the other encodes
 * a small cart, loads it as content and compares objects, materials and pixels with what was put
 * in. The last test feeds cut and altered bytes to the reader and accepts a usable model or a
 * FormatError, nothing else.
 */
#include <cctype>

#include "engine/content/pack.h"
#include "engine/math/rotation.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/primitives.h"
#include "pipeline/drawing/gltf_writer.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

using test::IsColor;

/// Written by hand, in glTF's own space: the triangle (0, 0, 0), (1, 0, 0), (0, 1, 0), which faces +z, on a node two
/// units to the model's left, and a node that is turned to face that way.
constexpr const char* FlagGltf = R"({
  "asset": {"version": "2.0"}, "scenes": [{"nodes": [0, 1]}],
  "nodes": [{"name": "Flag", "mesh": 0, "translation": [2, 0, 0]},
            {"name": "Turned", "matrix": [0, 0, -1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 5, 1]}],
  "meshes": [{"primitives": [{"attributes": {"POSITION": 0}, "material": 0}]}],
  "materials": [{"name": "Cloth", "extensions": {"KHR_materials_unlit": {}},
                 "pbrMetallicRoughness": {"baseColorFactor": [1, 0.214, 0, 1]}}],
  "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3"}],
  "bufferViews": [{"buffer": 0, "byteLength": 36}],
  "buffers": [{"byteLength": 36,
               "uri": "data:application/octet-stream;base64,AAAAAAAAAAAAAAAAAACAPwAAAAAAAAAAAAAAAAAAgD8AAAAA"}]
})";

class Models : public test::RenderTest {
protected:
    // The two surfaces take different ways on loading: Body carries its own shader, image and
    // property, while chrome is a bare name that has to be found in the content. The single tinted
    // vertex shows whether vertex colours survive the round trip.
    static Bytes CartFile() {
        ModelData cart;
        cart.Images = {Content::ReadEntries("gallery/checks", EntryKind::Texture).at(0).Payload};
        cart.Surfaces = {{.Name = "Body", .Shader = "unlit", .Image = 0, .Properties = {{"_Shine", Vector4(0.25f)}}},
                         {.Name = "chrome"}};
        MeshData wheel = MakePrimitive(Primitive::Cube);
        wheel.Vertices[0].Tint = {10, 128, 250};
        cart.Shapes = {{"Panel", MakePrimitive(Primitive::Quad), {0}}, {"Wheel", wheel, {1}}};
        cart.Parts = {{.Name = "Body", .Shape = 0},
                      {.Name = "Wheel", .Parent = 0, .Shape = 1, .Position = {2, 0, 1}, .Rotation = Euler(0, 90, 0)}};
        return pipeline::EncodeGltf(cart);
    }
};

TEST_F(Models, AForeignFileIsNeitherMirroredNorInsideOut) {
    AddContent({{"flag.gltf", FlagGltf}});
    LoadObjects(R"(
- {tag: MainCamera, Camera: {Behind: Color}, position: [0, 0, 12], rotation: [0, 180, 0]}
- {model: flag}
)");
    EXPECT_EQ(Named<Transform>("Flag")->Position(), Vector3(-2, 0, 0));
    // The matrix is stored column by column. Its third column, (1, 0, 0), sends the node's +z to
    // the file's +x, which is our -x, or left.
    EXPECT_LT(Angle(Named<Transform>("Turned")->Forward(), Vectors::Left), 0.1f);
    Draw();
    // The point lies 0.25 inside the triangle's two short sides, and shows only if the front still
    // faces the camera at +z. glTF colour factors are linear: 0.214 is 0.5 on screen.
    EXPECT_THAT(PixelOver({-2.25f, 0.25f, 0}), IsColor({1, 0.5f, 0}));
}

TEST_F(Models, AWrittenModelBecomesObjectsThatContentCanChange) {
    const Bytes file = CartFile();
    AddContent({{"cart.glb", std::string(file.begin(), file.end())}});
    LoadObjects(R"(
- {tag: MainCamera, Camera: {Behind: Color}, position: [0, 0, -3]}
- {name: Cart, model: cart, layer: 4, set: {Wheel: {tag: Spins}}}
)");
    const auto wheel = Named<MeshRenderer>("Cart/Body/Wheel");
    EXPECT_EQ(wheel->GetObject()->Tag(), "Spins");
    EXPECT_EQ(wheel->GetObject()->Layer(), 4);
    EXPECT_LT(Angle(wheel->GetTransform()->Forward(), Vectors::Right), 0.1f);
    EXPECT_EQ(wheel->SharedMaterial(), Content::Load<Material>("chrome"));
    // The tolerance of 0 demands the very bytes that were written.
    EXPECT_THAT(wheel->SharedMesh()->Data().Vertices[0].Tint, IsColor(Color::FromBytes(10, 128, 250), 0));

    const auto body = Named<MeshRenderer>("Cart/Body")->SharedMaterial();
    EXPECT_EQ(body->Name(), "Body");
    EXPECT_EQ(body->GetFloat("_Shine"), 0.25f);
    // The wheel is centred at x 2, and a unit cube turned by a quarter reaches 0.5 further.
    EXPECT_NEAR(Content::Load<Mesh>("cart")->GetBounds().Max().x, 2.5f, 1e-4f);

    Draw();
    // Red above blue on the left half shows that the image arrives upright; upside down, the two
    // would change places.
    EXPECT_THAT(PixelOver({-0.25f, 0.25f, 0}), IsColor(Colors::Red, 8));
    EXPECT_THAT(PixelOver({-0.25f, -0.25f, 0}), IsColor(Colors::Blue, 8));
}

TEST_F(Models, ADamagedFileIsAnErrorAndNeverACrash) {
    const Bytes file = CartFile();
    // Every cut length tried is shorter than the file, so none of them may pass as a whole one.
    for (std::size_t size = 0; size < file.size(); size += 7) {
        EXPECT_THROW(ModelData::FromGltf(std::span(file).first(size)), FormatError);
    }

    // Changing a digit keeps the JSON whole, and so reaches the indices, counts and offsets in it.
    int refused = 0;
    // The marker has to occur in the file, since the loop runs up to where it is found. Before it,
    // the first 20 bytes, which in a GLB are the file and chunk headers, are all changed; after
    // them only digits are.
    const auto changeDigits = [&](const Bytes& whole, std::string_view jsonEndsWith) {
        const auto jsonEnd = std::string(whole.begin(), whole.end()).find(jsonEndsWith);
        for (std::size_t index = 0; index < jsonEnd; ++index) {
            if (index >= 20 && !std::isdigit(whole[index])) continue;
            for (const char digit : {'0', '1', '9'}) {
                Bytes changed = whole;
                changed[index] = digit;
                try {
                    const ModelData model = ModelData::FromGltf(changed);
                    // Some changes still give a model that can be read. Building the meshes from
                    // it puts its indices, bones and bind poses to use, and an exception other
                    // than FormatError fails the test.
                    Mesh::Create(model.Flattened());
                    for (const auto& part : model.Parts) {
                        if (part.Rig == ModelData::None) continue;
                        const auto& shape = model.Shapes[part.Shape];
                        SkinnedMesh::Create(shape.Geometry, {shape.Bones, model.Rigs[part.Rig].BindPoses});
                    }
                } catch (const FormatError&) {
                    ++refused;
                }
            }
        }
    };
    changeDigits(file, "BIN");
    changeDigits(Content::ReadEntries("drawing/flag", EntryKind::Model).at(0).Payload, "base64");
    // Guards against a loop that passes because its changes never reach anything that is checked.
    EXPECT_GT(refused, 100);

    // A reader that calls itself for each bracket without a limit would run out of stack here.
    const std::string nested =
        R"({"asset": {"version": "2.0"}, "extras": )" + std::string(100'000, '[') + std::string(100'000, ']') + "}";
    EXPECT_THROW(AddContent({{"nested.gltf", nested}}), ContentError);
}

}  // namespace
}  // namespace engine
