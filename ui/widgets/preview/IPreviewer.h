#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"

namespace engine {
class AnimationClip;
class Label;
class SceneObject;
}  // namespace engine

namespace QProject {

/// What is introduced before a battle: a zombie with what it wears, or a beacon.
struct PreviewZBInfo {
    static constexpr std::uint16_t BEACON_TYPE = 1002;

    PreviewZBInfo() = default;
    PreviewZBInfo(int idZB, int idHat, int idShield, int idEnergyShield, std::uint16_t rovivuType,
                  int beaconId = -1)
        : idZB(idZB),
          idHat(idHat),
          idShield(idShield),
          idEnergyShield(idEnergyShield),
          rovivuType(rovivuType),
          beaconId(beaconId) {}
    explicit PreviewZBInfo(int beaconId) : rovivuType(BEACON_TYPE), beaconId(beaconId) {}

    bool isBeacon() const { return beaconId != -1; }

    int idZB = 0;
    // Equipment; 0 for none.
    int idHat = 0;
    int idShield = 0;
    int idEnergyShield = 0;
    std::uint16_t rovivuType = 0;
    int beaconId = -1;  ///< -1: a zombie
};

using AnimationClips = List<Handle<AnimationClip>>;

/// Shows one entry of the zombie gallery as a model that can be turned.
class IPreviewer {
public:
    /// Goes below `parent`, hidden. `posShow` is where the model will stand.
    virtual void Setup(const PreviewZBInfo& info, const Handle<SceneObject>& parent,
                       const Handle<SceneObject>& posShow) = 0;
    virtual void ShowModel(const AnimationClips& arrClipAni, const AnimationClips& arrClipAniAttack,
                           const Handle<Label>& nameLB) = 0;
    virtual void HideModel() = 0;
    virtual void Rotate(Vector2 deltal) = 0;  ///< only sideways

    virtual Handle<SceneObject> Model() const = 0;  ///< none before it was first shown

protected:
    ~IPreviewer() = default;
};

}  // namespace QProject
