#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/pool/Pool.h"

namespace engine {
class Camera;
class Image;
}  // namespace engine

namespace QProject {

class PlayerController;
class RadaObjectController;
class RovivuBase;

/// Shows from where zombies come that the player doesn't see.
class Rada : public Component {
public:
    Handle<Pool> radaPool;
    std::string itemPrefab;  ///< template of a marker

    /// Nothing happens outside of a battle.
    static void CreateRada(const Handle<SceneObject>& rovivu);
    static void ReActiveRada();  ///< the player is back: so are the markers of those who live

    Handle<RadaObjectController> CreateRadaEffect(const Handle<RovivuBase>& zombie);
    List<Handle<RadaObjectController>> zombiesRada() const;  ///< the markers that follow a zombie

    void started() override;
};

/// Turns around the middle of the screen towards one zombie, and reddens as that comes nearer. Hidden while
/// the zombie is on the screen, or the player dead. It leaves with its zombie.
class RadaObjectController : public Component, public PoolMember {
public:
    Handle<Image> image;
    float minDistance = 2.5f;  ///< at which it is at its reddest

    void Init(const Handle<RovivuBase>& zombie);

    void setPool(Handle<Pool> newPool) override { pool = newPool; }
    void frame() override;

private:
    bool IsShown(const PlayerController& player);
    bool HasCome(const Camera& camera);
    bool IsOnScreen(const Camera& camera) const;

    Handle<Pool> pool;
    Handle<RovivuBase> rovivu;
    bool seePlayer = false;  ///< nothing was between them, at least once
    double timeCheckPlayer = 0;
};

}  // namespace QProject
