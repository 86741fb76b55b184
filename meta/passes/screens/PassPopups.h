#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class GunSkinToolTip;
class PromotionPacksContentFormat;

/// A popup that sells something of the running season. It shows the time left, and closes with the season.
class SeasonOffer : public View {
public:
    // Set in the template.
    Handle<Label> _timeRemaining;
    Handle<Image> _imgBG;

    void OnExitBtnClick();

    void Show() override;
    void frame() override;

protected:
    virtual bool IsOver() const;

private:
    Vector3 collapsePoint;  ///< where it came from, and returns to
};

/// Sells the season pass, with the skins that it will bring.
class PopupBuySeasonPass : public SeasonOffer {
public:
    // Set in the template.
    Handle<SceneObject> _goRewardSkin;  ///< holds what follows
    List<Handle<Image>> _gunSkins;      ///< two
    Handle<Label> _txtGunName;          ///< for a season with one
    Handle<Label> _txtPrice;

    void OnBuyPremiumPassClick();

    void Show() override;

private:
    void InitItems();
};

/// Sells the two skins of a season that its pass doesn't bring; at a lower price in the season's second half.
class PopupBuySeasonPassSkin : public SeasonOffer {
public:
    // Set in the template.
    Handle<Image> _imgName;
    Handle<PromotionPacksContentFormat> _packContent;
    Handle<GunSkinToolTip> _gun1ToolTip, _gun2ToolTip;
    Handle<Label> _gun1Missing, _gun2Missing;  ///< hidden with their parents when the player has the gun

    void Show() override;

protected:
    bool IsOver() const override;

private:
    void InitItems();
    bool _isInit = false;  ///< the season's half doesn't change under the player's eyes
};

/// The rules of a pass, line by line. The opener has said which pass.
class PopUpPassRule : public View {
public:
    List<Handle<Label>> lst_TextRule;  ///< set in the template

    void OnClickClosePopUp();
    void PreRender() override;
};

/// Tells what the raid pass is, and leads to where it is sold.
class PopUpIntroducePass : public View {
public:
    void OnClickBuyPass();
    void OnClickClosePopUp();
};

}  // namespace QProject
