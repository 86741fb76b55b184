#pragma once

#include "meta/passes/PassSystem.h"
#include "meta/passes/screens/PassLadder.h"
#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class PassLastReward;
class PassTrack;

/// The screen of a pass: its tiers with their rewards, the way to the next one, and the pass itself on sale.
class PassView : public View {
public:
    // Set in the template.
    EventID eventId{};
    Handle<PassTrack> track;
    Handle<Label> txt_CurrentEXP;
    Handle<Label> txt_next_tier;  ///< hidden with its parent
    Handle<Image> img_EXP_ProgressValue;
    Handle<SceneObject> go_GroupLock_Pass, go_GroupUnlock;  ///< without the pass, and with it
    Handle<Image> img_CurrentPass;                          ///< badge of the bought one
    Handle<Label> txt_remaining_time;                       ///< may be none
    Handle<PassLastReward> lastReward;                      ///< the same

    UserPassData& Data() const { return static_cast<UserPassData&>(*PassSystem::GetSeasonData(eventId)); }
    void RefreshData();  ///< after whatever has changed the player's state in the pass

    virtual void OnClick_OpenPurchasePassView();
    /// To a player without the pass who has just claimed a free reward.
    virtual void OfferPass(int /*tier*/) { OnClick_OpenPurchasePassView(); }
    virtual void ShowDetail(int /*tier*/) {}  ///< of what its premium reward is part of

    void PreRender() override;
    void Show() override;
    void Hide() override;

protected:
    struct Points {
        int have = 0;
        int need = 0;  ///< 0: there is nothing left to earn
    };
    virtual Points PointsAfterTiers(const PassLadder& ladder) const;
    virtual void Refreshed(const PassLadder& /*ladder*/) {}
    /// The pass is over: back, as soon as no popup covers the screen.
    void Leave();

private:
    void NoteOpening();
};

}  // namespace QProject
