#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;

/// The skin that a reward shows.
class EventSkinInfo : public Component {
public:
    int GunID = 0, SkinIndex = 0;
};

/// The glove that a reward shows.
class EventGloveInfo : public Component {
public:
    int handId = 0;
};

/// What one place of the boss challenge earns.
class BossChallengeRewardItem : public Component {
public:
    // Set in the template.
    Handle<Label> lbRankName, lbItemRequired;
    /// Each with an "Icon", a "Number", and its "SkinInfo" and "GloveInfo".
    List<Handle<SceneObject>> rewards;
    Handle<SceneObject> claimed;
    Handle<SceneObject> goGlovesWaiting;    ///< its picture is on its way
    Handle<Label> lbGlovesDownloadWarning;  ///< ... or can't come

    void UpdateRewardSkin(const Handle<SceneObject>& reward, int gunId, int skinId);
    void UpdateRewardGlove(const Handle<SceneObject>& reward, int gloveId);
    void UpdateRewardGunPiece(const Handle<SceneObject>& reward, int gunId, int number);

    void ActiveGlovesWaiting(bool on);
    void ActiveGlovesDownloadWarning(bool on);

private:
    void LoadGlove(const Handle<QImage>& icon, const std::string& picture);
};

}  // namespace QProject
