#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class BackKeyHandler;
class Box;
class Button;
class Column;
class Image;
class Label;
class Row;
class Sprite;
class Toggle;
}  // namespace engine

namespace QProject {

struct GiftRewardData;
struct ItemConfig;

enum class QMessageType : std::int32_t {
    Information = 1,
    Question = 2,
    OKBtnOnly = 3,
    Blank = 4,
    QuestionBuyWithPrice = 5,
    CustomOfferWall = 6,
    ExitGame = 7,
    CustomRateApp = 8,
    QuestionBuyWithPrice_Simple = 9,
    GetReward = 10,
    GDPRQuestion = 11,
    GDPROKOnly = 12,
    BuyGun = 13,
    FinishQuest = 14,
    AskPermission_Notification = 15,
    IncreasePower = 16,
    OKBtnOnlyNoExit = 17,
    OKBtnOnlyNoBackkey = 18,
    SpendGoldWithRemind = 19,
    SpendGold = 20
};

/// The one message box, above all screens. Showing it again replaces what it says.
///
/// Its answers run actions, which close it themselves with `Hide` when they want that; the close button
/// closes it in any case. From then on no answer counts any more.
class QMessageBox : public Component {
public:
    using Action = std::function<void()>;
    using GiftRewards = List<Shared<GiftRewardData>>;

    /// Everything that a message can say and ask.
    struct Content {
        QMessageType type = QMessageType::Information;
        std::string title;  ///< shown in capitals
        std::string caption;
        Action yes, no, tri;
        int textAnchor = kMiddleCenter;    ///< 0 upper left to 8 lower right
        bool showItem = false;             ///< the row that `ShowItem` has filled
        std::function<void(bool)> remind;  ///< told, with yes, whether to remind the player again
        bool showCloseBtn = true;
        Shared<ItemConfig> itemConfig;  ///< of a gun on sale
        GiftRewards giftRewards;
    };
    static constexpr int kMiddleCenter = 4;

    static void Show(Content content);
    static void Show(QMessageType type, std::string title, std::string caption, Action yes = {},
                     Action no = {});
    static void Show(QMessageType type, std::string title, std::string caption, Action yes, Action no,
                     Action tri, int textAnchor = kMiddleCenter, bool showItem = false,
                     bool showCloseBtn = true);
    /// The buttons keep their own texts.
    static void ShowCustom(QMessageType type, std::string title, std::string caption, Action yes, Action no,
                           const std::string& yesLabel = {}, const std::string& noLabel = {},
                           bool showCloseBtn = true);
    static void ShowGDPR(QMessageType type, std::string title, std::string caption, Action yes, Action no,
                         Action tri);
    static void ShowBuyGun(std::string title, std::string caption, Action yes, Action no,
                           Shared<ItemConfig> itemConfig);
    static void ShowMultiRewards(std::string title, std::string caption, Action yes, GiftRewards giftRewards);
    static void ShowSpeedGoldWithRemain(std::string title, std::string caption, Action yes, Action no,
                                        std::function<void(bool)> remind, GiftRewards giftRewards);
    static void ShowSpeedGold(std::string title, std::string caption, Action yes, Action no,
                              GiftRewards giftRewards);

    /// Fills the item row for the next message that shows it. A size of 0 keeps the icon's own.
    static void ShowItem(const std::string& strValue, Handle<Sprite> sprite, float size = 0);
    static void Hide();

    static void Create() { instance(); }  ///< ahead of its first use
    static Handle<QMessageBox> instance();
    static bool isMessageBoxShowing();
    static bool& isShowUnstableNetwork();  ///< that message is on the screen, or waits to be

    Action CloseAction;  ///< runs with the close button; for one message only

    void created() override;

    // The buttons.
    void OnBtnYes();
    void OnBtnOK() { OnBtnYes(); }
    void OnBtnNo();
    void OnBtnTri();
    void OnBtnBack();
    void OnBtnBackOnly();

    // Set in the template.
    Handle<Button> btnExit;
    Handle<Label> txtTitle, txtCaption;
    Handle<Column> groupCaption;
    Handle<Row> groupItem;
    Handle<Label> txtItem;
    Handle<Image> imgItem;
    Handle<SceneObject> GroupYesNo, GroupOK, GroupExitGame, GroupBuyGun;
    Handle<Image> mainUI;  ///< darkens what lies behind
    Handle<Box> panel;
    Handle<Label> buyGunCaption;
    Handle<Image> gunPic;
    Handle<SceneObject> cashButton, goldButton;
    Handle<Label> cashPrice, goldPrice;
    Handle<BackKeyHandler> OKBackkey;
    Handle<Toggle> ToggleRemind;

private:
    void Open(Content content);
    void Close();
    void Enter(bool fromMap);
    void LayOut(const Content& content);
    void ShowGun(const ItemConfig& gun);
    void ShowGold(const GiftRewards& rewards);
    void FitCaption();

    Action YesAction, NoAction, TriAction;
    std::function<void(bool)> Remind;
    bool isShowing = false;
    float itemWidth = 0;  ///< of the icon, as designed
    Tween entering, closing;
};

}  // namespace QProject
