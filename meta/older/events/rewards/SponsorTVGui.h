#pragma once

#include "engine/session/Session.h"
#include "meta/older/MapCover.h"
#include "meta/older/OlderController.h"

namespace engine {
class Button;
class Label;
class ProgressBar;
}  // namespace engine

namespace QProject {

class QImage;

/// A reward on the sponsor's ladder.
class SponsorGiftItem : public Component {
public:
    // Set in the template.
    Handle<Label> lbStt;  ///< its number
    Handle<QImage> sprRwImg;
    Handle<Label> lbRwValue;
    Handle<SceneObject> objCheck;  ///< the player has it

    void Refresh(const std::string& stt, const std::string& rwImgName, const std::string& rwValue,
                 bool isReceived, bool isNeedGray);
};

/// The sponsor's ladder: every day begins on its first step, each claim takes one, and five stand on a page.
/// Closes itself after the claim.
class SponsorTVGui : public Component {
public:
    static constexpr int MAX_REWARDS = 5;  ///< on one page
    static bool& IsShowing() { return engine::sessionState<Run>().isShowing; }

    // Set in the template.
    Handle<ProgressBar> progress;
    List<Handle<SponsorGiftItem>> giftItems;
    Handle<Button> buttonAdsOffer, buttonClaim;

    void ShowMe(const Parameters& parameters = With());
    void HideMe();
    void RenderContents(int crtCounter);

    /// Grants that reward; false when there is none.
    bool ClaimRewards(int claimIdx);
    void OnAwesomeClick();
    void Close();            ///< without a claim
    void OnAdsOfferClick();  ///< claims, too, then offers a game without ads

private:
    struct Run {
        bool isShowing = false;
    };

    bool ClaimNext();
    void DisableButtons() { SetButtons(false); }
    void SetButtons(bool interactable);
    Routine EnableButtons();
    Routine DelayHide();
    Routine ShowOfferNoAds();

    MapCover cover{SubMapState::MAP_STATE_GROUP_EVENT};
    bool offerShowed = false;
};

class SponsorTVController : public OlderDialogController<SponsorTVGui> {
public:
    SponsorTVController() : OlderDialogController("Older/Events/SponsorTV") {}
};

}  // namespace QProject
