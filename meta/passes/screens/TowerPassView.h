#pragma once

#include "engine/tween/Tween.h"
#include "ui/navigation/View.h"

namespace engine {
class Box;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class NotificationDot;
class TowerPassPanel;
struct PassProduct;
enum class PassPremiumType : std::int32_t;

/// The passes of the tower. Its two phases have a panel each, which slide when the player changes between
/// them, and two passes each: for two stars and for three.
class TowerPassView : public View {
public:
    static Handle<TowerPassView> Instance();  ///< none while it is closed

    // Set in the template, for each phase.
    List<Handle<TowerPassPanel>> towerPassPanel;
    List<Handle<Image>> imgButtonSwitchPass;
    List<Handle<Label>> txtSwitchPass;
    List<Handle<NotificationDot>> redNoti;
    // For each pass of the phase on show.
    List<Handle<SceneObject>> groupLock, groupUnlock;
    List<Handle<Label>> txtPrice;

    Handle<TowerPassPanel> curPassPanel() const { return towerPassPanel[phase - 1]; }  ///< on show
    void SetStatusPremiumPass();  ///< which of them the player has

    void OnButtonClickPass1() { SelectPhase(1); }
    void OnButtonClickPass2() { SelectPhase(2); }
    void OnButtonBuyTowerPass2Stars();
    void OnButtonBuyTowerPass3Stars();
    void OnButtonQuestion();  ///< the rules

    void created() override;
    void Show() override;
    void Hide() override;

private:
    static bool IsUnlocked(const PassProduct& pass);
    void SelectPhase(int phase);
    void Buy(PassPremiumType level);
    void RefreshData();

    int phase = 1;
    bool SeePass2ThisSession = false;  ///< it has changed to the second phase by itself
    Tween tweenTransition;
};

}  // namespace QProject
