#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "ui/framework/Parameters.h"

namespace engine {
class Sprite;
}

namespace QProject {

class GuiController;
class IShowDmgTarget;
class ManualScale;
enum class DamageType : std::int32_t;
struct ConfigCardRecord;

/// The older screens, among them the controls of a battle. Each has a controller in the template of this
/// class, and is shown by it: `GuiManager::Show(GuiManager::Instance()->uiResultControl)`.
///
/// All of them lie in one canvas, where only touch areas take touches. A screen with other buttons has a
/// canvas of its own at its root.
class GuiManager : public Component, public empty::OfGuiManager {
public:
    static Handle<GuiManager> Instance();  ///< there is one for the whole run

    // --- Older screens -------------------------------------------------------------------------------------

    /// Makes the screen when it is shown for the first time. No controller, or one without a template:
    /// nothing happens.
    static void Show(const Handle<GuiController>& controller,
                     const Wrenkit::UI::Parameters& parameters = Wrenkit::UI::With());
    /// The screen stays, shrunk to nothing.
    static void Hide(const Handle<GuiController>& controller,
                     const Wrenkit::UI::Parameters& parameters = Wrenkit::UI::With());
    static void Toggle(const Handle<GuiController>& controller);  ///< one that was shown or hidden before

    static void ShowBattleControllers();
    static void HideMainControls();
    static void Preload_UIResultControl();

    // Set in the template.
    Handle<SceneObject> _UIcamera;           ///< the canvas of all older screens
    Handle<GuiController> mainUIController;  ///< the controls of a battle
    Handle<GuiController> playerBehitController, shotPopupController, comboController, radaController,
        uiPlayerSettingController;
    Handle<GuiController> uiResultControl;
    Handle<ManualScale> manualScale;  ///< the shape of the screen

    // --- The world map -------------------------------------------------------------------------------------

    static bool IsWorldMapActive();  ///< the map is on top of the full screens
    /// The same, and nothing covers it.
    static bool CheckOnWorldMap();
    /// A panel of the map itself lies over it, such as the introduction of an event.
    static bool IsPanelOverMap();
    static void ResetHistory();  ///< back to the bare world map
    /// A screen closes: the same click shall not reach the map.
    static void HideHide();

    /// Older panels that cover the map while they are active.
    List<Handle<SceneObject>> panelsOverMap;
    Handle<SceneObject> curDialogShow;  ///< the older dialog that is open

    // Screens to show again on the next arrival at the map ...
    bool autoShowQ = false;  ///< the daily quests
    bool autoShowMonkeyEvent = false, autoShowBossChallengeEvent = false, autoShowTrialMissionEvent = false;
    bool autoShowView = false;
    // ... where they are held back for some frames.
    bool delayShowQ = false;
    bool delayShowMonkeyEvent = false, delayShowBossChallengeEvent = false,
         delayShowTrialMissionEvent = false;
    bool delayShowView = false;
    static bool HasPendingPopup();  ///< one of them is still to come

    // --- Over the battle -----------------------------------------------------------------------------------

    /// The number that rises from a hit, if the player's settings want it.
    static void ShowDamage(double damage, DamageType damType, const Vector3& pos, bool toxic = false,
                           bool recover = false, const Handle<IShowDmgTarget>& zb = nullptr,
                           bool isMain = true);
    static bool IsDamageShown(double damage, DamageType damType, bool toxic, bool recover);
    static void ShowTokenDrop(int amount, const Handle<Sprite>& sprite, const Vector3& position);

    // Places on the screen, in the space that all canvases share.

    static Vector3 GetHPUIPosition(const Vector3& worldPosition);
    /// Above the target's head; of a big one the bar along the top, unless the head is asked for. Far outside
    /// of the screen when it is behind the player. `cacheOriginPos` gets the point in the scene.
    Vector3 GetHPUIPosition(const Handle<IShowDmgTarget>& target, Vector3& cacheOriginPos,
                            bool forceOnRovivuHead = false);
    /// Where the last hit took its share from the health bar. `offsetX` gets how far that is from the middle;
    /// a big target leaves it alone.
    Vector3 GetHPUIPosRatio(const Handle<IShowDmgTarget>& target, float& offsetX);
    static bool IsFrontofPlayer(const Handle<SceneObject>& target);

    // Places and widths of the bars. The unit is half the height of the screen.
    float appearOffsetY = 0.15f;
    float sizeMulti = 0.095f;
    float appearOffsetYBoss = 0.04f;
    float sizeMultiBoss = 1;  ///< a share of the bar along the top

    // --- Which older popups were shown ---------------------------------------------------------------------

    static void TrackShowPopup(const Component& popup);
    static void RemoveTrackShowPopup(const Component& popup);
    static std::string_view PopLastShowedPopup();  ///< a short name for statistics; empty when it has none

    // --- Short ways to other screens -----------------------------------------------------------------------

    static void ShowWeaponShop();
    static void ShowWeaponShop(int gunid, bool showChallengTutor = false);
    static void ShowSupplyDepot();
    static void ShowTowerPassView();
    static void ShowTowerInfoView();  ///< once everything that the tower needs is on the device
    static void ShowCardInfoView();
    static void ShowQuest();
    static void ShowRaidBoss();
    static void ShowShopBank();
    static void ShowEventLiveOps();
    static void ShowNotice();

    using Next = std::function<void()>;  ///< when the player has seen the card
    static void ShowUnlockCardView(const Shared<ConfigCardRecord>& configCard, Next onNext = {});
    static void ShowUpgradeCardView(const Shared<ConfigCardRecord>& configCard, Next onNext = {});
    static void ShowUpgradeCardView(const List<Shared<ConfigCardRecord>>& configCards, Next onNext = {});
    static void ShowUpgradeCardView(int idCard, Next onNext = {});

    // To the screens before a battle.
    static void RaidbossBoss_Refresh();
    static void BattleEquipmentEnterBattle();
    static void BattleEquipmentUpdateRBTicket();
    static void BattleEquipmentShowBoostBonus();
    static void BattleEquipmentOnPlayClick();
    static void BattleEquipmentRemoveDroneNotice();  ///< the player has seen the new drone

    void DeactiveObject(const Handle<SceneObject>& obj);  ///< with all its children, after a second

    void created() override;
    void frame() override;

private:
    void LoadingSceneStart();
    void LoadingSceneEnd();
    void ReopenScreen();
    Routine SwitchOffLater(Handle<SceneObject> object);
    static float BossRatio();

    int curCountFrame = 0;              ///< since the arrival at the map
    List<std::string> listShowedPopup;  ///< classes, the latest last
    bool ignore1stTimeSale = true;
    Vector3 showHpUIPosition;                     ///< the last one that was found
    float oldHpSliderTemp = 1, hpSliderTemp = 1;  ///< shares of health at the last hit
};

}  // namespace QProject
