#pragma once

#include "core/Game.h"
#include "meta/offers/piggy/PiggyBankDisplay.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
class ProgressBar;
class SceneObject;
}  // namespace engine

namespace QProject {

class UIState;

/// The older popup of the piggy bank as a view. It shows the level that stands in UIState; nothing opens it.
class PopupPiggyBank : public View {
public:
    // Set in the template.
    Handle<Label> _amount, _firstMileStoneAmount, _secondMileStoneAmount;
    Handle<ProgressBar> _progress;
    Handle<engine::Button> _closeBtn, _openBtn, _notShowToday;
    Handle<SceneObject> _notShowAdsCheck, _firstMileStone, _secondMileStone, _amountHodler;
    List<Handle<SceneObject>> _hideWhenFull, _showWhenFull;

    void Close();
    void NotShowAdsToday();
    void CheckUpdateNotshowAdsToday();
    static bool CanAutoShowPiggyPopupToday() { return PiggyBankDisplay::CanAutoShowPiggyPopupToday(); }
    static bool IsBuyAble() { return PiggyBankDisplay::IsBuyAble(); }
    void PurchasePiggy() {}  ///< it no longer sells

    void Render(const Shared<UIState>& state) override;
    void enabled() override;
    void started() override;

private:
    void ShowPopup(const PiggyBankDisplay& bank);
    void PlayFilling(const PiggyBankDisplay& bank);
    static void SetOlderScreensShown(bool areShown);
};

}  // namespace QProject
