#pragma once

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/math/Vector3.h"
#include "engine/object/Handle.h"
#include "zombies/body/RovivuPart.h"

namespace engine {
class SceneObject;
}

namespace QProject {

class PlayerController;
class RovivuBase;

/// Whom the cards' effects reach, and what they all do to them. Lists are copies: their zombies may die.
class CardTargets {
public:
    using Rovivus = List<Handle<RovivuBase>>;

    static Rovivus Spawned();
    static bool IsAffectable(const Handle<RovivuBase>& zombie);  ///< alive and on the field
    static Rovivus Affectable();
    static Rovivus Within(const Vector3& point, double radius);  ///< of those
    /// The nearest of them, with those out of sight counting as far away.
    static Handle<RovivuBase> NearestInView(const PlayerController& player);

    static Vector3 PartCentre(const RovivuBase& zombie, RovivuPart part);
    static Vector3 FeetOf(const PlayerController& player);
    static Vector3 Level(const Vector3& way) { return {way.x, 0, way.z}; }
    static void FaceLevel(SceneObject& thing, const Vector3& point);  ///< without looking up or down

    /// Takes health without a reaction, and shows the number. False when the hit didn't land.
    static bool Hurt(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie, double damage,
                     float ragdollForce = 1);
    /// It flinches, and is hurt by that factor of the cards' damage.
    static void Hit(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie, double factor,
                    float ragdollForce = 1);
    static void Kill(const Handle<PlayerController>& player, RovivuBase& zombie);
    static void Push(RovivuBase& zombie, const Vector3& way, float force);  ///< 300 throws it some metres
    static void Hold(RovivuBase& zombie, double seconds);                   ///< stunned; bosses are not
};

}  // namespace QProject
