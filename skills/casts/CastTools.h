#pragma once

#include <utility>

#include "core/StateMachine.h"
#include "engine/math/Curve.h"
#include "skills/frame/SpawnedSkill.h"

/// What several skills of this folder do alike.
namespace QProject::Casts {

/// A skill with one live copy whose numbers come from the skin, and not from rows.
class SkillWithoutRows : public SpawnedSkill {
    static constexpr int kLevels = 3;
    int RowCount() final { return kLevels; }
    void HandRow(SpawnedSkill&, int) final {}
};

/// The set is the main player's: all others have the first row.
int RowFor(const PlayerController& player, int row);
Handle<RovivuBase> RandomLivingRovivu();  ///< none on an empty field
/// Hits; the number is shown only when damage can reach the zombie.
void HitAndTellUnlessImmune(RovivuBase& zombie, const BulletDamage& hit);
/// A hit that comes from the player and throws what it kills.
BulletDamage BlowFrom(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie, double damage,
                      DamageType type);
/// An effect from the gun's pool, for so many seconds.
Handle<SceneObject> ShowFor(GunController& gun, const Handle<SceneObject>& effect, const Vector3& place,
                            float seconds);
Vector3 GunPlace(const GunController& gun);  ///< of its model
void JoltMainCamera();                       ///< as a grenade does

/// Ends all of them, and empties the list.
template <class Item>
void DespawnAll(List<Handle<Item>>& items) {
    for (const Handle<Item>& item : std::exchange(items, {})) {
        if (item) item->Despawn();
    }
}

void LogStates(StateMachine& states, const std::string& name);  ///< every change, for developers

/// A straight flight of an object whose visible child swings out to one side.
struct ArcFlight {
    float duration = 0, timeMove = 0;  ///< seconds
    float height = 0;                  ///< of the swing

    /// `bend`: the swing as a share of the way.
    void Start(SceneObject& flyer, const Vector3& goal, float speed, float bend, bool toLeft);
    bool Arrives(float deltaTime) { return (timeMove += deltaTime) >= duration; }
    void Move(SceneObject& flyer, SceneObject& view, const Curve& curve, float way) const;
};

}  // namespace QProject::Casts
