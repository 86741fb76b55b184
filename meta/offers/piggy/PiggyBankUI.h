#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "meta/offers/piggy/PiggyBankDisplay.h"
#include "ui/dialogs/GuiController.h"

namespace engine {
class Box;
class Button;
class Graphic;
class Label;
class SceneObject;
class TweenComponent;
}  // namespace engine

namespace QProject {

class PiggyBankIconCtrl;

/// The older panel of the piggy bank: a small icon that opens into a popup. The map has switched it off.
class PiggyBankUI : public Component {
public:
    // Set in the template.
    Handle<SceneObject> PiggyIcon, PiggyPopup;
    Handle<Label> PiggyIcon_GoldNum, PiggyPopup_GoldNum, PiggyPopup_Text, _popupTitle;
    Handle<TweenComponent> PiggyIcon_GoldTweenScale, PiggyPopup_TweenScale;
    Handle<SceneObject> PiggyIcon_TransBG;   ///< behind the coins
    Handle<SceneObject> PiggyIcon_GoldIcon;  ///< is copied for each of them
    Handle<SceneObject> PiggyIcon_PosSource, PiggyIcon_PosTarget;
    Handle<engine::Button> _buyButton;
    Handle<Box> _fillSprite;
    Handle<TweenComponent> _firstMileStoneScale, _secondMileStoneScale;
    Handle<Label> _firstMileStoneValue, _SecondMileStoneValue;
    Handle<Graphic> _iconPigWMWidget, _iconPigResultWidget;
    Handle<SceneObject> _notShowAdsCheck;
    List<Handle<SceneObject>> _hideWhenFull, _showWhenFull;

    int icononworldmap = 0;  ///< icons that the map has told of

    void CheckOnWorldMap(int numoficon);
    void Show();
    void Hide();
    void IconPiggy_OnClick();
    void PopupPiggy_CloseButton_OnClick();
    void SetStatusFull(bool isFull);
    void NotShowAdsToday();
    void CheckUpdateNotshowAdsToday();
    static bool CanAutoShowPiggyPopupToday() { return PiggyBankDisplay::CanAutoShowPiggyPopupToday(); }
    static bool IsBuyAble() { return PiggyBankDisplay::IsBuyAble(); }
    static constexpr bool IsShowOnWM() { return true; }
    Handle<PiggyBankIconCtrl> piggyBankIconOnWM();  ///< none while the map has no such button

    // It no longer counts or sells.
    void Check() {}
    void PopupPiggy_OpenButton_OnClick() {}
    static void PurchasePiggy() {}

    void enabled() override;
    void disabled() override;

private:
    static constexpr float FillFull = 895;  ///< width of the full bar

    void ReadBank();
    void Show_();
    void SetupUI();
    void SetupIconPiggy();
    void BringToFront();
    void ShowAmount(int gold);
    void FillPopup();
    void OnProgressDoneAnimation();
    void FlyGold();
    void RemoveCoins();
    void OnLoadingSceneStart();

    PiggyBankDisplay bank;
    Handle<PiggyBankIconCtrl> _piggyBankIconOnWM;
    Tween _fillTweenWidth;
    bool _isOnWM = false;
};

/// Makes that panel, and shows it.
class PiggyBankUIController : public GuiController {
public:
    Handle<PiggyBankUI> piggyBank;

    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

}  // namespace QProject
