#pragma once

#include <optional>

#include "battle/shots/BulletHit.h"
#include "battle/shots/Shot.h"
#include "core/Game.h"
#include "engine/base/OrderedSet.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class AtlasImage;
class Box;
class Button;
class Image;
class Label;
class PointerTrigger;
class ParticleSystem;
class ProgressBar;
class SoundSource;
class TweenComponent;
struct PointerEvent;
}  // namespace engine

namespace QProject {

class Arrow;
class AutoAimPanel;
class AutoTargetCrosshair;
class BackHWMine;
class BeaconHpBar;
class BossHP;
class FastCollider;
class GunController;
class GunHUD;
class MainUIEndMissionAnimation;
class ParticleEffects;
class PerkIngameView;
class PlayerController;
class Protector;
class RovivuBase;
class RovivuPartDetectOnHit;
class SkillButtonUI;
class TargetPanel;
enum class ConsumableType : std::int32_t;
enum class DamageType : std::int32_t;
enum class ePopup : std::int32_t;
struct UpgradeWeaponRecord;

/// The screen of a battle: its buttons, bars and marks, and what becomes of each shot. The shell
/// `MainUIController` makes, shows and hides it. The source files in `battle/hud/` and `battle/shots/`
/// follow the sections below.
class MainUIEvent : public Component {
public:
    enum class eLastHit : std::int32_t { None = 0, Start = 1, Run = 2, End = 3 };

    static Handle<MainUIEvent> instance();  ///< none outside of a battle

    // --- What it shows; authored --------------------------------------------------------------------------

    Handle<PointerTrigger> aimArea;  ///< drags on it turn the view
    Handle<SceneObject> playerBars;
    Handle<ProgressBar> NewHPBar, NewShieldBar;
    List<Handle<Box>> ListSymbol;  ///< marks at each hundred of the shield; the first one is copied
    Handle<AtlasImage> imgLowHP;   ///< over the whole screen while health is low
    List<std::string> sprLowHP;    ///< its picture for a warning, and for a player who bleeds
    List<Handle<TweenComponent>> tweenColorList;  ///< these blink with it
    Handle<SceneObject> tweenLowHPTip;
    Handle<Label> bulletNum;
    Color ColorDoubleClipSize = Color::white();  ///< of that number while a card has enlarged the clip
    Handle<SceneObject> DoubleClipSizeEffect;    ///< behind it then
    Handle<SceneObject> DoubleDamageEffect, DoubleCritChangeEffect, AddCritDamageEffect;
    Handle<Image> gunPicIngame;
    Handle<SceneObject> btnChangeGun, btnReload, reloadPanel, pauseBtn, controllUI, mainUI, zoomInUI;
    Handle<Image> reloadImg;        ///< fills while the gun reloads
    List<Handle<Box>> reloadMarks;  ///< between its bullets; the first one is copied
    Handle<SceneObject> btn_StopZoomIn;
    Handle<Label> zoomIn_Desc;
    Handle<TargetPanel> targetPanel;
    Handle<SceneObject> autoAimPanel;  ///< in its place for guns that aim by themselves
    // Sights that the special guns show and hide themselves.
    Handle<SceneObject> beeBulletCrosshair, brokenThorArrows, smokingHorizonArrows;
    Handle<Label> brokenThorOverheat;
    Handle<AutoAimPanel> hitRovivuPanel, killRovivuPanel, hitShieldPanel;
    Handle<SceneObject> targetCrosshairParent, targetCrosshairTemplate;
    List<Handle<AutoTargetCrosshair>> TargetAutoAim;
    Handle<ProgressBar> missionProgress;
    Handle<Label> rovivuLeft;  ///< how many zombies are still to be killed
    Handle<SceneObject> boss;  ///< where the bars of bosses stand
    Handle<BossHP> oldBarGroup, bossHP_RaidBoss_QV2, bossHP_FarmMode;  ///< templates of these bars, by mode
    Handle<SceneObject> ProgressGroupObj;                              ///< three bars of one boss
    Handle<ProgressBar> MainProgress, SubProgress1, SubProgress2;
    Handle<BeaconHpBar> beaconHpBar;
    Handle<SceneObject> countDown;  ///< holds the seconds left, in modes with a time
    Handle<Label> txt_CountDown;
    Handle<SceneObject> cashPos_FarmMode;
    Handle<Label> txt_CashValue_FarmMode;
    Handle<TweenComponent> uiParticle_FarmModeCash;  ///< shines when more has come
    Handle<SoundSource> farmModeCashSoundEffect;
    Handle<SceneObject> boostAnger, boostToxic, boostExplosive, boostPenetrating;
    Handle<Label> boostAngerRate;
    Handle<Label> consumableGrenade_Quantity, consumableCapsule_Quantity, consumablePainkiller_Quantity;
    Handle<Button> consumableGrenade_Btn, consumableCapsule_Btn, consumablePainkiller_Btn;
    Handle<SceneObject> howlGroup;
    Handle<Image> HowlProgressBar;
    Handle<Button> HowlButton;
    Handle<SceneObject> HowlEffect;  ///< shines while the rage is ready
    Handle<Label> txt_HowlTime;
    bool blockHowl = false;         ///< no rage on this screen
    Handle<Label> RaidBossMulText;  ///< how many bars of health the raid boss still has
    Handle<MainUIEndMissionAnimation> endMissionAnim;
    Handle<PerkIngameView> perkView;
    Handle<SkillButtonUI> hologramBtnUI;  ///< the skill shows it
    Handle<SceneObject> cheatPanel;       ///< for developers only
    Handle<BackHWMine> backHWMine;        ///< the back key pauses
    // Only in the player's own room.
    Handle<SceneObject> btnFireAR, btnResetAR;
    List<Handle<SceneObject>> ObjsToHideInARBattle;
    Handle<ProgressBar> ScanningProgress;  ///< of the floor that the camera looks for
    Handle<Label> ScanningText;
    Handle<SceneObject> DetectPlaneCountdown;  ///< with a hint, "Hint2"
    Handle<Label> detectPlaneMinutes, detectPlaneSeconds;
    // Sides of the controls, as for right-handed players.
    List<Handle<SceneObject>> anchorsRightControl, anchorsLeftControl;
    List<Handle<SceneObject>> _hideObjsWhenCaptureUI;
    std::string effectBehitVenom, effectBehitToad;
    List<Handle<SceneObject>> immortalEfx;  ///< while nothing can hurt the player
    Handle<SceneObject> HealthEffect;       ///< when the player is healed

    // --- Its state ----------------------------------------------------------------------------------------

    Handle<PlayerController> playerCtrl;  ///< the one on this device
    Handle<ParticleEffects> particleEffects;
    bool isRightHand = true;  ///< the controls' side
    bool _isShow = false;
    eLastHit lastHit = eLastHit::None;
    bool _changeGunDone = true;
    bool pressed = false, IsButtonFirePress = false;  ///< the trigger
    GunType tmpGunType = GunType::Unknown;
    OrderedMap<ConsumableType, float> deactiveConsumableBtnTime;  ///< seconds until the button works again
    List<Handle<BossHP>> bossHps;
    bool tatBullet = true;  ///< zombies show their hits
    bool hitImmune = false;
    bool CountingTimeGift = false;      ///< the time for gifts runs
    int currentAngerRate = 0;           ///< percent of damage on top, after lost battles
    bool detectPlane_Overtime = false;  ///< the camera's time for finding a floor is over
    double other_damage = 0;            ///< of the last shot by another shooter
    Handle<SceneObject> hitSource;      ///< that shooter, while it fires

    // The shot that is being worked out.
    float randomRadius = 0;     ///< how far it went beside the aim
    float minRandRadius = 0;    ///< the next one goes at least as far; falls back to 0 quickly
    Vector2 cacheRandomAimPos;  ///< the same as a place around the aim
    double dam = 0;             ///< of all shots
    float lasttimedealdamage = 0, lastfirerate = 0;
    int countFrameCheckShot = 0, countFrameCheckSkill = 0;
    List<Handle<SceneObject>> listZBOBHitted;  ///< zombies that this shot has hurt
    OrderedMap<ObjectId, int> listPlayEff;     ///< effects shown on each of them
    int numOfBeam = 0;
    bool countLightningHit = false;
    OrderedMap<int, Handle<AutoTargetCrosshair>> rovivuListWithTargetCrosshair;  ///< by the zombie's uuid
    List<HitPointInfo> listPointTrail;  ///< drawn with the next frame
    float curSizeTrail = 0, lengthEff = 1;
    int frameDrawBullet = 0, curFrameCount = 0, bulletindex = 0;
    bool isMinigun = false;

    // --- Life and frame (MainUIEvent.cpp) -----------------------------------------------------------------

    void enabled() override;
    void started() override;
    void frame() override;
    void disabled() override;

    void Init();
    void Show();
    void Hide();
    void VisibleAll(bool visible);
    void SetPlayerCtrl(const Handle<PlayerController>& player) { playerCtrl = player; }
    void CheckChangeControl(bool rightHand);
    void SetControlEnable(bool enable);
    void HideObjsToCaptureUI();
    void ShowObjsWhenCompleteCaptureUI();
    void ToggleReloadBtn(bool shown);
    void ToggleDead(bool on, bool hidePlayer, const Handle<SceneObject>& killer);
    void OnShowUI(bool pauseScreenShown);

    // --- Trigger, aim and change of guns (Trigger.cpp) ----------------------------------------------------

    void OnFireBtnPressEvent(bool isPressed, const Handle<PlayerController>& player);
    void SimulateFireButtonFressed(bool isPressed, const Handle<PlayerController>& player) {
        OnFireBtnPressEvent(isPressed, player);
    }
    void UpdatePlayerFireData(const Handle<PlayerController>& player);
    void FireBtnOnClick(bool isFirstTime, const Handle<PlayerController>& player);
    void CannotFireAction();
    void SimulateFireBtnOnClick();
    void StopGunAnimation();
    /// A shot of a drone or the like.
    void FireDoneEventByOther(const Handle<PlayerController>& player, const Handle<SceneObject>& shooter,
                              const Vector3& targetPoint, double damage, GunType shotType,
                              const Handle<IDealDamage>& dameDealer);
    bool Reload();
    void ReloadBtnOnClick();
    void AutoPlayReloadBtnOnClick();
    void OnReleaseReload();
    void BtnBulletOnClick();
    void BtnChangeGunOnClick();
    void GunUp(const Handle<PlayerController>& player);
    void ChangeGun(const Handle<PlayerController>& player);
    void SwitchBtnOnClick();
    // Other ways to turn, for buttons of scenes.
    /// Directions to the left, in the middle and to the right, in degrees.
    struct TurnDirections {
        float L = 0, M = 0, R = 0;
    };
    void SwitchBtnFor2Dir(const TurnDirections& directions);
    void SwitchBtnFor3Dir(const TurnDirections& directions);
    void SwitchBtnFor360Map();    ///< ahead or back
    void SwitchBtnFor360MapV2();  ///< to the next of four directions, anticlockwise
    // Numbers of the next of these four.
    static int GetIndexForLeftRotate(float yaw);
    static int GetIndexForRightRotate(float yaw);
    void BtnZoom();
    /// Only some missions let the player carry another one.
    static bool CanChangeGun();
    void ShowTargetPanel(float delay, const Handle<GunController>& gun);
    void HideTargetPanel(float delay, const Handle<GunController>& gun, float time);
    void UpdateGunTypeForPlayer(const Handle<PlayerController>& player);
    void UpdateTaget(const Handle<GunController>& gun);
    Tween ReloadCrosshairAnim(float time);

    // --- Other buttons (Buttons.cpp) ----------------------------------------------------------------------

    void OnClick(const std::string& buttonName);
    void IGMBtnOnClick();
    void OnClick_Grenade();
    void OnClick_Capsule();
    void OnClick_Painkiller();
    void RefreshConsumableBtns();
    void UseFireSpAb();
    void UseNovaSpAb();
    void UseLightningSpAb();
    void BtnPlayerSettingOnClick();
    void OnClickStopZoomIn();
    void BtnCaptureOnClick();
    void BtnHologramOnClick();

    // --- For developers (developer/DeveloperButtons.cpp) --------------------------------------------------
    // Nothing happens for other players. A switch writes its state into the text.

    void LoadSelectGunPanel();
    Handle<GunHUD> gunHUD;  ///< that panel, once it was asked for
    void BtnCheatWinOnClick();
    void BtnCheatLoseOnClick();
    void BtnMinusOnClick();  ///< takes a zombie away
    void LeftBtnOnClick();
    void UpBtnOnClick();
    void DownBtnOnClick();
    void BtnLightOnClick();
    void BtnAutoOnClick(const Handle<Label>& status);
    void BtnCheatCardOnClick(const Handle<Label>& status);
    void BtnCheatCardPercentOnClick(const Handle<Label>& status);
    void BtnCheatSkinOnClick(const Handle<Label>& status);
    void BtnCheatSkinPercentOnClick(const Handle<Label>& status);
    void BtnCheatSkillDelayOnClick(const Handle<Label>& status);
    void BtnCheatMaxDamageOnClick(const Handle<Label>& status);
    void BtnCheatRaycastOnClick(const Handle<Label>& status);

    // --- The rage of some skins (Rage.cpp) ----------------------------------------------------------------

    bool hasHowlDamage = false;  ///< the gun can rage
    void BtnHowlOnClick();
    void StopHowlSkill();  ///< then it charges from the beginning
    void StopHowl();
    void StartCooldownHowl();
    void ResetHowlSkill();
    void UpdateHowlSkill();
    void ActiveHowlSkillGroup(bool active);
    void ActiveHowlSkillGroup();                        ///< shown for guns that can rage
    float HowlCooldownPercentage() const;               ///< charged, from 0 to 1
    float ReCalcCooldownTime(float newCooldown) const;  ///< the same share of another time

    // --- Bars (Bars.cpp) ----------------------------------------------------------------------------------

    void ActivePlayerBar(bool active);
    void UpdatePlayerHpBar();
    void UpdatePlayerShieldBar();
    void UpdateUserInterface();
    void ForceShowDangerWarning(bool show);
    void UpdatePicGun(int gunId);
    void SetProgressVisible(bool value);
    void UpdateMissionProgress();
    int GetHPBossMul();
    // Of the sector that a boss's bar shows, before and after the last hit; 1 without a bar.
    float GetOldBossRatio(const Handle<RovivuBase>& zombie) const;
    float GetCurBossRatio(const Handle<RovivuBase>& zombie) const;
    Handle<SceneObject> bossHP();  ///< the first boss's bar; none without a boss
    Handle<BossHP> FindBossHP(const Handle<RovivuBase>& zombie) const;
    void ShowBossHp(bool active);
    void UpdateBossHeathBar(const Handle<RovivuBase>& zombie, bool isStart);
    void RemoveBossHp(const Handle<RovivuBase>& zombie);
    void UpdateBossArmorBar();
    enum class TripleBarType : std::int32_t { Main = 0, Sub1 = 1, Sub2 = 2 };
    void ShowTripleBarProgress(bool active);
    void NameTripleBar(const std::string& name);
    void UpdateTripleBar(TripleBarType bar, double currentHp, double totalHp, double oldHp, bool isStart);
    void ShowBeaconBar(bool isShow);
    void UpdateBeaconArmorBar(const Shared<Protector>& protector);
    void UpdateBeaconProgress(float current, float total, float old, bool isStart);
    void UpdateBeaconHpBar(double currentHp, double totalHp, double oldHp, bool isStart);
    void RelaxGame();
    void PlusTimeGift(float seconds);
    void UpdateCashFarmMode(float percentHP);
    void ShowZoomInRovivu(bool isZoomIn, const std::string& description);

    // --- In the player's own room (Room.cpp) --------------------------------------------------------------

    void HideObjsForARBattle();
    void UpdateScanningProgress(float value, bool forceUpdate);
    void HighlightScanningProgressBar();  ///< the floor is found
    void ResetScanningProgressBar();
    void StartDetectPlane();
    void StopDetectPlane();
    void UpdateDetectPlaneCountdown();
    void UpdateTargetCrosshairForFirstARWave();
    void ResetBtnOnClick();  ///< the camera looks for the floor again

    // --- Marks, trails and effects (Marks.cpp) ------------------------------------------------------------

    void DrawCrosshairHitShield();
    void PlayHitEffectDelay(const Handle<PlayerController>& player, const Vector3& point,
                            const Handle<RovivuPartDetectOnHit>& part, bool isUsingHowl);
    void UpdateCheckRovivuDeadAtOneShot();
    void UpdateCheckRovivuDeadAtOneSkill();
    void DrawBullwtDelay(const HitPointInfo& hitPoint, float trailSize);
    void BehitVenom(float time);
    void BehitVenom2();  ///< a veil that thickens with each hit
    void BehitToad();
    void BehitRipper(const Handle<RovivuBase>& zombie);
    void BehitSpitter(float time, float xOffset);
    void BehitScientist(float time, float xOffset);
    void BehitWorm(float time, float xOffset);
    void PlayImmortalEfx(float stopAfter);
    void StopImmortalEfx();
    void StopImmortalEfxAfterDelay(float time);
    void DroneAssistText(int droneId);  ///< it has helped with a kill
    void PlayHealthEffect();
    void SetLastHit();  ///< the battle is won
    bool IsRunLastHit() const { return lastHit == eLastHit::Run; }
    void UpdateTargetColor();

    // --- What shots hit (battle/shots/Dispatch.cpp) -------------------------------------------------------

    /// The shot that the player's gun has just fired.
    void FireDoneEvent(const Handle<PlayerController>& player);
    void FireDoneShotgun(Shot& shot);
    void FireDoneAutoAim(Shot& shot);
    void FireDoneRocketLauncher(Shot& shot);
    void FireDoneMultiRayLaserStart(Shot& shot);
    bool FireDoneMultiRayLaserEnd(Shot& shot);
    void FireDoneChainSawStart(Shot& shot);
    bool FireDoneChainSawEnd(Shot& shot, Handle<RovivuBase>& firstHitZB,
                             Handle<RovivuPartDetectOnHit>& partHit);
    void FireDoneShockWave(Shot& shot);
    void FireDoneBlaster(Shot& shot);
    void FireDoneFlame(Shot& shot);
    void FireDoneMiniGrenades(Shot& shot);
    void DroneFireDoneShotgun(Shot& shot);
    Vector3 RandomPoint(const Vector3& from, const Vector3& to, float angle);
    Vector3 RandomPoint2(const Vector3& from, const Vector3& to, float angle);
    void SimulateFireDoneEvent() {}
    /// What a shot meets, the nearest first: as much as the player's gun can pass through, or the first
    /// thing.
    static List<BulletHit> HitsOf(const Shot& shot);
    static List<BulletHit> FirstHitOf(const Shot& shot);
    void ForgetHits();  ///< another shot begins

    // --- Ordinary shots and single hits (battle/shots/Hits.cpp) -------------------------------------------

    void FireDoneNormal(Shot& shot);
    /// True when the hit killed.
    bool BulletHitRovivu(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part, const Vector3& pointHit,
                         float trailSize, int order);
    void BulletFreeHit(const Shot& shot, const BulletHit& hit, float trailSize, float raycastLength,
                       int order);
    // For shooters that only name a direction: they meet the scenery alone.
    void BulletFreeHit(const Handle<PlayerController>& player, const Vector3& fromPoint,
                       const Vector3& tranDir, GunType gunType, float trailSize, int order);
    void MiniGrenadesFreeHit(const Handle<PlayerController>& player, const Vector3& fromPoint,
                             const Vector3& tranDir, GunType gunType, float trailSize, int order);
    void SimulateBulletFreeHit(const Handle<PlayerController>& player, const Vector3& fromPoint,
                               const Vector3& tranDir, GunType gunType, float trailSize);
    void CheckHitSkillItem(const Handle<SceneObject>& thing, double damage, bool powerFirstBullet);
    void DrawBullet(const Handle<PlayerController>& player, const Vector3& pointB, float trailSize,
                    int order);
    /// One more trail, whatever else this frame draws.
    void SimulateDrawBullet(const Handle<PlayerController>& player, const Vector3& pointB, float trailSize);
    void RemoveBulletTrail(const Handle<PlayerController>& player);
    void StopNormalBulletTrail();
    void ShotPopupByDamageType(DamageType damageType, ePopup popup);
    void AddTargetCrosshair(int uuid, const Handle<FastCollider>& collider);

    // --- Lightning, beam and arrows (battle/shots/: a file for each) --------------------------------------

    void FireDoneLighting(Shot& shot);
    void FireDoneBrokenThor(Shot& shot, const Vector3& offset);
    void FireDoneBrokenThorExe(Shot& shot);
    void FireDoneArrow(Shot& shot);
    /// From the muzzle to that point.
    void DrawLightning(const Shot& shot, const Vector3& end);

private:
    Tween spreadFades;

    // MainUIEvent.cpp
    void ShowBoosts();
    void UpdateCountDown();
    void UpdateDeathView();
    void UpdateConsumableButtons(float delta);
    Routine ApplyHand();
    void Mirror(const Handle<SceneObject>& control);
    void ShowControl(const Handle<SceneObject>& control, bool isShown);
    bool areControlsHidden = false;            ///< by SetControlEnable
    List<Handle<SceneObject>> hiddenControls;  ///< they come back with it
    Routine LookAtKiller(Handle<SceneObject> killer);
    std::optional<Vector3> playerCamPos;  ///< where the camera was before the player fell
    Tween moveZCamTween;
    Handle<SceneObject> targetToLook;  ///< whom the fallen player looks at
    RoutineHandle lookingAtKiller;

    // Trigger.cpp
    void OnAimDrag(const PointerEvent& event);
    void TurnTo(float yaw);
    float Yaw() const;
    bool isRotateLeft = false;  ///< of three directions the left one comes next
    void ChangeTargetPanel(bool shown, float delay, const Handle<GunController>& gun, float time);
    Routine SetTargetPanelAfter(bool shown, float delay, Handle<GunController> gun, float time);
    void SetTargetPanel(bool shown, GunController& gun, float time);
    Tween reloadTweener;

    // Buttons.cpp
    void UseConsumable(ConsumableType type);

    // developer/DeveloperButtons.cpp
    bool Cheat(std::string_view buttonName);
    bool denTat = false;  ///< the player's lights are off

    // Rage.cpp
    void UpdateHowlBar();
    void UpdateCooldownHowlSkill();
    void UpdateCooldownHowlActiveSkill();
    void ActiveHowlState();
    void StartHowlActive();
    void DisableHowlEffect();
    void ResetHowlEffect();
    void BeginDisableFireEffect();
    void DisableFireEffect();
    /// It dims while it can't be pressed.
    void SetChangeGunButtonAlphaDisable(bool disable);
    void RenewHowl();  ///< for the gun that has just come into the hands
    float CalcReducedHowlTime(float time) const;
    Tween tweenerScale3, tweenerScale4;              ///< of ring and glow, when it is fired
    bool _howlCooldownStart = false;                 ///< the rage charges
    bool _activeHowlState = false;                   ///< it is ready
    bool _howlStart = false;                         ///< the gun rages
    float _howlCooldown = 0, _affectedCooldown = 0;  ///< seconds charged; needed
    float _howlActiveCurrentTime = 0;

    // Bars.cpp
    void UpdateHealth();
    void UpdateAmmunition();
    void UpdateResetButton();
    /// At equal distances, in shares of the bar. Missing ones are copied from the first.
    static void PlaceMarks(List<Handle<Box>>& marks, int count, float distance);
    Handle<BossHP> AddNewBossHP(const Handle<RovivuBase>& zombie);
    bool forceShowDangerWarning = false;
    bool isShowTripleBar = false;
    float valueCurrentRovivuDestroyed = 0;  ///< as far as the bar shows it
    int totalFrameToFlash = 0;
    int rovivuLeftShown = -1;
    int secondsShown = -1;
    float currentTimeGift = 0;
    std::int64_t totalMoney = 0;  ///< the farm's cash as shown
    Tween tweenText_Cash;

    // Room.cpp
    void ShowScanning(float value, int text);
    bool canUpdateScanningProgressBar = true;
    float detectPlane_Timer = 0;  ///< seconds left

    // Marks.cpp
    Routine CheckRovivuDeadAtOneShot();
    void Splash(std::string_view effect, const Handle<SceneObject>& place, const Vector3& offset, float time);
    void SplashFromAbove(std::string_view effect, float time, float xOffset);
    Tween immortalFade, immortalEnd;

    // battle/shots/Dispatch.cpp
    void CountShot(const GunController& gun, int bullets);
    Vector2 Spread(const GunController& gun, GunType kind);
    void UpdateFireRateByTechs(const Shot& shot);
    void Resolve(Shot& shot, const Vector3& beamOffset);
    bool HitAll(const Shot& shot, const std::function<void(const BulletHit& hit)>& each);
    // battle/shots/Hits.cpp
    bool Strike(const Shot& shot, const BulletHit& hit,
                int order);  ///< gives it to what it hit; true: a kill
    void FlashHit(const GunController& gun, bool isKill);
    bool HitThing(const Shot& shot, const RovivuPartDetectOnHit& part, const Vector3& pointHit);
    bool HurtRovivu(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part, const Vector3& pointHit);
    void NoteImmuneHit(const Shot& shot, const RovivuPartDetectOnHit& part);
    void ShowHit(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part, const Vector3& pointHit);
    bool PlayHitEffect(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part, const Vector3& pointHit);
    Routine ShowHitLater(Handle<PlayerController> player, Vector3 point, Handle<RovivuPartDetectOnHit> part,
                         bool isUsingHowl);
    void DrawMiss(const Shot& shot, const Vector3& end, int order);
    void FollowFreeHit(const Shot& shot, const Vector3& point, float trailSize, int order);
    // battle/shots/LightningShot.cpp
    void StrikeChain(const Shot& shot, const Handle<RovivuPartDetectOnHit>& first);
    void StrikeLink(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part);
    // battle/shots/ArrowShot.cpp
    void ResolveArrow(Shot& shot, Arrow& arrow);
    void ArrowHitRovivu(const Shot& shot, Arrow& arrow, const BulletHit& hit, bool isLast);
};

}  // namespace QProject
