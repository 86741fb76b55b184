#pragma once

#include "core/Game.h"
#include "meta/daily/DailyGiftPage.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
}

namespace QProject {

class ConfigDailyBonus;

/// The newer popup of the login bonus. The world map opens DailyBonusGui instead.
class PopupDailyRewards : public View {
public:
    // Set in the template.
    Handle<SceneObject> _giftHolder;
    Handle<Button> _btnOk;
    bool _isQuestTab = false;

    void ShowMe();
    void ShowItems();
    void ResetState() { page.Clear(); }
    void BtnAcceptClick();

    using View::Render;
    void Render() override;
    void created() override;

protected:
    void OnHideComplete() override;

private:
    Shared<ConfigDailyBonus> Configs;
    DailyGiftPage page;
    bool _isGiveGift = true;  ///< not taken yet
};

}  // namespace QProject
