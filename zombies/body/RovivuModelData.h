#pragma once

#include <array>

#include "core/Game.h"
#include "core/definitions/RovivuModel.h"
#include "zombies/RovivuTypes.h"
#include "zombies/body/RovivuPart.h"

namespace engine {
class Mesh;
class SkinnedRenderer;
struct MeshShape;
}  // namespace engine

namespace QProject {

class RovivuBase;

/// The bodies of the older zombies, whole and with parts missing. The second generation hides its lost limbs
/// itself.
class RovivuModelData {
public:
    /// The kinds that vanish at once when they despawn; the others dissolve.
    static constexpr std::array UNDISSOVLE_ROVIVU = {RovivuModel::Boomer, RovivuModel::Scientist,
                                                     RovivuModel::Toad, RovivuModel::HazmatBurn,
                                                     RovivuModel::Beetle};

    /// Shows the zombie's body. One that wasn't shown whole before is left alone.
    static void ActivateModel(ModelStatus status, const Handle<RovivuBase>& zombie);

    /// The mesh without the triangles of the missing parts, which are known by the bones that they follow.
    /// Each is cut once; of a cut mesh the other parts come back.
    static Handle<Mesh> CutMesh(const Handle<Mesh>& mesh, ModelStatus status);

    /// The limb or head that the part belongs to, as it stands now in the skin's own space.
    static MeshShape CutOut(const SkinnedRenderer& skin, RovivuPart part);
};

}  // namespace QProject
