#pragma once

#include <limits>

#include "core/Game.h"
#include "engine/assets/DataAsset.h"
#include "engine/base/List.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "zombies/body/RovivuPart.h"

namespace engine {
class SoundSource;
}

namespace QProject {

class PlayerController;
class RovivuBase;
enum class CardStat : std::int32_t;

/// The life of an effect that no timer ends.
constexpr float kEndlessCardLife = std::numeric_limits<float>::max();

/// The effect of a card in the battle: a pooled object that runs until its life is used up. By itself it only
/// shows something; the kinds that do more are in effects/.
class CardActivity : public Component {
public:
    // Set in the template.
    CardStat MyCardStat{};
    float TimeLive = 0;          ///< seconds
    int PooledCount = 5;         ///< copies made before a battle
    Handle<SceneObject> Owner;   ///< what is seen at the player
    Handle<SceneObject> Target;  ///< and on the zombie
    RovivuPart TargetPart = RovivuPart::BodyUpper;
    bool IsUI = false;  ///< `Target` is a widget that follows the part
    Vector3 UIOffset;
    Handle<SoundSource> AudioSource;

    float Output0 = 0, Output1 = 0;  ///< its values, by the card's level
    float CurTimeLive = 0;           ///< seconds that it still works

    /// Before the camera, right and left in turns.
    static Vector3 GetLocalPosLeftRight();

    /// Either may be missing.
    virtual void Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie);
    virtual void PlaySoundFX();
    virtual void Despawn();  ///< ends it; the controller takes it back with its next frame
    virtual void MyUpdate(float seconds);
    /// The player was hit; so much of the shield is left.
    virtual void Behit(double /*shield*/, const Handle<RovivuBase>& /*attacker*/) {}
    void frame() override;

protected:
    void StandAt(const Handle<PlayerController>& player);  ///< at the feet
    void TakeBack(const Handle<SceneObject>& part);        ///< under the effect, hidden
    void FollowSoundSetting();

private:
    Handle<SceneObject> followUI;
};

/// The second, stronger effect of a card that has awakened. By itself it only carries values.
class CardAwakenActivity : public Component {
public:
    // Set in the template.
    CardStat MyCardStat{};
    float TimeLive = 0;   ///< seconds
    int PooledCount = 5;  ///< copies made before a battle

    double Output0 = 0, Output1 = 0;  ///< its values, by the step of the awakening
    float CurTimeLive = 0;            ///< seconds that it still works

    virtual void Init(const Handle<PlayerController>&, const Handle<RovivuBase>&) { CurTimeLive = TimeLive; }
    virtual void MyUpdate(float seconds) { CurTimeLive -= seconds; }
    virtual void Despawn() { CurTimeLive = 0; }
};

/// The templates of the cards' effects.
class CardActivityScriptableObject : public DataAsset {
public:
    float DamageMultiply = 0.1f;  ///< scales the damage of all of them
    List<Handle<SceneObject>> ListCardActivity;

    Handle<CardActivity> GetCardActivityByStat(CardStat stat) const;
};

/// The templates of their awakened effects.
class CardAwakenActivityScriptableObject : public DataAsset {
public:
    List<Handle<SceneObject>> ListCardAwakenActivity;

    Handle<CardAwakenActivity> GetCardAwakenActivityByStat(CardStat stat) const;
};

}  // namespace QProject
