#pragma once

#include "battle/weapons/GunTypes.h"
#include "core/Game.h"
#include "engine/animation/AnimationClip.h"

namespace engine {
class SceneObject;
}

namespace QProject {

struct GunConfigRecord;
struct GunFullModelAnimationRecord;

/// One clip of a gun's set.
struct GunAnimData {
    std::string name;            ///< that of its GunAnimIdx
    Handle<AnimationClip> clip;  ///< none when there is no such file
    WrapMode wrapMode = WrapMode::Once;
};

/// What one gun needs on the screen: its models, hidden until they are shown, and the clips of the gun, the
/// hands, the camera and what the hands throw. Clips of the hands tell the gun when their action is over.
class GunLoader {
public:
    using Clips = OrderedMap<GunAnimIdx, GunAnimData>;

    GunLoader() = default;  ///< nothing
    /// Others than the main player are seen from outside, and hold their guns with the whole body.
    GunLoader(int id, bool formainplayer);

    int gunID = 0;
    Shared<GunConfigRecord> configAnim;  ///< a blank one for a gun that isn't in the table
    Shared<GunFullModelAnimationRecord> fullModelAnimRecord;
    Handle<SceneObject> gunModel, gunModelL;  ///< the second one for the left hand
    Clips handAnim, gunAnim, grenadeAnim, capsuleAnim, painkillerAnim, camAnim;
    bool isShoot3Steps = false;  ///< start, loop and end of firing have clips of their own
    std::string FlashEffect;
    bool Loaded = false;  ///< the models are there

    /// Tries again; they may have been downloaded meanwhile. Answers `Loaded`.
    bool LoadModel();
    void ShowGun();
    void HideGun();
    void UnLoad();  ///< ends the models and clips

private:
    void LoadHandsOfMainPlayer();
    void LoadHandsOfOthers();
    void LoadGunClips();
    void LoadCameraClips();
    /// Nothing for the file "None".
    void Add(Clips& clips, GunAnimIdx clip, const std::string& file);
    GunAnimData LoadAnimData(const std::string& file, GunAnimIdx clip) const;
};

}  // namespace QProject
