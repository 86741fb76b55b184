/*
 * Cuts limbs, heads and halves off a zombie's mesh by sorting its triangles into body regions
 * according to the bones they follow. ActivateModel puts the result of CutMesh on the zombie's
 * skin, and CutOut gives the opposite piece, the part alone in its present pose. Cut meshes are
 * kept in the session state together with the whole mesh they came from, so a zombie that loses
 * one limb after another is cut from the whole mesh each time.
 */
#include "zombies/body/RovivuModelData.h"

#include <algorithm>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/drawing/MeshRenderer.h"
#include "engine/session/Session.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/SkinnedMeshPart.h"

namespace QProject {

namespace {

// One bit for each region, so that sets can be joined and inverted; both legs are 32 + 64 = 96.
enum Region : int {
    kBelly = 1,
    kChest = 2,
    kHead = 4,
    kLeftArm = 8,
    kRightArm = 16,
    kLeftLeg = 32,
    kRightLeg = 64,
    kArmRegion = kLeftArm | kRightArm,
    kLegRegion = kLeftLeg | kRightLeg
};

/// What each ModelStatus lacks, in their order.
constexpr std::array kMissing = {
    0,
    int(kRightLeg),
    int(kLeftLeg),
    int(kLegRegion),
    int(kRightArm),
    kRightLeg | kRightArm,
    kLeftLeg | kRightArm,
    kLegRegion | kRightArm,
    kRightLeg | kLeftArm,
    kLeftLeg | kLeftArm,
    kLegRegion | kLeftArm,
    int(kLeftArm),
    kRightLeg | kArmRegion,
    kLeftLeg | kArmRegion,
    int(kHead),
    kRightLeg | kHead,
    kLeftLeg | kHead,
    kLegRegion | kHead,
    kRightArm | kHead,
    kRightLeg | kRightArm | kHead,
    kLeftLeg | kRightArm | kHead,
    kLeftArm | kHead,
    kRightLeg | kLeftArm | kHead,
    kLeftLeg | kLeftArm | kHead,
    kArmRegion | kHead,
    int(kArmRegion),
    kArmRegion | kHead | kChest,
    kLegRegion | kBelly,
    kLegRegion | kBelly | kArmRegion | kChest,
};
// A new ModelStatus without a row here stops the build. The order of the rows isn't checked and
// has to be kept by hand.
static_assert(kMissing.size() == std::size_t(ModelStatus::End));

struct RegionRoot {
    std::string_view bone;
    Region region;
};
/// Where the regions begin; all bones below belong to them.
constexpr RegionRoot kRoots[] = {
    {"Bip001 Head", kHead},       {"Bip001 L UpperArm", kLeftArm}, {"Bip001 R UpperArm", kRightArm},
    {"Bip001 L Thigh", kLeftLeg}, {"Bip001 R Thigh", kRightLeg},   {"Bip001 Spine2", kChest},
};

// Climbs from the bone towards the root and takes the first region root it meets, so the nearest
// one wins. A negative parent ends the climb, and bones under no listed root count as belly.
Region RegionOf(const std::vector<MeshBone>& bones, int bone) {
    for (; bone >= 0; bone = bones[std::size_t(bone)].parent) {
        const auto root = std::ranges::find(kRoots, bones[std::size_t(bone)].name, &RegionRoot::bone);
        if (root != std::end(kRoots)) return root->region;
    }
    return kBelly;
}

// Compares whole limbs, so LeftArmBelow gives the same region as LeftArmUpper. What is neither
// head nor limb gives the belly.
Region RegionOf(RovivuPart part) {
    const RovivuPart whole = WholeOf(part);
    if (whole == RovivuPart::Head) return kHead;
    if (whole == WholeOf(RovivuPart::LeftArmUpper)) return kLeftArm;
    if (whole == WholeOf(RovivuPart::RightArmUpper)) return kRightArm;
    if (whole == WholeOf(RovivuPart::LeftLegUpper)) return kLeftLeg;
    if (whole == WholeOf(RovivuPart::RightLegUpper)) return kRightLeg;
    return kBelly;
}

/// The shape with the triangles of some regions alone. A corner goes with the bone that it follows most, a
/// triangle belongs to a region with all its corners.
MeshShape Keep(const MeshShape& shape, const std::vector<MeshBone>& bones, int regions) {
    // Place 0 stands for a corner without a bone and goes with the belly; bone i is found at place
    // i + 1.
    std::vector<bool> isKept = {(kBelly & regions) != 0};  // counted from 1, as the corners do
    for (int i = 0; i < int(bones.size()); ++i) isKept.push_back((RegionOf(bones, i) & regions) != 0);
    const auto keeps = [&](std::uint32_t corner) {
        const MeshVertex& vertex = shape.vertices[corner];
        // Of equal weights the first one counts.
        const auto strongest = std::ranges::max_element(vertex.weights) - std::begin(vertex.weights);
        const std::size_t bone = vertex.bones[strongest];
        // A corner whose bone number lies beyond the list is dropped, and its triangles with it.
        return bone < isKept.size() && isKept[bone];
    };

    constexpr std::uint32_t kUnused = ~0u;
    // Maps each old corner to its new place, so corners shared by several triangles are copied
    // once and stay shared.
    std::vector<std::uint32_t> places(shape.vertices.size(), kUnused);
    MeshShape kept;
    for (const MeshPart& part : shape.parts) {
        const int first = int(kept.indices.size());
        for (int i = part.firstIndex; i + 2 < part.firstIndex + part.indexCount; i += 3) {
            const std::uint32_t* const corners = &shape.indices[std::size_t(i)];
            // A triangle with corners on both arm and chest is missing from the body without the
            // arm and from the arm alone as well.
            if (!std::all_of(corners, corners + 3, keeps)) continue;
            for (const std::uint32_t corner : {corners[0], corners[1], corners[2]}) {
                if (places[corner] == kUnused) {
                    places[corner] = std::uint32_t(kept.vertices.size());
                    kept.vertices.push_back(shape.vertices[corner]);
                }
                kept.indices.push_back(places[corner]);
            }
        }
        // Added even when nothing of it is left, so the number and order of the parts stay those
        // of the source shape.
        kept.parts.push_back({first, int(kept.indices.size()) - first});
    }
    kept.findBounds();
    return kept;
}

/// The meshes that were cut in this run.
struct CutMeshes {
    // The mesh is held by pointer so that its address stays the same when the list grows; the
    // handles given out refer to it.
    struct Cut {
        Handle<Mesh> whole;
        ModelStatus status;
        std::unique_ptr<Mesh> mesh;
    };
    std::vector<Cut> all;
};

}  // namespace

Handle<Mesh> RovivuModelData::CutMesh(const Handle<Mesh>& mesh, ModelStatus status) {
    if (!mesh) return mesh;
    std::vector<CutMeshes::Cut>& cuts = sessionState<CutMeshes>().all;
    const auto from =
        std::ranges::find_if(cuts, [&](const auto& cut) { return cut.mesh.get() == mesh.get(); });
    // A mesh that was cut before is traced back to its whole one. A zombie without a leg that now
    // loses its head is thus cut anew for both, and Full can bring everything back.
    const Handle<Mesh> whole = from == cuts.end() ? mesh : from->whole;
    if (status == ModelStatus::Full || !whole) return whole;
    const auto known = std::ranges::find_if(
        cuts, [&](const auto& cut) { return cut.whole == whole && cut.status == status; });
    if (known != cuts.end()) return *known->mesh;
    // Built when it is first drawn.
    const auto build = [whole, status] {
        // The table names what is missing, so its inverse is what stays: for a lost head, all bits
        // but 4. This runs later than CutMesh, hence the copies of whole and status.
        return Keep(whole->shape(), whole->bones(), ~kMissing[std::size_t(status)]);
    };
    cuts.push_back({whole, status, std::make_unique<Mesh>(build, whole->bones())});
    return *cuts.back().mesh;
}

MeshShape RovivuModelData::CutOut(const SkinnedRenderer& skin, RovivuPart part) {
    // Uses the posed shape, not the mesh at rest, so the piece fits the place where the limb is
    // now. Without a mesh the shape is empty.
    return skin.mesh ? Keep(skin.posed(), skin.mesh->bones(), RegionOf(part)) : MeshShape();
}

void RovivuModelData::ActivateModel(ModelStatus status, const Handle<RovivuBase>& zombie) {
    const Handle<SkinnedRenderer> skin = zombie ? zombie->mainMesh : nullptr;
    if (!zombie || (status != ModelStatus::Full && zombie->skinnedMesh.empty())) return;
    // With no main skin there is nothing to cut, and the zombie is prepared with an empty list of
    // meshes.
    if (!skin) return zombie->PrepairMesh({});
    // The skin may already carry a cut mesh; CutMesh finds the whole one for it.
    skin->mesh = CutMesh(skin->mesh, status);
    SceneObject& body = skin->object();
    body.setLocalPosition({});
    if (const auto part = body.component<SkinnedMeshPart>()) part->MapMeshToParentBones(zombie->object());
    body.setActive(true);
    zombie->PrepairMesh({body});
    zombie->RandomTexture();
}

}  // namespace QProject
