#pragma once

#include <limits>
#include <optional>

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "data/UserRecords.h"
#include "engine/math/Vector2.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
}

namespace QProject {

class BoTextureDu;
class CityMap;
class ControlMapDragCtrl;
class ControlPointMap2DCtrl;
class PlayerInfoItem;
class QSystem;
class SupplyBoxFlow;
class TutorialHand;
class TutorialNode;
enum class BoostItems : std::int32_t;
enum class MissionType : std::int32_t;
enum class POPUP_NAME : std::int32_t;
struct ControlMapEvent;
struct DefaultIconConfig;
struct RecommendRecord;

/// The world map: the missions and features that the player can choose from. Its screen is made once and
/// stays for the whole run, also during battles.
///
/// A click on a point calls the operation here that bears the name of its feature. All others command the map
/// through ControlMapHelper.
class ControlMapView : public View, public empty::OfControlMapView {
public:
    static Handle<ControlMapView> instance();  ///< none before the map was shown

    // --- Clicks and popups: for all screens ---------------------------------------------------------------

    /// A click counts as answered up to this frame: the map ignores it, and no popup opens by itself.
    static int& countFrameClick() { return sessionState<Run>().answeredUpTo; }
    static void UpdateCountFrameClick();  ///< something closes: the same click shall not reach the map
    static void FixCountFrameClick();     ///< the map takes clicks again at once
    static bool TakesClicks();
    static bool HoldsPopups();  ///< no popup shall open by itself now

    // --- What it opens by itself (MapPopups.cpp) ----------------------------------------------------------

    static void StopUpdateCheck();
    static void OpenPopupToRemindSyncData();
    static void OpenRemindSyncPopup();
    static void DoSaveDataBecausePopupRemind();
    static void CheckUpgradeGunSuggestion();
    static void ShowBoostInfo(BoostItems item);
    static void CheckDeepLinkGift();

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<SceneObject>
        obListPos;  ///< its children are the slots; those of features are named by their place
    Handle<SceneObject> fixedSlots;  ///< more slots of features, which stay in sight however the map is moved
    Handle<CityMap> city;            ///< below them
    Handle<SceneObject> root;        ///< is dragged
    Handle<SceneObject> map;         ///< is zoomed
    Handle<ControlMapDragCtrl> dragCtrl;
    Handle<SceneObject> Enviroments_Flame, Enviroments_Snow, Enviroments_Cloud;
    Handle<BoTextureDu> botexture;  ///< textures of which a battle has no need; may be missing
    int unlock2MissionAt = 0, unlock3MissionAt = 0;  ///< won missions from which so many are shown at once
    Handle<TutorialNode> tutorialNode12, tutorialNode40;  ///< on the way to the armoury; may be missing
    float mapScaleMin = 1, mapScaleMax = 1;
    float mapScaleOffset = 0;  ///< so near to its bounds the zoom springs back

    // --- Missions and features (MapIcons.cpp) -------------------------------------------------------------

    void Refresh();  ///< lists and places everything anew
    const List<Handle<ControlPointMap2DCtrl>>& MapPoints() const { return mapPoints; }
    const List<Handle<ControlPointMap2DCtrl>>& GetListIconMissionOnMap() const { return listGoIconMission; }
    Handle<ControlPointMap2DCtrl> GetIconMissionOnMap(int battleid) const;
    Handle<ControlPointMap2DCtrl> GetLastWinIcon() const { return lastWinMissionIcon; }
    Handle<ControlPointMap2DCtrl> GetShopBankPoint() const { return PointOf("Payment"); }
    void CheatMission(int mission);  ///< as if all up to it were won
    void TestInitIconMission();      ///< every mission gets a new place
    void CountBoosterRemainTime();   ///< ends the boosters whose time is over

    int lastWinMission = 0;        ///< set by the result of a battle: its icon says goodbye
    bool waitForInitIcon = false;  ///< it does so now

    // --- Into a battle (EnterBattle.cpp) ------------------------------------------------------------------

    void Battle(int idMark);
    void PlayNextMission();        ///< the one that the tutorial's hand would point at
    bool IsPlayerTooWeak() const;  ///< for that one
    void QuickPlay();              ///< for the auto-play bot
    void RaidBoss();
    void Battle_FarmMode();
    void TowerMode();
    bool unlockTower = false, unlockFarm = false;  ///< their points are shown, from then on
    void ForceUnlockTower() { unlockTower = true; }
    void CardSystem();
    // What a loading would change here. Loadings hide and refresh the map by its game state instead.
    void LoadingSceneStart();
    void LoadingSceneEnd();

    // --- To other screens (MapShortcuts.cpp) --------------------------------------------------------------

    void Shop(int idMark);
    void OpenShop();
    void Payment(int idMark);
    void OpenStore() { Payment(0); }
    // Both only tell the statistics.
    void AddMoreClickCash();
    void AddMoreClickGold();
    void Quest(int idMark);
    void OpenQuest() { Quest(0); }
    void TimingGift();
    void Buff();
    void GiftCode();
    void EventRank();
    void Underconstruction();
    void QuitBtnClick();
    static void CallOpenNewSettingPopup();
    void AfkIconClick(Handle<SceneObject> clickPoint);  ///< the popup of the idle rewards grows out of it
    void CallDailyBonusOpenDialog();                    ///< queues the day's gift, when there is one
    bool PushDailyBonus = false;                        ///< it has been queued
    Handle<SupplyBoxFlow> current_SupplyBox() const;    ///< how the supply box's icon comes and goes
    void OpenUserProfile();
    void UpdatePlayerProfile();  ///< the player has another name or picture

    // --- The older offers, which open nothing any more (MapOffers.cpp) ------------------------------------

    void LoadPromoPackageBinary();
    void ReloadPromoPackageBinary();  ///< if it was loaded
    void TryOpenRecommendPackNoAdsOffer();
    /// Notes the request; that for a starter pack at most twice a minute.
    void TryOpenPromoPackDialog(RecommendPackMng::TYPE type, int pack, int forcedPack, POPUP_NAME name);
    void ShowCustomPackAtWorldmap();  ///< requests as many as this visit may have
    void ShowCustomPacksFollowRulesAtWM(int maxPackToShow, const List<POPUP_NAME>& packCollection);
    static List<int> GetRandomPermanentPackId(int length);  ///< 0 for each that is lacking
    void CallOpenEventPacks();
    void OpenStreetVendorOffers();
    void CheckValidSpecialOfferForm2();
    static bool HasRecommendPack();  ///< true while there is none
    void HideFirstPurchasePackBtn();
    Routine TryOpenFirstPurchaseDialog(float waitTime);  ///< brings that button back, once the map is free
    void CancelPopupSpecialOfferRunning() { isReqCancelSpecialOfferBacgroundRunning = true; }
    static bool& IsRunningPopupSpecialOffer() { return sessionState<Run>().isRunningPopupSpecialOffer; }
    static bool& IsRunningPopupSpecialOfferForm2() {
        return sessionState<Run>().isRunningPopupSpecialOfferForm2;
    }
    // Switched off for good.
    static constexpr bool ShowSpecialJourneyPack() { return false; }
    static constexpr bool ShowBattlePassPack() { return false; }

    Handle<engine::Button> firstPurchaseBtn;  ///< may be set in the template
    Shared<RecommendRecord> promosCof;        ///< the player's present starter promotion
    int lastpromo = -1;                       ///< the one last requested ...
    float lasttimepromoopen = 0;              ///< ... and the real time of that
    int visitWorldmapCounter = 0;
    bool isReqCancelSpecialOfferBacgroundRunning = false, isPopupStreetVendorScheduled = false;
    bool hasShownSpecialJourneyPack = false, hasShownBattlePassPack = false;

    // --- The tutorial's hand ------------------------------------------------------------------------------

    Handle<QProject::TutorialHand> TutorialHand();       ///< made on first use
    std::optional<MissionType> CurrentTypeTutorialHand;  ///< what it points at; none: it is hidden
    int cacheBattleInfoIDForTutorial = 0;                ///< the mission that it points at

    void PreRender() override;
    void Show() override;
    void Hide() override;

    void created() override;
    void enabled() override;
    void disabled() override;
    void frame() override;
    void destroyed() override;

private:
    /// Holds for the whole run.
    struct Run {
        Handle<ControlMapView> instance;
        int answeredUpTo = 0;
        // Somebody waits for an answer, or plays something.
        bool isOpenningRateAppDialog = false;
        bool waitingbackfromquest = false;
        bool waitForPopupLoadData = false;
        bool isRunningPopupSpecialOffer = false, isRunningPopupSpecialOfferForm2 = false;
        std::optional<int> IsForceUpdate;  ///< what the store's version asks for, once that is known
        RoutineHandle CheckUpdateGameCoroutine;
    };
    using Point = Handle<ControlPointMap2DCtrl>;

    // ControlMapView.cpp
    void Dispatch(const ControlMapEvent& command);
    void OnMissionsChange();
    Routine WhenEnabled();
    void VisitFirstTime();
    void OnMemoryLow();
    void VisitFromBattle();
    void StartEventsWhenKnown();
    void UpdateWeather();

    // MapPopups.cpp
    static Routine CheckForceUpdate();
    static Routine ActionForceUpdate();
    static Routine ActionRecommendUpdate();
    static Routine ShowRecommend();

    // MapIcons.cpp
    void AddTutorialNodes(const Point& point, bool hasBoss);
    void InitDataMission(int count);
    void InitIconMission();
    bool AddMissionIconOnMap(const MisssionInfo& mission, MissionType type);
    Handle<SceneObject> SlotOf(int battle);
    Handle<SceneObject> PlaceOf(int battle) const;
    void ShowWins();
    void SayGoodbye(int battle);
    void Welcome(int battle);
    void InitIconDefault();
    void AddDefaultIconOnMap(const DefaultIconConfig& row);
    void InitTemplatePoints();
    Point PointOf(std::string_view function) const;
    void UpdateMap();
    void OnMapScale(float delta);
    void OnPinch(float delta);
    void OnMapDrag(Vector2 delta);

    // MapShortcuts.cpp
    void InstanceHB4Items();  ///< the widgets in its corners

    // MapHand.cpp
    void UpdateHand();
    Point EasiestMission() const;
    bool AsksTooMuch(const Point& mission) const;
    Point ModeInstead();
    Point RaidInstead();
    void HideHand();

    // EnterBattle.cpp
    void CheckLoadingFailedLastSession();

    Handle<QSystem> system;
    Handle<PlayerInfoItem> playerInfo;
    List<Point> mapPoints;          ///< all
    List<Point> listGoIconMission;  ///< missions only
    List<int> listMissionOnMap;     ///< battles that had an icon before
    Point lastWinMissionIcon;
    bool firstTimeInitMissionIcon = true;
    bool addAutoNodeTuto = false;  ///< one of the icons has the node of the older tutorial

    float currentMapScale = 1;
    Vector2 dragLimit;

    Handle<QProject::TutorialHand> hand;
    bool showHandTutorialDone = false;                            ///< in this visit
    float timeTargetMission = std::numeric_limits<float>::max();  ///< real time from which the hand may come
    float iconsStandFrom = 0;                                     ///< real time; before it they come and go
    float timerupdate = 0;                                        ///< real time of the next look around
    bool checkingstartevent = false;  ///< waits for the server, to start the events
    bool isAfterLoading = false;      ///< the map comes back from a loading, not from another screen
    bool hasCountedSupplyBox = false;
    bool doneShowPopUp = false;  ///< what opens once a visit was offered
};

}  // namespace QProject
