#pragma once

#include <optional>

#include "core/Game.h"
#include "core/definitions/Skill_Type.h"
#include "engine/math/Vector3.h"

namespace QProject {

class PlayerController;
class RovivuBase;
struct SkillSpAbConfig;

/// A zombie that an ability reaches.
struct RovivuSkillAffect {
    float distance = 0;
    Handle<RovivuBase> rovivu;
};

/// An area effect that a player fires at a point: a burst of fire, a nova of ice, a chain of lightning. Finds
/// the zombies it reaches and hands each to its `RovivuSbApEffControl`, which hurts it.
class SpAb {
public:
    enum class SpAbStatus : std::int32_t { Ready = 0, Cooldown = 1 };

    /// Its place in the table of abilities is that of its type, if it isn't given.
    explicit SpAb(Skill_Type type, int branch = 0);
    virtual ~SpAb() = default;

    Skill_Type skilltype;  ///< as which it hits; see the table in SpAb.cpp
    SpAbStatus status = SpAbStatus::Ready;
    Shared<SkillSpAbConfig> fireSpABConfig;  ///< damage, reach and duration; shared by all uses of its branch
    static constexpr int kNoGun = -1;
    int GunId = kNoGun;                       ///< the gun that it came from
    float stunTime = 0;                       ///< seconds, of a trap's blast
    bool dealsTotalDamage = false;            ///< that of its row, whatever a shot would do
    List<RovivuSkillAffect> zombiesAffected;  ///< by the last use

    bool IsReady() const;  ///< for its button; one without damage never is
    void OnUpdate(float delta);
    int timeCooldown = 0;  ///< seconds until its button works again
    int wait = 0;          ///< as many, after it was used and has reached somebody
    float strength = 0;    ///< by its button: its damage, in seconds of the player's fire power

    /// The hit zombie, if there is one, is reached wherever it stands.
    virtual void OnFirstHit(const Handle<PlayerController>& player, const Handle<RovivuBase>& hitRovivu,
                            const Vector3& hitPoint, bool powerFirstBullet) = 0;
    /// By its button: around the player.
    virtual void OnFirstHit(const Handle<PlayerController>& player);

protected:
    void FindRovivus(const Handle<RovivuBase>& hitRovivu, const Vector3& hitPoint);
    /// How far away the zombie is, if the ability reaches it from there.
    virtual std::optional<float> DistanceTo(const RovivuBase& rovivu, const Vector3& hitPoint) const;
    void ShowEffect(const Vector3& place) const;

private:
    float timeElapsed = 0;  ///< of the present second
};

/// Reaches bodies by their bones, large ones from farther away. Counts as a hit of the gun.
class SpAbArea : public SpAb {
public:
    using SpAb::OnFirstHit;
    using SpAb::SpAb;
    void OnFirstHit(const Handle<PlayerController>& player, const Handle<RovivuBase>& hitRovivu,
                    const Vector3& hitPoint, bool powerFirstBullet) override;

protected:
    std::optional<float> DistanceTo(const RovivuBase& rovivu, const Vector3& hitPoint) const override;
};

/// Reaches zombies at any height. Holds them as long as the gun's skin says.
class SpAbBasic : public SpAb {
public:
    using SpAb::OnFirstHit;
    using SpAb::SpAb;
    void OnFirstHit(const Handle<PlayerController>& player, const Handle<RovivuBase>& hitRovivu,
                    const Vector3& hitPoint, bool powerFirstBullet) override;

protected:
    std::optional<float> DistanceTo(const RovivuBase& rovivu, const Vector3& hitPoint) const override;
    void HitAll(const Handle<PlayerController>& player, const Vector3& hitPoint);
};

/// The same in a ball around the point. Only that of the button shows an effect of its own.
class SpAbIce : public SpAbBasic {
public:
    using SpAbBasic::SpAbBasic;
    void OnFirstHit(const Handle<PlayerController>& player, const Handle<RovivuBase>& hitRovivu,
                    const Vector3& hitPoint, bool powerFirstBullet) override;
    void OnFirstHit(const Handle<PlayerController>& player) override;

protected:
    std::optional<float> DistanceTo(const RovivuBase& rovivu, const Vector3& hitPoint) const override;
};

/// Leaps from the player's nearest zombie to the next ones.
class SpAbLightning : public SpAb {
public:
    using SpAb::SpAb;
    void OnFirstHit(const Handle<PlayerController>& player, const Handle<RovivuBase>& hitRovivu,
                    const Vector3& hitPoint, bool powerFirstBullet) override;
    void OnFirstHit(const Handle<PlayerController>& player) override;
};

}  // namespace QProject
