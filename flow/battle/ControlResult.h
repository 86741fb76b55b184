#pragma once

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "flow/battle/BattleReward.h"
#include "flow/battle/EventScores.h"

namespace engine {
class Label;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class EndBattleItemAlignment;
class HijackDetail;
class NativeAdsDisplayObject;
class PiggyBankEndBattle;
class RewardEndBattleUI;
struct BattleConfig;

/// The result of a battle: what was won, for what, and what to do next. Everything is given to the player and
/// stored in the moment when the battle ends; the screen only tells it, so it can be left at any time.
class ControlResult : public Component {
public:
    // --- Counted during the battle ------------------------------------------------------------------------

    static int& rovivuKilled() { return sessionState<Kills>().rovivuKilled; }
    static int& headshotCount() { return sessionState<Hits>().heads; }
    static void CountHeadshot();  ///< here and for the quests
    static int& headShotContinuously() { return sessionState<Hits>().headsInARow; }
    static int& hitBulletCount() { return sessionState<Hits>().bullets; }
    static int& shotCount() { return sessionState<Shots>().count; }
    static int& shotBulletCount() { return sessionState<Shots>().bullets; }
    static float& timedealdamage() { return sessionState<Shots>().seconds; }  ///< of steady fire
    /// Shots of the main player, by gun.
    static OrderedMap<int, int>& dicBulShtCo() { return sessionState<Shots>().byGun; }
    static int& changeGunCount() { return sessionState<Shots>().gunChanges; }
    // Percentages.
    static int HeadshotRate();  ///< of the hits
    static int Accuracy();      ///< of the shots

    static void ResetScore();  ///< for the next battle
    static void ClearBulletShots() { dicBulShtCo().clear(); }

    // What a won battle brings in the events.
    static EventScore CalculateSeasonPassScore(const BattleConfig& battle) {
        return EventScore::CalculateSeasonPassScore(battle);
    }
    static EventScore CalculateHeadShotMasterScore(const BattleConfig& battle) {
        return EventScore::CalculateHeadShotMasterScore(battle);
    }
    static EventScore CalculateSurvivalCupScore(const BattleConfig& battle) {
        return EventScore::CalculateSurvivalCupScore(battle);
    }
    static EventScore CalculateBulletRushScore(const BattleConfig& battle) {
        return EventScore::CalculateBulletRushScore(battle);
    }

    // --- The screen ---------------------------------------------------------------------------------------

    // Authored.
    Handle<SceneObject> goMain, goBtnQuit, goBtnVideo;
    Handle<SceneObject> goArmoury;  ///< leaves the battle for the guns' screen
    Handle<Label> lbtitle, lbMission, lbDifficulty, lbAdsReward;
    Handle<ParticleSystem> resultEffectParticle;  ///< around the title of a win
    Handle<Label> lbBtnQuit;                      ///< it pulses while there is nothing else to press
    Handle<SceneObject> goBoostTimeInfo;          ///< beside the ad: boosts are free for some time
    Handle<Label> lbAdvice;                       ///< why it ended so, and what would help
    List<Handle<Label>> statistics;               ///< kills, hits on heads, their share, accuracy, time
    Handle<SceneObject> goStatistics;
    Handle<HijackDetail> hijackDetail;  ///< in their place on the farm
    Handle<RewardEndBattleUI> rewardEndBattleUI;
    Handle<EndBattleItemAlignment> totalitem, totalitem_2;  ///< its cash, and its box
    Handle<PiggyBankEndBattle> piggyBankEndBattle;
    Handle<NativeAdsDisplayObject> nativeAdsDisplay;  ///< may be missing
    Color colorCompleteMission = Color::white(), colorFailMission = Color::red();

    static Handle<ControlResult> Instance();  ///< none while no result is open

    void ShowMe();                 ///< once for each battle
    static void OnClickSpeedUp();  ///< no more waiting

    void GetWatchVideoRewardClick();
    // Its ad was watched, after a win and after a loss.
    void DoubleReward() { GrantVideoReward(); }
    void GiveRewardVideoAdsFailedBattle() { GrantVideoReward(); }

    void FinishScaleTitle();  ///< the title stands

    void OnCloseClick();
    void OnScreenClick();  ///< anywhere beside the buttons
    void OnArmouryClick();
    void Close();  ///< to the map

    /// The player has chosen the guns' screen; it is told once.
    static bool TakeArmouryWish();

    void started() override;
    void frame() override;

private:
    struct Kills {
        int rovivuKilled = 0;
    };
    struct Hits {
        int heads = 0, headsInARow = 0, bullets = 0;
    };
    struct Shots {
        OrderedMap<int, int> byGun;
        int count = 0, bullets = 0;
        float seconds = 0;
        int gunChanges = 0;
    };

    void StopBattle();
    void Settle();
    void Report();
    void AddEventScores();
    Routine Play();
    Routine PlayOutcome();
    void ShowMainResult();
    void ShowLabels();
    void PlayTitle();
    void PulseQuit(bool pulses);
    void ShowStatistics();
    std::string Advice() const;
    Routine ShowReward();
    void GoOnWithTutorial();
    bool OffersVideo() const;
    int SetVideoTimes() const;
    void GrantVideoReward();
    bool ShowNewCard();
    void Leave();
    void OpenBox();

    MissionType mode = MissionType::Normal;
    bool isWon = false;
    Shared<BattleConfig> battle;  ///< none when nobody knows which one it was
    BattleReward reward;
    List<EventScore> scores;
    LostBattle lost;
    bool isEndBattle = false, isClosing = false;
    bool isHurried = false;
    bool hasDoubled = false;  ///< the reward, for an ad
    int frameCloseClick = -1;
    Tween tweenScaleTxtQuit;
};

}  // namespace QProject
