#pragma once

#include "core/Game.h"
#include "core/definitions/BoostType.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// The button of one boost on the screen before a battle: how many the player has, and whether the next
/// battle gets one.
class BoostItemUI : public Component {
public:
    // Set in the template.
    BoostType boostType = BoostType::Toxic;
    Handle<SceneObject> objBoost, objLock;  ///< its usual look, and the locked one
    Handle<TweenComponent> animUnlock;
    Handle<Label> quanlity;
    Handle<SceneObject> unlimit;   ///< mark of a boost that is free for a time
    Handle<SceneObject> selected;  ///< mark of one that the next battle gets
    Handle<SceneObject> objRecommend;
    Handle<SceneObject> btnUse, btnUnuse, btnGet;
    Handle<SceneObject> btnFree;  ///< one for watching an ad
    Handle<SceneObject> btnTime;  ///< free for a time; shows the rest of it
    Handle<Label> time;

    void Refresh();
    void Lock() { SetLocked(true); }
    void Unlock(bool playAnimation);
    bool UnlockDone() const;

    void OnClick_UseBoost();  ///< takes the boost into the next battle
    void OnClick_UnuseBoost();
    void OnClick_GetBoost();
    void OnClick_WatchAds();
    void OnClick_Timing();
    void OnClick_Locked();  ///< tells when it opens

    void enabled() override;
    void frame() override;

private:
    void SetLocked(bool isLocked);
    Routine CheckRecommend();
    static void GrantForAd(BoostType boost, int amount);
};

}  // namespace QProject
