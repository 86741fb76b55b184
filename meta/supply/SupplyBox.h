#pragma once

#include "core/Game.h"
#include "data/BoosterManager.h"
#include "data/Stored.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/supply/BoosterLevelUp.h"
#include "meta/supply/BoosterUI.h"

namespace QProject {

/// The panel over the map with the three boosters. Each can be claimed once a day for free, and then for ads;
/// a claim fills it, starts its time and brings it nearer to its next level.
class SupplyBox : public Component {
public:
    static constexpr Stored<bool> FirstShow{"first_time_open_supply_box", true};  ///< its tutorial is to come
    static constexpr Stored<bool> FirstClaimBooster{"first_claim_booster", true};  ///< only the cloud asks

    static Handle<SupplyBox> Instance();  ///< made on first use, for the whole run
    static void Refresh();                ///< `UpdateBooster`, if there is a panel yet
    static BoosterType& NextBuff();       ///< that is being claimed
    static bool& IsClaimForAd();          ///< that claim takes no free one, whatever midnight has brought

    // Set in the template.
    Handle<SceneObject> panel;
    Handle<Picture> Screenshot;  ///< shrinks into the map in its place
    Handle<SceneObject> bannerRemoveAds, btnCheat;
    Handle<Label> titleText;
    List<Handle<Label>> txtSupplyBoxDesc;
    List<Handle<BoosterUI>> boosters;
    Handle<BoosterLevelUp> panelLevelUp;
    Handle<CanvasGroup> groupNoMoreAds;

    void Show();
    void Hide();
    void UpdateBooster();
    void OnWatchAdsDone();  ///< grants the claim of NextBuff, and saves

    // The buttons.
    void ShowWatchVideoOffer();
    void OnBtnYes();  ///< to the offer of an ad
    void OnButtonRemoveAds();
    void HideLevelUp();
    void ResetAds();  ///< for developers

    void created() override;
    void frame() override;

private:
    struct Claim {
        BoosterType booster = BoosterType::None;
        bool isForAd = false;
    };

    static void CatchUpLevels();
    static Handle<SceneObject> PointOnMap();
    Routine Celebrate(BoosterType type, bool wasLastLevel, int newLevel);
    Routine Shrink();
    void RunTutorial();
};

}  // namespace QProject
