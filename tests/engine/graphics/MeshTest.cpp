#include "tests/support/EngineTest.h"

#include "engine/graphics/meshes/MeshBuilder.h"
#include "engine/graphics/meshes/Meshes.h"
#include "engine/graphics/meshes/VoxelGrid.h"
#include "engine/runtime/DataFile.h"

#include <glm/gtc/matrix_transform.hpp>

class MeshTest : public EngineTest {};

TEST_F(MeshTest, ShapesAreClosedFillTheirSizeAndFaceOutward) {
    for (const char* name :
         {"box", "roundedBox", "sphere", "dome", "capsule", "cylinder", "tube", "cone", "pyramid", "hexagon",
          "gem", "wedge", "blade", "torus", "plane", "disc", "ring", "quad"}) {
        SCOPED_TRACE(name);
        const Vec3 size{2, 3, 4};
        Vec3 scale;
        MeshPointer mesh = Meshes::Find(name, size, scale);
        Bounds bounds = mesh->LocalBounds();
        bool isFlat = bounds.extent.y == 0 || bounds.extent.z == 0;
        EXPECT_NEAR(bounds.extent.x * scale.x, 1, 0.01);
        Vec3 area{0};   // of a closed body the areas of all sides cancel out
        for (size_t i = 0; i < mesh->Indices().size(); i += 3) {
            const Mesh::Vertex* corner[3];
            for (size_t k = 0; k < 3; ++k) corner[k] = &mesh->Vertices()[mesh->Indices()[i + k]];
            Vec3 front =
                Cross(corner[2]->position - corner[0]->position, corner[1]->position - corner[0]->position);
            area += front;
            for (const Mesh::Vertex* vertex : corner)
                EXPECT_GT(Dot(front, vertex->normal), 0) << "triangle " << i / 3;
        }
        EXPECT_TRUE(isFlat || Length(area) < 1e-3);
    }
}

TEST_F(MeshTest, VoxelsShowOnlyTheirOuterFaces) {
    VoxelGrid grid = VoxelGrid::Read(ParseData(R"({ "block": 0.5, "colors": { "r": "red", "w": "#FFFFFF" },
                                                    "layers": [["rrr", "rrr", "rrr"], ["rrr", "rwr", "rrr"], "same"] })",
                                               "cube"),
                                     "cube");
    EXPECT_EQ(grid.Count(), 27);
    MeshPointer cube = grid.Build();
    EXPECT_EQ(cube->Indices().size(), 6u * 9 * 6);
    EXPECT_EQ(cube->LocalBounds().center, Zero);
    EXPECT_EQ(cube->LocalBounds().extent, Vec3(0.75f));
    for (int i = 0; i < 3; ++i) grid.Remove(1, 1, i);
    EXPECT_EQ(grid.Build()->Indices().size(), (6u * 9 - 2 + 4 * 3) * 6) << "a shaft has walls";
}

TEST_F(MeshTest, AMirroredMeshKeepsItsFrontsOutside) {
    MeshBuilder builder;
    builder.Add(*Meshes::Find("box"), glm::scale(Mat4(1), Vec3(-2, 1, 1)));
    MeshPointer mesh = builder.Build();
    for (size_t i = 0; i < mesh->Indices().size(); i += 3) {
        const Mesh::Vertex& a = mesh->Vertices()[mesh->Indices()[i]];
        const Mesh::Vertex& b = mesh->Vertices()[mesh->Indices()[i + 1]];
        const Mesh::Vertex& c = mesh->Vertices()[mesh->Indices()[i + 2]];
        EXPECT_GT(Dot(Cross(c.position - a.position, b.position - a.position), a.position), 0);
        EXPECT_GT(Dot(a.normal, a.position), 0);
    }
}
