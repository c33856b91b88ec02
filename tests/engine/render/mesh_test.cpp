/*
 * Checks mesh data on its own and then what becomes of it on screen. The first tests look at
 * winding, normals, bounds and combined pieces, the next ones at when a mesh gives up its data and
 * reads it back from its source. The rest load small scenes, draw them, and compare pixels as well
 * as the draw calls and triangles that Graphics::Statistics reports, so they depend on drawing
 * before the statistics are read.
 */
#include "engine/render/mesh.h"

#include "engine/math/rotation.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/primitives.h"
#include "tests/support/content/render_test.h"

namespace engine {
namespace {

using Meshes = test::RenderTest;

/// Whether every triangle's corners go round clockwise, seen from where its normals point.
bool FrontsFollowNormals(const MeshData& mesh) {
    for (const auto& indices : mesh.SubMeshes) {
        for (std::size_t corner = 0; corner < indices.size(); corner += 3) {
            const auto at = [&](int offset) { return mesh.Vertices[indices[corner + offset]]; };
            const Vector3 front = Cross(at(1).Position - at(0).Position, at(2).Position - at(0).Position);
            // The cross product points to the side from which the corners go round clockwise. The
            // small tolerance lets triangles without area pass, whose product is zero. The first
            // corner's normal stands for the whole triangle.
            if (Dot(front, at(0).Normal) < -1e-6f) return false;
        }
    }
    return true;
}

TEST_F(Meshes, PrimitivesFaceOutwards) {
    for (const auto shape : EnumValues<Primitive>()) {
        const MeshData mesh = MakePrimitive(shape);
        EXPECT_TRUE(FrontsFollowNormals(mesh)) << EnumName(shape);
        // The shapes are centred on the origin, so an outward normal never points against its own
        // position. Flat shapes give exactly zero.
        for (const Vertex& vertex : mesh.Vertices) ASSERT_GE(Dot(vertex.Normal, vertex.Position), 0) << EnumName(shape);
        EXPECT_NEAR(mesh.CalculateBounds().Size.x, 1, 1e-5f) << EnumName(shape);
    }
}

TEST_F(Meshes, CombiningPlacesThePiecesAndKeepsMirroredOnesOutwards) {
    const auto cube = PrimitiveMesh(Primitive::Cube);
    // The mirrored cube is 2 wide around x 3 and so reaches from 2 to 4. The last value of the
    // second piece, 1, puts it into a submesh of its own; without it, as in the next call, the
    // pieces share one.
    const auto apart = Mesh::Combine({{cube, 0, Trs({3, 0, 0}, NoRotation, {-2, 1, 1})}, {cube, 0, Matrix4(), 1}});
    EXPECT_EQ(apart->SubMeshCount(), 2);
    EXPECT_EQ(Mesh::Combine({{cube}, {cube}})->SubMeshCount(), 1);
    EXPECT_EQ(apart->GetBounds(), Bounds::FromMinMax(Vector3(-0.5f), {4, 0.5f, 0.5f}));
    EXPECT_TRUE(FrontsFollowNormals(apart->Data()));
    // The last vertex belongs to the mirrored cube even though that piece was listed first.
    const Vertex& mirrored = apart->Data().Vertices.back();  // The pieces follow each other along x.
    EXPECT_GT(Dot(mirrored.Normal, mirrored.Position - Vector3(3, 0, 0)), 0);

    // Index 2 needs a third vertex, and there are just two.
    EXPECT_THROW(Mesh::Create({.Vertices = {{}, {}}, .SubMeshes = {{0, 1, 2}}}), ArgumentError);
}

TEST_F(Meshes, DataThatCanBeReadAgainIsGivenUpWhenNoSceneUsesIt) {
    const MeshData cube = MakePrimitive(Primitive::Cube);
    const auto mesh = Mesh::Create(cube);
    int readings = 0;
    // The source counts how often it is asked and hands out a copy of the cube, so the count shows
    // how often the data had to be fetched again.
    mesh->SetSource([&] { return ++readings, cube; });
    for (const int scenes : {1, 3, 1}) {
        for (int scene = 0; scene < scenes; ++scene) Scenes::Activate("Next", LoadMode::Single, {});
        EXPECT_EQ(mesh->Data().Vertices.size(), cube.Vertices.size());
        EXPECT_EQ(mesh->SubMeshCount(), 1);
    }
    // There are three rounds of scene changes but one reading: in the other two rounds the data
    // was still in place when it was asked for.
    EXPECT_EQ(readings, 1);
}

TEST_F(Meshes, DataThatNobodyReadsIsGivenUpSoon) {
    constexpr int framesToGiveUp = 250;
    const MeshData cube = MakePrimitive(Primitive::Cube);
    const auto mesh = Mesh::Create(cube);
    int readings = 0;
    mesh->SetSource([&] { return ++readings, cube; });
    for (int time = 0; time < 2; ++time) {
        RunFrames(framesToGiveUp);
        EXPECT_EQ(mesh->Data().Vertices.size(), cube.Vertices.size());
    }
    EXPECT_EQ(readings, 1) << "what has been read may be read again";
}

TEST_F(Meshes, AChangedMeshIsDrawnAnewBeyondSixteenBitIndices) {
    LoadObjects("[{Camera: {Behind: Color}}, {name: Shape, materials: unlit, position: [0, 0, 3]}]");
    const auto mesh = Mesh::Create(MakePrimitive(Primitive::Plane));
    Named<MeshRenderer>("Shape")->SetSharedMesh(mesh);
    Draw();

    // The quad's indices start at 70,000, beyond the 65,535 that sixteen bits can hold. Cut down
    // to sixteen bits, 70,000 would become 4,464 and point at blank vertices, so the middle would
    // stay dark. The draw before this makes sure that a mesh already in use is replaced.
    MeshData data{.Vertices = std::vector<Vertex>(70'000)};
    data.Append(MakePrimitive(Primitive::Quad), 0, Matrix4());
    mesh->SetData(data);
    Draw();
    EXPECT_THAT(MiddlePixel(), test::IsColor(Colors::White));
}

TEST_F(Meshes, CopiesShareADrawCallUnlessTheyDiffer) {
    LoadObjects(R"(
- {tag: MainCamera, Camera: {Behind: Color}, position: [10, 0, -40]}
- {repeat: 20, name: 'Cube${number}', mesh: cube, materials: unlit, position: [$index, 0, 0]}
- {name: Red, mesh: cube, materials: unlit, position: [5, 3, 0]}
- {name: Mirrored, mesh: quad, materials: unlit, position: [5, 6, 0], scale: [-1, 1, 1]}
- {name: Plain, mesh: quad, materials: unlit, position: [8, 6, 0]}
)");
    for (const auto& renderer : Renderer::All()) {
        if (renderer->GetObject()->Name() == "Red")
            renderer->Overrides().SetColor(Properties::Tint, Color::FromRgb(0xFF0000));
    }
    Draw();
    // Two calls for the twenty cubes and one each for the red cube, the mirrored quad and the
    // plain quad. The override sets the red one apart, and mirroring the other, whose winding is
    // reversed.
    EXPECT_EQ(Graphics::Statistics().DrawCalls, 5) << "twenty copies take two";
    for (const Vector3& place : {Vector3(0, 0, -0.5f), Vector3(19, 0, -0.5f), Vector3(5, 6, 0), Vector3(8, 6, 0)})
        EXPECT_THAT(PixelOver(place), test::IsColor(Colors::White));
    EXPECT_THAT(PixelOver({5, 3, -0.5f}), test::IsColor(Color::FromRgb(0xFF0000)));
}

TEST_F(Meshes, BlendedCopiesShareADrawCallUnlessSomethingShowsBetweenThem) {
    LoadObjects(R"(
- {tag: MainCamera, Camera: {Behind: Color}, position: [0, 0, -10]}
- {mesh: quad, materials: blended, position: [0, 0, 2]}
- {name: Between, mesh: quad, materials: additive, position: [3, 0, 1]}
- {mesh: quad, materials: blended}
)");
    Draw();
    // The additive quad lies between the two blended ones in depth but three units to the side, so
    // drawing the pair together changes no pixel.
    EXPECT_EQ(Graphics::Statistics().DrawCalls, 2);

    // Now it covers x from 0 to 1 and overlaps the others, which reach from -0.5 to 0.5. Back to
    // front order then needs three separate calls.
    Named<MeshRenderer>("Between")->GetTransform()->SetPosition({0.5f, 0, 1});
    Draw();
    EXPECT_EQ(Graphics::Statistics().DrawCalls, 3);
}

TEST_F(Meshes, AStaticBatchDrawsTheSameInFewerCalls) {
    LoadObjects(R"(
- {tag: MainCamera, Camera: {Behind: Color}, position: [12, 0, -40]}
- name: Row
  position: [1, 2, 3]
  StaticBatch: {}
  children:
    - {repeat: 20, mesh: cube, materials: unlit, position: [$index, 0, 0]}
    - {position: [70, 0, 0], children: {repeat: 20, mesh: cube, materials: unlit, position: [$index, 0, 0]}}
    - {mesh: cube, materials: gallery/lamp, position: [5, 3, 0]}
    - {mesh: cube, materials: blended, position: [5, 6, 0]}
)");
    Draw();
    // One call each for the unlit cubes, the lamp and the blended cube. The second twenty cubes,
    // 70 units to the side, are out of view and add neither calls nor triangles.
    EXPECT_EQ(Graphics::Statistics().DrawCalls, 3);
    EXPECT_THAT(PixelOver({20, 2, 2.5f}), test::IsColor(Colors::White));
    EXPECT_THAT(PixelOver({6, 5, 2.5f}), test::IsColor(Color::FromRgb(0xFF3040)));

    // Twenty cubes without their backs and tops, the lamp's three sides in view, and the blended cube, which is whole.
    EXPECT_EQ(Graphics::Statistics().Triangles, 20 * 8 + 6 + 12);

    Camera::Main()->GetTransform()->SetPositionAndRotation({12, 2, 42}, Euler(0, 180, 0));
    Draw();
    EXPECT_THAT(PixelOver({20, 2, 3.5f}), test::IsColor(Colors::White)) << "the other side shows from there";
}

TEST_F(Meshes, AFadedMeshShowsWhatIsBehindItButNotWhatIsInside) {
    LoadObjects(R"(
- {tag: MainCamera, Camera: {Behind: Color}, position: [0, 0, -9]}
- {name: Wall, mesh: quad, materials: {shader: unlit, _Color: "#FF0000"}, position: [0, 0, 5], scale: 20}
- {name: Core, mesh: cube, materials: {shader: unlit, _Color: "#00FF00"}}
- {name: Shell, mesh: cube, materials: unlit, scale: 3}
)");
    for (const char* const name : {"Core", "Shell"}) Named<MeshRenderer>(name)->Opacity = 0.4f;
    Draw();
    // White at 0.4 over the red wall gives (1, 0.4, 0.4), and 0.4 * 255 is 102, or 0x66. Had the
    // green core been blended in first, green would come to 0.4 + 0.6 * 0.4 = 0.64.
    EXPECT_THAT(PixelOver({0, 0, -1.5f}), test::IsColor(Color::FromRgb(0xFF6666)));
}

TEST_F(Meshes, AFarCameraGetsACoarserMesh) {
    const auto sphere = PrimitiveMesh(Primitive::Sphere);
    const auto coarse = Mesh::Coarsen(sphere, 0.2f);
    const auto trianglesOf = [](const Mesh& mesh) { return static_cast<int>(mesh.Data().SubMeshes.at(0).size() / 3); };
    EXPECT_GT(trianglesOf(*coarse), 20);
    EXPECT_LT(trianglesOf(*coarse), trianglesOf(*sphere) / 2);
    EXPECT_NEAR(coarse->Data().CalculateBounds().Size.x, 1, 0.2f);

    LoadObjects("[{tag: MainCamera, Camera: {}, position: [0, 0, -9]}, {name: Ball, mesh: sphere, materials: unlit}]");
    const auto ball = Scenes::FindByName("Ball")->Find<MeshRenderer>();
    const auto trianglesDrawn = [&](float distance) {
        Camera::Main()->GetTransform()->SetPosition({0, 0, -distance});
        Draw();
        return Graphics::Statistics().Triangles;
    };
    // Measured before a far mesh is added, so this is the count with the full sphere. The later
    // checks work with differences from it, whatever else the camera draws.
    const int fromAfar = trianglesDrawn(11);
    ball->AddFarMesh(coarse, 10);
    EXPECT_EQ(trianglesDrawn(9), fromAfar);
    EXPECT_EQ(trianglesDrawn(11), fromAfar - trianglesOf(*sphere) + trianglesOf(*coarse));
    // Setting the shared mesh drops the far meshes, even when it is the same sphere again.
    ball->SetSharedMesh(sphere);
    EXPECT_EQ(trianglesDrawn(11), fromAfar) << "the simpler form of another mesh is gone";
}

}  // namespace
}  // namespace engine
