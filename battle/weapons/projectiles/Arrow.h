#pragma once

#include "battle/weapons/projectiles/ArrowPath.h"
#include "battle/weapons/projectiles/Payload.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class BoxCollider;
class Material;
class TrailRenderer;
}  // namespace engine

namespace QProject {

class GunController;
class RovivuBase;

/// An arrow of a crossbow in its flight. It is only seen: its shot has hit at once.
class Arrow : public Component {
public:
    static constexpr int kMainLine = -1;  ///< in place of one of the four lines around it

    // Authored.
    float lifeTime = 1;  ///< seconds
    Handle<TrailRenderer> trail;
    Handle<SceneObject> arrowMesh;
    float DelayEffMystic = 1;  ///< seconds

    Payload payload;
    Handle<Material> mythMaterial;  ///< of mystic arrows
    bool hasMysticEff = false;
    int kills = 0;                 ///< zombies that its shot has hit
    Handle<RovivuBase> hitRovivu;  ///< the last of them
    Vector3 fromPoint;
    ArrowPath path;

    void Init(const Payload& shot, int indexOrbit, bool hasMystic, const Handle<Material>& mythMat);
    void AddKill() { ++kills; }
    void CreateMysticEff();    ///< on the zombie that it has hit
    void StartEffDisappear();  ///< the same, after the delay
    static bool IsArrowEventMission();

    /// Leaves an arrow in what a shot has hit, of the same size on any parent.
    static void CreateArrowInEnv(const Handle<GunController>& gun, const Vector3& hitPoint,
                                 const Handle<SceneObject>& parent, bool showEffect, const Vector3& scale,
                                 const Handle<RovivuBase>& zombie, const Handle<Material>& mythMat);
    /// Takes back all arrows that stick below an object; without one, all there are.
    static void RemoveAllArrowInEnv(const Handle<SceneObject>& root);

    void frame() override;
    void contactBegan(const Contact& contact) override;

private:
    void Place(int indexOrbit);
    void StretchVolume(float step);
    void PopIn();
    Routine ShowMysticLater();

    Handle<BoxCollider> boxCollider;
};

}  // namespace QProject
