#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "zombies/RovivuTypes.h"

namespace engine {
class Body;
class Collider;
class Joint;
class SceneObject;
}  // namespace engine

namespace QProject {

class RovivuBase;
struct RagdollEffect;

/// The bodies and joints on a zombie's skeleton while it falls. Templates have none: they are made from the
/// bones when a body is thrown, and taken away again.
class RovivuRagdoll {
public:
    /// How a bone hangs in the one above it.
    struct Socket {
        Vector3 twistAxis = {}, swingAxis = {};        ///< in the world, as it begins to fall
        float lowTwist = 0, highTwist = 0, swing = 0;  ///< degrees
        float thickness = 0;                           ///< of its capsule, as a part of the length; 0: none
        float density = 1;
        bool isKnee = false;
    };

    RovivuRagdoll(const RovivuBase& zombie, RagdollBoneType boneType);

    void CreateRagdoll();
    void Cleanup();

    void ApplyRagdollEffect(const RagdollEffect& effect);  ///< the joints carry it on to the limbs
    void RemoveForce();
    void FreezeRagdoll();  ///< keeps its pose and place
    void EnableRagdoll() { SetColliders(true); }
    void DisableRagdoll() { SetColliders(false); }  ///< it touches nothing
    void BalanceGraviy(float gr);  ///< for this physics step: it falls with that part of its weight

private:
    struct Bone {
        Handle<SceneObject> anchor;
        Socket socket;
        int parent = -1;  ///< place in the list; -1 for the root
        int children = 0;
        int heir = -1;  ///< the child, when there is only one
        Handle<Body> body;
        Handle<Joint> joint;
        Handle<Collider> collider;
    };

    void FindBones(const RovivuBase& zombie, RagdollBoneType boneType);
    void AddCapsule(Bone& bone);
    void AddPelvis();
    void AddChest();
    void AddHead();
    void AddJoint(Bone& bone);
    void SetCollider(Bone& bone, const Handle<Collider>& collider);
    void SetColliders(bool isOn);

    std::vector<Bone> bones;                        ///< parents before their children, the root first
    int chest = -1, head = -1, hips[2] = {-1, -1};  ///< places in the list; -1: it has none
    Handle<SceneObject> shoulders[2];
    bool isFlyingHead = false;
};

}  // namespace QProject
