#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
class Mesh;
class MeshRenderer;
struct MeshShape;
}  // namespace engine

namespace QProject {

/// A point that a branch runs through.
struct IvyNode {
    Vector3 position, normal;

    Vector3 getPosition() const { return position; }
    Vector3 getNormal() const { return normal; }
};

/// One tube of a vine. It is built once; to grow or to draw back it only tells its material how much of it is
/// seen.
class Branch : public Component {
public:
    static constexpr float MIN = -1, MAX = 0.5f;  ///< amounts: hidden, and fully grown

    int meshFaces = 8;          ///< corners around it
    bool startAnimate = false;  ///< it grows or draws back
    bool MoveBackward = false;

    /// The nodes are in its object's own space. `speed`: amount in a second.
    void Init(const List<IvyNode>& nodes, float radius, const Handle<Material>& original, const Curve& curve,
              float speed);
    void UpdateVine(const List<IvyNode>& nodes);  ///< the tube runs through these from now on

    void BeginMove(float speed);
    void Retract();  ///< from where it is
    void Hide();     ///< draws back fast, from its full length

    float currentAmount() const { return _currentAmount; }
    void SetCurrentAmount(float amount);
    float PercentageMove() const { return inverseLerp(MIN, MAX, _currentAmount); }
    static float remap(float input, float oldLow, float oldHigh, float newLow, float newHigh) {
        return mix(newLow, newHigh, inverseLerp(oldLow, oldHigh, input));
    }

    void started() override;
    void frame() override;
    void destroyed() override;

private:
    MeshShape createMesh() const;
    void Show(float amount);

    List<IvyNode> branchNodes;
    float branchRadius = 0.02f;
    Handle<Mesh> mesh;          // its own
    Handle<Material> material;  // its own
    Handle<MeshRenderer> meshRenderer;

    float _currentAmount = 0;
    float growthSpeed = 0.5f, SpeedMul = 1;
    Curve speedCurve;     ///< by which what is seen runs ahead or lags, over the growth
    float countTime = 0;  ///< how far the present move has come
    float toSetProp = 0;  ///< the amount that is seen while it grows
};

}  // namespace QProject
