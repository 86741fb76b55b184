#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class ScrollView;
class TweenComponent;
}  // namespace engine

namespace QProject {

class BossSelectElementUI;
class RaidbossStage;

/// The older panel on which a boss for the raid is chosen. Any boss may be.
class RaidbossSelectBossUI : public Component {
public:
    // Set in the template.
    Handle<RaidbossStage> stage;
    Handle<ScrollView> dragablePanel;                     ///< of the bosses
    Handle<SceneObject> itemBossSelection;                ///< template of one
    Handle<TweenComponent> tweenPosPic;                   ///< the boss slides in
    Handle<SceneObject> goLeftAutoMove, goRightAutoMove;  ///< a boss beyond them moves the row on

    static constexpr float eleWidth = 225;  ///< from one boss to the next, in the units of the older screens

    List<Handle<BossSelectElementUI>> elementList;
    Handle<BossSelectElementUI> lastClickedEle;  ///< the selected one

    void Show();
    void Hide();
    void Back();
    void Refresh();
    void Equip();
    void Fight();
    void ShowRewardInfoPanel();
    void ShowBuyBox();

    void OnClickItemShop(const Handle<BossSelectElementUI>& clicked, bool useFlyEffect);
    void AdjustBarSliderByItem(const Handle<BossSelectElementUI>& clicked);
    /// By how much the bar moves for one boss, on a screen of so many pixels; 0 when all fit.
    static float BarStep(int bosses, Vector2 screen);

private:
    void SetupBossList();
    void SetLastClick(const Handle<BossSelectElementUI>& element);
    void UpdateMainUI();

    Tween scrolling;
};

}  // namespace QProject
