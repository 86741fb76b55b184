#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class ReviveRaidbossUI;

/// The older offer of another life, which runs out after some seconds. Popup_ReviveView has taken its place.
/// In the older raid it shows the wait for a respawn, which gold cuts short.
class ReviveUI : public Component {
public:
    /// While it is set, zombies enter the field frozen.
    static bool& isNeedPauseZB() { return engine::sessionState<Pause>().isNeeded; }

    // Set in the template.
    Handle<SceneObject> normalUI;         ///< the offer ...
    Handle<ReviveRaidbossUI> raidbossUI;  ///< ... and what stands for it in the older raid
    Handle<Label> priceSP, lbTime, lbRemaining;
    Handle<Image> timeBack;  ///< as wide as the time that is left
    float maxWid = 649;      ///< its width at first
    Handle<SceneObject> goBtnOk, goBtnCancel, goBtnVideo;
    Handle<Image> grenadeIcon;  ///< what comes with the new life ...
    Handle<Label> grenadeLb;    ///< ... and how much of it

    int price = 10;                       ///< gold
    float timeAlive = 10, currTime = 10;  ///< seconds to decide, and what is left of them
    bool isCheckAutoDie = false;          ///< they run
    bool isRaidbossPause = false;
    bool isUsingAdsRevive = false;
    int deadCound = 0, curShow = 0;  ///< times that the player gave up here; the same when it started
    int reviveCounter = 0;           ///< bought in the raid

    void Show() {}
    void Hide() {}

    void OkClick();      ///< for gold
    void VideoClick();   ///< its ad gives nothing
    void CancleClick();  ///< gives up, though not in the raid
    void SurrenderClick();
    void BackClick() {}

    void ReSpawn(bool isUseGrenades, bool isFree);
    void SetAutoDie(bool runs) { isCheckAutoDie = runs; }
    float GetTotalTime() const;  ///< of the count-down
    void CalculateRevive();      ///< shows the price
    void UpdateReviveSupport();
    static void PauseAllRovivu();
    static void ResumeAllRovivu();

    void started() override;
    void frame() override;

private:
    struct Pause {
        bool isNeeded = false;
    };

    void ShowTimeLeft();
    bool Pay();  ///< false, and says so, when the gold isn't enough
};

}  // namespace QProject
