#pragma once

#include "core/Game.h"
#include "core/definitions/EffectID.h"
#include "engine/math/Vector3.h"

namespace QProject {

enum class RovivuPart : std::int32_t;
class PlayerController;
class RovivuBase;
class RovivuPartDetectOnHit;

/// Effects of hits and deaths at a place, as the player sees them. Those of a frame are shown together with
/// the next one.
class RovivuEffect {
public:
    static void PlayEffect(const Vector3& position, EffectID effect, const Handle<PlayerController>& player);
    static void Update();  ///< shows what has gathered

    static void PlayEffectExplosionRovivu(const Vector3& position, const Handle<PlayerController>& player) {
        PlayEffect(position, EffectID::BodyExplosion, player);
    }
    static void PlayEffectRovivuPartDead(const Vector3& position, const Handle<PlayerController>& player) {
        PlayEffect(position, EffectID::RovivuPartDead, player);
    }
    static void PlayEffectIceExplosionRovivu(const Vector3& position,
                                             const Handle<PlayerController>& player) {
        PlayEffect(position, EffectID::RovivuIceExplosionDead, player);
    }
    static void PlayBeHitEffect(const Vector3& position, const Handle<PlayerController>& player) {
        PlayEffect(position, EffectID::BeShoot, player);
    }
    static void PlayEffectSnowHeadShot(const Vector3& position, const Handle<PlayerController>& player) {
        PlayEffect(position, EffectID::Snow_HeadShot, player);
    }
    static void PlayEffectRovivuPumpkin(const Vector3& position, const Handle<PlayerController>& player);
    static void PlayEffectHeadShotDead(const Vector3& position, const Handle<PlayerController>& player);

    /// Blood, or splinters of a shield.
    static void PlayEffectByPart(const Vector3& position, RovivuPart part,
                                 const Handle<PlayerController>& player);
    /// The same, or what else a bullet brings out of that part.
    static void PlayEffectByPart(const Handle<PlayerController>& player, const Vector3& position,
                                 const Handle<RovivuPartDetectOnHit>& part, bool isUsingHowl);
    static void PlayChainsawBulletHit(const Vector3& position, const Handle<RovivuPartDetectOnHit>& part);
    /// On that part, or on any of the zombie's. Only so many play on one zombie.
    static void PlayAristocratEffectOnRovivu(const Handle<PlayerController>& player,
                                             const Handle<RovivuPartDetectOnHit>& partHit,
                                             const Handle<RovivuBase>& zb, bool isRemoveLastHit);
};

}  // namespace QProject
