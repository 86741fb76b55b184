#pragma once

#include "meta/passes/TowerPassController.h"
#include "meta/passes/banners/PassBanner.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// What the two passes of one phase of the tower hold: their gold and their skins.
class PopupTowerPassBanner : public PassBanner {
public:
    static Handle<PopupTowerPassBanner> Instance();  ///< none before its first showing
    static int& DisplayPhase();                      ///< 1 or 2; to be set before it opens

    // Set in the template: the column of the smaller pass, and that of the larger one.
    Handle<Button> btnClose;
    Handle<Image> bgExtremePass, bgUpgradedExtremePass;
    std::string sprExtremePassPhase1, sprUpgradedExtremePassPhase1;  ///< their pictures in each phase
    std::string sprExtremePassPhase2, sprUpgradedExtremePassPhase2;
    List<Handle<Image>> imgSkinExtremePass2S, imgSkinExtremePass3S;  ///< one for each skin of the phase
    Handle<Label> txtGoldExtremePass2S, txtGoldExtremePass3S;
    Handle<Label> txtPhase;  ///< its floors

    void OnButtonGoToPassClick();
    void Show() override;
    void created() override;

private:
    struct Track {
        int gold = 0;
        List<std::string> skins;

        void Add(const std::string& reward, int value);
        void ShowIn(const Handle<Label>& total, const List<Handle<Image>>& pictures) const;
    };
    struct Rewards {
        Track twoStars, threeStars;
    };
    static Rewards GetDataTowerPassReward(TowerPassController::Phase phase);
};

}  // namespace QProject
