#pragma once

#include <functional>
#include <vector>

#include "engine/math/Vector2.h"
#include "ui/navigation/View.h"

namespace engine {
class Box;
class Button;
class Canvas;
class Image;
class Label;
class ParticleSystem;
class Sprite;
}  // namespace engine

namespace QProject {

class EventShortTimeEnergyView;
class MailBoxIconStatus;
class QLabel;
class TutorialHand;
class TutorialNode;
class TutorialStepCanShow;
struct TopHubActionEvent;

/// The bar along the top of all screens outside of battle: the player's money, the title of the present
/// screen, and the ways back, to the settings and to the mails. Granted money flies into it.
class TopPersistentHUD : public View {
public:
    static Handle<TopPersistentHUD> Instance();  ///< none while there is no bar

    /// Locks the whole bar, the back key with it, while something moves by itself.
    void SetButtonsInteractable(bool interactable);

    // 0 and -1 clear the title; any lower number leaves it as it is.
    void SetTitle(int localizeTitleId);
    void SetTitle(const std::string& title);

    // What the counters show while rewards are on their way, whatever the player has.
    void SetFakeCash(std::int64_t amount);
    void SetFakeGold(std::int64_t amount);
    void SetFakeEnergy(int amount);  ///< -1: the real energy

    // --- Rewards fly in (TopBarFlights.cpp) ---------------------------------------------------------------
    // Places are those of the UI; the player has the amount already.

    void ShowCashEffect(float x, float y, std::int64_t cashValue, const Handle<Sprite>& sprite);
    void ShowGoldEffect(float x, float y, std::int64_t goldValue, const Handle<Sprite>& sprite);
    void ShowEnergyEffect(float x, float y, int energyValue, const Handle<Sprite>& sprite);
    // To the icons of the events on the world map.
    void ShowSeasonPassScoreEffect(float x, float y, int score, const Handle<Sprite>& sprite);
    void ShowHeadShotMasterScoreEffect(float x, float y, int score, const Handle<Sprite>& sprite);
    void ShowBulletRushScoreEffect(float x, float y, int score, const Handle<Sprite>& sprite);
    void ShowSurvivalCupScoreEffect(float x, float y, int score, const Handle<Sprite>& sprite);
    /// The flight alone; answers one tween for each icon.
    List<Tween> ShowEffect(float fromX, float fromY, float toX, float toY, int amount,
                           const Handle<Sprite>& sprite, float scale);

    // --- Buttons -------------------------------------------------------------------------------------------

    void OnBackClick();
    void OptionBtnClick();
    void OpenMailBox();
    void AddMoreClickCash();
    void AddMoreClickGold();       ///< also of screens where the player lacks gold
    void TriggerTutorialBackWM();  ///< the hand points at the back button

    void Dispatch(const TopHubActionEvent& action);

    void created() override;
    void frame() override;
    void destroyed() override;
    void Show() override;

    // --- Set in the template -------------------------------------------------------------------------------

    Handle<Button> backBtn, settingBtn, mailBtn;
    Handle<Button> addCashBtn, addGoldBtn, addEnergyBtn, addWheelOfFortuneTicketBtn;
    Handle<SceneObject> backUGUI;  ///< the back button, with all that belongs to it
    Handle<Label> viewTitle;
    Handle<SceneObject> eventTitleDefaultGO;  ///< stands there while no screen has a title
    Handle<SceneObject> notifierSettings;
    Handle<SceneObject> topBarBlockObj;  ///< takes the touches while a screen opens or closes
    Handle<MailBoxIconStatus> mailboxIconStatus;
    Handle<Box> addtionContainer;  ///< for the counters of single screens

    Handle<QLabel> lbgold, lbcash;
    Handle<EventShortTimeEnergyView> Energy;
    Handle<Box> CashPos, GoldPos, EnergyPos;                      ///< the counters
    Handle<SceneObject> CashIconPos, GoldIconPos, EnergyIconPos;  ///< where icons arrive
    /// Of the counters: above all screens while something flies there.
    Handle<Canvas> CashCanvas, GoldCanvas, EnergyCanvas;
    /// Play where icons arrive; each may be missing.
    Handle<ParticleSystem> effTickCash, effTickGold, effTickSeasonPass, effTickHeadshotMaster,
        effTickBulletRush, effTickSurvivalCup;
    Handle<Canvas> PoolEffectContainer;  ///< holds the icons that fly
    Handle<Image> _effectPrefab;         ///< one of them

    Handle<TutorialNode> tutorialNode;
    Handle<TutorialStepCanShow> tutorialStepCanShow29, tutorialStepCanShow30, tutorialStepCanShow33;
    Handle<TutorialHand> tutorialHand;

private:
    /// Something at which granted amounts arrive.
    struct Counter {
        Handle<Canvas> canvas;
        Handle<SceneObject> icon;
        Handle<ParticleSystem> tick;
        std::function<void()> showBalance;

        List<Tween> flights;
        Tween countUp, punch;
    };
    /// An icon of the stock, and what moves it.
    struct Flyer {
        Handle<Image> image;
        Tween flight;
    };
    /// An event's icon outside of the bar.
    struct Target {
        Handle<SceneObject> icon;
        Handle<ParticleSystem> tick;
        Tween& punch;
        float delay;
    };

    void ShowCash();
    void ShowGold();
    void LevelChange();
    void FollowMailbox();
    void CheckTutorial();
    void HintBack();
    Routine GoBack();
    static bool IsTouchTaken();

    void FillPool();
    void LowerCounters();
    void ShowMoneyEffect(Counter& counter, const Handle<QLabel>& number, Vector2 from, std::int64_t balance,
                         std::int64_t amount, int icons, const Handle<Sprite>& sprite);
    void ShowScoreEffect(const Target& target, Vector2 from, int score, const Handle<Sprite>& sprite);
    void Follow(Counter& counter, List<Tween> flights);
    void Punch(Counter& counter, float seconds, int times);
    void Settle(Counter& counter);
    void PlayTick(const Handle<ParticleSystem>& tick, const Handle<SceneObject>& place);

    Counter cash, gold, energy;
    std::vector<Flyer> _poolEffect;
    std::size_t nextFlyer = 0;
    Tween _seasonPassIconTween, _headShotMasterIconTween, _bulletRushIconTween, _survivalCupIconTween;
};

}  // namespace QProject
