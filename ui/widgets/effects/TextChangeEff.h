#pragma once

#include <string>

#include "core/Game.h"
#include "core/definitions/PriceType.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"

namespace engine {
class AtlasImage;
class Image;
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

class ParNumControler;
enum class RaidBossGachaBox : std::int32_t;

/// A change that waits to be shown.
struct TextChangeEffInfo {
    std::string info;  ///< the text
    int value = 0;
    int pricetype = 0;  ///< says which icon
    bool isShowAtPos = false;
    Vector3 posShow;
    float destroyTime = 0;  ///< seconds for which it is seen
};

/// The small floating texts that show what the player has gained or spent. One central instance listens to
/// all changes and shows them in turn, each on a copy from the pool of effects. Many gains at once, as of a
/// large pack, stand together on one panel.
class TextChangeEff : public Component {
public:
    /// Whoever changes an amount leaves the change here, then raises its event: the text takes it from here
    /// and sets it back to 0. A change that shall not be seen leaves nothing.
    struct PendingChanges {
        bool isShowAtPos = false;  ///< else in the usual place
        Vector3 posShow;           ///< in the space of the bar along the top

        int gamemoney = 0, paymoney = 0, diamond = 0;
        int estWheelTicket = 0, estCoin = 0, estToken = 0;
        int eloWheelOfFortuneTicket = 0, eloExchangeSpinCrystal = 0;
        int hijackTicket = 0, raidBossTicket = 0, luckySpinnerTicket = 0;
        int tokenamount = 0, moduletokenamount = 0, techtokenamount = 0;
        int techamount = 0, techid = 0, techrare = 0, techlevel = 0;
        int expAmout = 0, questPassEXP = 0;
        int skinpartamount = 0, gunid = 0, skinid = 0;
        int boostAmount = 0, boostId = 0;
        int boxAmout = 0, boxId = 0;
        int droneNormalPart = 0, droneSpecialPart = 0;
        int droneBoxAmount = 0;
        RaidBossGachaBox raidBossGachaBox{};  ///< of `droneBoxAmount`
        int seasonPassScore = 0, energy = 0;
        int itemamount = 0;
        PriceType itemtype = PriceType(-1);  ///< of `itemamount`
        std::string itemamonttype;           ///< stands behind a gain of it: " minutes"
    };
    static PendingChanges& Pending() { return sessionState<PendingChanges>(); }

    static constexpr int NormalDroneTypeIcon = 1251, SpecialDroneTypeIcon = 1252;
    static constexpr int RaidbossGachaNormalTypeIcon = 1253, RaidbossGachaVipTypeIcon = 1254,
                         RaidbossGachaHighTypeIcon = 1255;

    // --- The central instance -----------------------------------------------------------------------------

    Handle<SceneObject> goCen;                ///< only it has one: where the texts stand
    Handle<SceneObject> received;             ///< the panel, with a grid
    Handle<ParNumControler> parNumControler;  ///< shows money in a battle
    float DELAY_PER_EFF = 0.25f;              ///< real seconds between two texts
    List<TextChangeEffInfo> listEff;          ///< waiting

    void ShowEff(const TextChangeEffInfo& change);

    void started() override;
    void frame() override;

    // --- A copy that shows one text; all authored ---------------------------------------------------------

    Handle<SceneObject> GOEff;  ///< the text with its icons
    Handle<Label> textlb;
    Handle<Image> iconItemNormal, iconGame, iconPay, iconSeasonPassScore, iconDiamond, iconBoost, iconToken,
        iconMuduleToken, iconTechToken, iconskinpart, iconEXP, iconPassEXP, wheelTicket,
        imgWheelOfFortuneTicket, imgExchangeSpinCrystal, energyImage, estCoinImage, estTokenImage,
        hijackTicketImage, raidBossTicketImage, luckySpinnerImage;
    Handle<AtlasImage> iconsBox;
    Handle<SceneObject> techItem;  ///< the cell of a tech; shown and hidden by its parent
    Handle<TweenComponent> tweenAlphaShow;
    float lenghtMove = 150;  ///< how far it rises

    void ShowOneEff(const TextChangeEffInfo& change);
    void ShowInCell(const TextChangeEffInfo& change);

private:
    static constexpr float kUsualTime = 2;

    // The handlers that do more than to name an amount and an icon.
    void GeneralItemChange();
    void SkinPartChange();
    void TechChange();
    void OnRaidbossBoxChange();
    void ChallangeNoti(std::string text);

    /// Takes a pending amount into the queue, which then waits for so many frames.
    void OnValueChange(int& amount, int icon, int frames, float time = kUsualTime);
    void Queue(std::string text, int value, int icon, int frames, float time = kUsualTime);
    void ShowInBattle(const TextChangeEffInfo& change);
    bool ShowTogether();
    static Handle<TextChangeEff> Copy(const Handle<SceneObject>& parent, float seconds);
    void Describe(const TextChangeEffInfo& change);

    void HideIcons();
    void ShowIcon(int icon);
    void ShowTech(int icon);

    float delayCounter = 0;            ///< seconds until the next text
    std::int64_t timeDelayUpdate = 0;  ///< the frame that has to pass first
    Tween tween;                       ///< the rise; of the panel its fade
};

}  // namespace QProject
