#pragma once

#include "zombies/HittableObject.h"

namespace engine {
class BoxCollider;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class FastCollider;
struct ConfigMissionRecord;
struct RovivuEggRecord;
struct RovivuSpawned;

/// Stands in a battle, grows with each wave, and hatches a while after it was shot at or the last wave has
/// begun.
class RovivuEgg : public HittableObject {
public:
    /// How it looks, and where it is hit, at one level.
    struct EggLevelInfo {
        Handle<SceneObject> view;
        Handle<BoxCollider> collider;
        Handle<QProject::FastCollider> fastCollider;
        float levelUpFxScale = 1;  ///< on the way to the next
    };

    // Authored.
    Handle<BoxCollider> boxCollider;
    Handle<QProject::FastCollider> fastCollider;
    List<EggLevelInfo> eggInfos;
    Handle<ParticleSystem> hatchFx, explosionFx, levelUpFx;
    Handle<SceneObject> lvUpScaler;  ///< gives the last of these its size

    bool isAuto = false;                     ///< the last wave has made it hatch; else it was broken
    List<Shared<RovivuSpawned>> hatchlings;  ///< ready for the battle to bring in, once it has hatched

    /// With the zombies inside, and the mission's row that has placed it. It joins the battle's eggs.
    void Init(const List<Shared<RovivuEggRecord>>& config, const Shared<ConfigMissionRecord>& record);
    void LevelUp();  ///< up to the last that is authored
    void SignalHatching(bool isFinalWave);

    int Level() const { return level; }  ///< from 0
    bool IsHittable() const { return !isHatched && !isLeveling; }
    Handle<QProject::FastCollider> FastCollider() const { return fastCollider; }

    void BeHit() override { SignalHatching(false); }
    void frame() override;

private:
    void SetUpLevel();
    Routine Grow();
    Routine Hatch();
    void ListHatchlings();
    void Despawn();

    List<Shared<RovivuEggRecord>> eggConfig;
    Shared<ConfigMissionRecord> eggRecord;
    int level = 0;
    bool isHatched = false;  ///< it was told to
    bool isLeveling = false;
    float hatchTimer = 0;
};

}  // namespace QProject
