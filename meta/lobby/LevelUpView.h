#pragma once

#include "config/progression/ConfigLevelUp.h"
#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/View.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class BulletHoleCtrl;
class RankItemCtrl;

/// Celebrates a new level of the player and gives its rewards, whenever it is shown after one was reached.
class LevelUpView : public View {
public:
    /// Guns and achievements to promote, one with each show.
    struct Promoted {
        List<int> listIDGun, listIDAch;
    };

    // Set in the template.
    Handle<SceneObject> backAll, rewardsAllOB;
    Handle<Label> numlb1, numlb2, numlb3;  ///< cash, gold, boosts
    Handle<Image> picsp3;
    List<Handle<BulletHoleCtrl>> holes;
    Handle<RankItemCtrl> rankControl;
    Handle<engine::CanvasGroup> rankControlCanvas;
    Handle<SceneObject> finalRankPos, rewardFinalPos;
    List<Handle<Image>> rankupBg;
    List<float> posShowRe, posShowInfo;  ///< five places each, for rows of one to three things
    float timeDelay = 1;                 ///< seconds before the show begins

    int idGun = 0, idAch = 0;  ///< promoted now

    void Dispatch(const GUIActionEvent& action);
    void ShowMe();
    void CheckNewItem();
    void OnCloseClick();
    void OnShopClick();
    // Shows the first `count` of three objects, evenly spread: side by side, or one below the other.
    void SetUpPosReward(int count, const List<Handle<SceneObject>>& objects) { LineUp(count, objects, true); }
    void SetUpPosInfo(int count, const List<Handle<SceneObject>>& objects) { LineUp(count, objects, false); }

    void PreRender() override;
    void Show() override;
    void created() override;
    void destroyed() override;

private:
    static Shared<LevelUpConfig> RowOfLevel();
    void OnLevelChange();
    void Grant(const LevelUpConfig& row);
    Routine ShowMeDelay();
    void TweenRankIcon();
    void TweenBulet();
    void TweenReward();
    void TweenRankupBg();
    void LineUp(int count, const List<Handle<SceneObject>>& objects, bool isAcross);

    int PlayerLevel = 0;  ///< as the screens know it
    int curLevel = 0;     ///< has been celebrated
    int levelCheck = 0;   ///< has been paid since the popup opened
    int indexShow = -1;   ///< among the promoted ones
};

}  // namespace QProject
