#pragma once

#include <functional>

#include "battle/weapons/ammunition/HandleKey.h"
#include "battle/weapons/ammunition/SpecialBullet.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class GunController;

/// Lowers a counter of seconds; true when it has run out and starts anew.
inline bool IsDueAfter(float deltaTime, float& counter, float interval) {
    if ((counter -= deltaTime) > 0) return false;
    counter = interval;
    return true;
}

/// What a debuff knows of one zombie.
struct AmmoEffectData {
    static constexpr float DamInterval = 1.0f / 3;  ///< seconds between two ticks

    float EndTime = 0;  ///< scaled time
    float DmgMultiflier = 0;
    Handle<SceneObject> Fx;  ///< on the zombie
    Handle<SceneObject> ExplosionPrefab;
    QProject::DebuffType DebuffType = QProject::DebuffType::None;  ///< of the first hit
    bool IsPassive = false;  ///< caught from a neighbour: it shows and slows, and does nothing else
    float damCounter = 0;    ///< seconds to the next tick

    void Refresh(float endTime, float dmgMultiflier, bool isPassive);
    void ToggleFx(bool on) const;
    bool CanCauseDmg(float deltaTime);  ///< counts down; true when a tick is due
};

/// Works on all zombies that one kind of special ammunition has hit. Each kind has one in the battle's scene,
/// made when it is first needed: `single<AmmoCryoDebuff>()`. All damage follows that of the main player's
/// gun.
class AmmoDebuff : public Component {
public:
    static constexpr const char* MainTexName = "_MainTex";
    static constexpr double DmgMultiflierWhenExplosion = 2;
    static constexpr float RagdollForceWhenExplosion = 5000;

    virtual QProject::DamageType DamageType() const { return QProject::DamageType::Normal; }
    virtual void ForceRemoveFxOnRovivus() = 0;  ///< forgets all; they keep their skins and speeds
    virtual void RemoveRovivu(const Handle<RovivuBase>& zombie) = 0;
    virtual bool HasRovivu(const Handle<RovivuBase>& zombie) const = 0;
    virtual bool HasRovivus() const = 0;
    bool IsOtherActive(const Handle<RovivuBase>& zombie) const;  ///< another kind works on it

    void frame() override;

protected:
    using Action = std::function<void(const Handle<RovivuBase>&)>;
    static constexpr float kPassiveTime = 1;  ///< seconds that a neighbour's fire or acid stays

    virtual void CheckRovivus() = 0;
    virtual void CheckOthers() {}

    static Handle<GunController> gun();
    static bool IsGone(const Handle<RovivuBase>& zombie);  ///< dead, or taken from the field
    static double TickDamage(const AmmoEffectData& record);

    /// The record of a first hit. Puts effect and skin on the zombie.
    static AmmoEffectData Begin(const Handle<RovivuBase>& zombie, DebuffType debuffType,
                                const Handle<SceneObject>& fxPrefab,
                                const Handle<SceneObject>& explosionPrefab, const Handle<Material>& skin,
                                float endTime, float dmgMultiflier, bool isPassive);
    /// A later hit: the skin comes back if the effect is not showing.
    static void RenewSkin(const Handle<RovivuBase>& zombie, const AmmoEffectData& record,
                          const Handle<Material>& skin);
    void RestoreSkin(const Handle<RovivuBase>& zombie) const;  ///< unless another kind still works on it
    /// Ends the record when its time is up or the zombie is gone.
    bool EndIfOver(const Handle<RovivuBase>& zombie, AmmoEffectData& record);
    static void RemoveFx(Handle<SceneObject>& fx);
    void RemoveRovivus();

    void CauseZbDmg(const Handle<RovivuBase>& zb, double dmg, bool hasAnim, float ragdollForce) const;
    void CauseDmgForZbAround(const Handle<RovivuBase>& zb, double dmg, float radius, bool hasAnim,
                             float ragdollForce, const Action& doExtraAction);
    void Burst(const Handle<RovivuBase>& zb, const AmmoEffectData& record, const Action& doExtraAction = {});
    /// Lends the list of the living zombies around a place. Harm done meanwhile may ask again.
    void WithRovivusAround(const Vector3& place, float radius,
                           const std::function<void(List<Handle<RovivuBase>>&)>& use);

    List<Handle<RovivuBase>> doneRovivus;  ///< to be removed after this frame's pass

private:
    List<Handle<RovivuBase>> cacheRovivus;
};

/// A debuff with its kind's own record of each zombie.
template <class Record>
class AmmoDebuffWith : public AmmoDebuff {
public:
    using EffectData = Record;
    OrderedMap<HandleKey<RovivuBase>, Record> zombies;

    bool HasRovivu(const Handle<RovivuBase>& zombie) const override { return zombies.contains(zombie); }
    bool HasRovivus() const override { return !zombies.empty(); }
    void RemoveRovivu(const Handle<RovivuBase>& zombie) override { zombies.remove(zombie); }
    void ForceRemoveFxOnRovivus() override {
        if (zombies.empty()) return;
        for (auto& [zombie, record] : zombies) RemoveFx(record.Fx);
        zombies.clear();
    }

protected:
    /// Notes whom a record spreads to. Only the last one that spreads in a frame counts.
    Action SpreadOf(const Record& record) {
        newPassiveRovivus.clear();
        return [this, &record](const Handle<RovivuBase>& other) { newPassiveRovivus.set(other, record); };
    }
    /// Hands those who still live to `add`, each with the record that has reached it.
    template <class Add>
    void AddPassives(Add add) {
        if (newPassiveRovivus.empty()) return;
        for (const auto& [zombie, record] : newPassiveRovivus) {
            if (!IsGone(zombie)) add(zombie, record);
        }
        newPassiveRovivus.clear();
    }

    // Of the last hit, for those to whom it spreads.
    Handle<SceneObject> FxPrefab;
    Handle<Material> zbMat;

private:
    OrderedMap<HandleKey<RovivuBase>, Record> newPassiveRovivus;
};

}  // namespace QProject
