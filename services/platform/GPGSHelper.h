#pragma once

#include "engine/object/Component.h"
#include "services/platform/GPGSManager.h"

namespace QProject {

/// Signs the player in unasked, a second after the logo, and makes the account's first backup.
class GPGSHelper : public Component {
public:
    static constexpr int maxIgnoreLoginToCancelAutoLogin = 1;  ///< failures after which it stops for good
    static constexpr std::string_view KEY_IGNORE_ASK_SYNC_DATA =
        "SynDataAsk";  ///< the player wants no restore

    /// Offers to restore the backup, as soon as the game's state allows.
    void CallPopupAskLoadData();
    void DetectVisibleDataAndAskLoad();

    void frame() override;

private:
    static constexpr float kNotScheduled = -1, kDone = -2;

    void Init();
    void SignedIn(GPGSResult result);
    Routine AskLoadDataWaiting(float wait);

    int ignoredLoginCounter = 0;
    float delayInitFrameCounter = kNotScheduled;  ///< else the unscaled time at which to sign in
};

}  // namespace QProject
