/*
 * Builds a tube mesh around a line of nodes and animates how much of it the material shows. Init()
 * must come before started(), which hands the mesh to a renderer. BeginMove(), Retract() and
 * Hide() only set the state of a move, and frame() carries it out. Two amounts run side by side:
 * _currentAmount moves evenly and decides when a move ends, while toSetProp follows the speed
 * curve and is what is seen during growth. A fully grown branch is passed to MeshManager.
 */
#include "battle/effects/vines/Branch.h"

#include <cmath>

#include "battle/effects/vines/MeshManager.h"
#include "core/TimeScaleManager.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"

namespace QProject {

// --- The tube ---------------------------------------------------------------------------------------------

void Branch::Init(const List<IvyNode>& nodes, float radius, const Handle<Material>& original,
                  const Curve& curve, float speed) {
    branchRadius = radius;
    growthSpeed = speed;
    speedCurve = curve;
    countTime = toSetProp = 0;
    // The amount is set on the material, so each branch needs a copy to grow by itself.
    material = copyOf(original);
    if (material) material->set("_NoiseOffset", drawing().random().unit());
    Show(MAX);
    // The mesh must exist before UpdateVine(), which writes the shape into it.
    mesh = static_cast<Mesh*>(&assets().keep(std::make_unique<Mesh>(), "Branch"));
    UpdateVine(nodes);
}

void Branch::UpdateVine(const List<IvyNode>& nodes) {
    branchNodes = nodes;
    mesh->setShape(createMesh());
}

MeshShape Branch::createMesh() const {
    const int count = branchNodes.size();
    const auto corner = [&](int node, int face) {
        // The remainder closes the ring: with 8 faces, corner(2, 8) is 16, the same vertex as
        // corner(2, 0).
        return std::uint32_t(node * meshFaces + face % meshFaces);
    };
    MeshShape shape;
    for (int i = 0; i < count; ++i) {
        const IvyNode& node = branchNodes[i];
        // The direction runs between the two neighbours, which smooths the bends; at either end
        // the node itself stands in for the missing one. A single node gives zero, hence the
        // fallback below.
        Vector3 axis =
            branchNodes[std::max(i - 1, 0)].position - branchNodes[std::min(i + 1, count - 1)].position;
        if (axis == Vector3::zero()) axis = Vector3::forward();
        const Quaternion ring = Quaternion::lookRotation(axis.normalized(), node.normal.normalized());
        for (int j = 0; j < meshFaces; ++j) {
            const float turn = 2 * kPi * float(j) / float(meshFaces);
            MeshVertex& vertex = shape.vertices.emplace_back();
            vertex.normal = ring * Vector3{std::cos(turn), std::sin(turn), 0};
            vertex.position = node.position + vertex.normal * branchRadius;
            // Runs around the tube in steps of 1 / meshFaces, and along it from 0 at the first
            // node to 1 at the last, by node count and not by length.
            vertex.picture = {float(j) / float(meshFaces), inverseLerp(0, float(count - 1), float(i))};
            // The last ring has no next one to join. Five nodes with 8 faces make 40 vertices and
            // 4 * 8 * 6 = 192 indices.
            if (i == count - 1) continue;
            shape.indices.insert(shape.indices.end(), {corner(i, j + 1), corner(i, j), corner(i + 1, j + 1),
                                                       corner(i + 1, j + 1), corner(i, j), corner(i + 1, j)});
        }
    }
    shape.parts = {{0, int(shape.indices.size())}};
    shape.findBounds();
    return shape;
}

void Branch::started() {
    // Stands in when Init() has left no material, as the lines below need one.
    if (!material) {
        auto plain = std::make_unique<Material>(drawing().shaders().find("Specular"));
        material = static_cast<Material*>(&assets().keep(std::move(plain), "Specular"));
    }
    meshRenderer = object().add<MeshRenderer>();
    meshRenderer->mesh = mesh;
    meshRenderer->castsShadows = false;  // its shadow would be that of the whole tube
    meshRenderer->setMaterial(material);
    material->set("_Radius", branchRadius);
    Show(_currentAmount);
}

void Branch::destroyed() {
    assets().unload(mesh);
    assets().unload(material);
}

// --- Growth -----------------------------------------------------------------------------------------------

void Branch::Show(float amount) {
    if (material) material->set("_Amount", amount);
}

void Branch::SetCurrentAmount(float amount) {
    _currentAmount = amount;
    Show(amount);
}

void Branch::BeginMove(float speed) {
    startAnimate = true;
    MoveBackward = false;
    // Takes back the factor that an earlier Hide() may have left.
    SpeedMul = 1;
    growthSpeed = speed;
    countTime = 0;
    SetCurrentAmount(toSetProp = MIN);
}

void Branch::Retract() {
    // Amount and speed stay as they are, so a branch caught in mid-growth turns round on the spot.
    startAnimate = MoveBackward = true;
}

void Branch::Hide() {
    Retract();
    // The way is 1.5 long, so at a growth speed of 0.5 this takes 1.5 / (0.5 * 4) = 0.75 seconds
    // instead of 3.
    SpeedMul = 4;
    SetCurrentAmount(toSetProp = MAX);
}

void Branch::frame() {
    if (!startAnimate) return;
    const float change =
        TimeScaleManager::ScaleDeltaTime() * growthSpeed * SpeedMul * (MoveBackward ? -1 : 1);
    countTime += change;
    _currentAmount += change;
    // The curve is read at the share of the way covered: at a speed of 0.5, one second gives 0.5 /
    // 1.5, a third.
    toSetProp += change * speedCurve.evaluate(countTime / (MAX - MIN));
    Show(MoveBackward ? _currentAmount : toSetProp);
    if (MoveBackward ? _currentAmount > MIN : _currentAmount < MAX) return;
    startAnimate = false;
    countTime = 0;
    if (MoveBackward) return;
    // The curve may have brought toSetProp short of the full amount or past it, so the end is set
    // outright.
    Show(MAX);
    MeshManager::Instance()->addMesh(object(), mesh, material);
}

DESCRIBE(Branch, Component) {
    FIELDS(meshFaces);
}

}  // namespace QProject
