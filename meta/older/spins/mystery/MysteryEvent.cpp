/*
 * Runs the screen of the mystery spins from opening to the message about the prize. ShowBoard
 * rebuilds the draw and the board for the current spin. A press goes through DoPurchase, a short
 * pause, Spin, the board's running light and ReceiveReward. The reward is bought and booked before
 * the light starts, so the animation only shows a result that is already fixed. isBusy spans that
 * path and holds off another purchase, closing, a change of board and a reset.
 */
#include "meta/older/spins/mystery/MysteryEvent.h"

#include "core/definitions/DamageType.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/SkinTrialManager.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/events/EventStatics.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/older/spins/mystery/KillTrak.h"
#include "meta/older/spins/mystery/MysteryBoard.h"
#include "meta/older/spins/mystery/MysteryEventController.h"
#include "meta/older/spins/mystery/MysteryPrize.h"
#include "meta/wheels/SpinRewardItem.h"
#include "net/bundles/DownloadManager.h"
#include "skills/SkillManager.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {
bool OpensAfterTurn(const ConfigMysteryRewardRecord& row, int wins) {
    return row.availableAfterTurn <= wins;
}
}  // namespace

// --- Opening and closing ----------------------------------------------------------------------------------

void MysteryEvent::ShowEvent() {
    object().setActive(true);
    cover->setActive(false);
    CheckActiveNewSpin();
    ShowBoard();
    CheatBtn->setActive(QSystem::instance()->state.isUseCheat);
    LbEventName->setText(std::string(EventStatics::currentMysteryEventLogName));
    GuiManager::TrackShowPopup(*this);
}

void MysteryEvent::ShowBoard() {
    const int spin = MysteryEventController::CurSpinId();
    // The draw has to be new before the calls below, as CreateReward and UpdatePrice work from it.
    draw = MysteryDraw(spin, OpensAfterTurn);
    board->CreateReward(draw);
    UpdatePrice();
    CheckKillTrak();
    const auto last = draw.configs.empty() ? nullptr : draw.configs.last();
    // Goes by the last row of the table alone. The null check comes first because a board may have
    // no rows.
    skillsetFeature->setActive(last && last->type == int(MysteryRewardType::GunSkin) &&
                               SkillManager::GetSkillSetOfGun(last->picName, last->subId) !=
                                   DamageType::Normal);
    SkinTrialManager::Instance().Init();
    const bool canTry = QSystem::GetDemoSkillStyle() != 0 || SkinTrialManager::Instance().CanBeActive();
    // The trial is offered on the main board alone, and only once its bundle is on the device.
    TrialBtn->setActive(spin == 0 && canTry && DownloadManager::IsBundleCached("Slum_V1.qvobj"));
}

void MysteryEvent::frame() {
    constexpr int kTextTimeLeft = 5273;
    MysteryBoard::ShowTimeLeft(LbEventInfo, QUtil::GetString(kTextTimeLeft));
}

void MysteryEvent::Hide() {
    ControlMapHelper::UpdateCountFrameClick();
    // A spin under way keeps the screen open, since ReceiveReward still has to settle the prize
    // and free the button.
    if (isBusy) return;
    killTrak->Store();
    GuiManager::HideHide();
    QSystem& system = *QSystem::instance();
    system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    ControlMapHelper::SetWaitingbackfromquest(false);
    // The flag is cleared as it is read, so one request leads to one rating popup.
    if (std::exchange(system.features.isShowRate, false)) GUIManager::ShowPopupRating();
    object().setActive(false);
}

/// What is still owed comes with the next visit to the map.
void MysteryEvent::disabled() {
    // Hide and DoPurchase both refuse while the flag is up, so one left over from an interrupted
    // spin would lock the screen at the next visit.
    isBusy = false;
}

// --- Spinning ---------------------------------------------------------------------------------------------

void MysteryEvent::UpdatePrice() {
    constexpr float kCoinWidth = 52;
    const std::optional<int> price = draw.GetPrice();
    PurchaseBtn->interactable = draw.CanSpin();
    // When the prices are used up, the last and highest one stays on the disabled button. A board
    // without prices shows 0, which reads as FREE without the coin.
    const int shown = price ? *price : draw.pricesList.empty() ? 0 : draw.pricesList.last();
    Lbprice->setText(shown == 0 ? "FREE" : toText(shown));
    iconDiamond->object().setActive(shown > 0);
    iconDiamond->setWidth(shown > 0 ? kCoinWidth : 0);
}

void MysteryEvent::DoPurchase() {
    constexpr float kPause = 0.1f;
    // The flag goes up at the press and not in Spin, so a second press during the pause can't buy
    // twice.
    if (std::exchange(isBusy, true)) return;
    after(this, seconds(kPause), [this] { Spin(); });
}

void MysteryEvent::Spin() {
    const Shared<ConfigMysteryRewardRecord> won = draw.Buy();
    // Without a purchase, for lack of gold or of rewards, the flag drops at once and the button
    // can be pressed again.
    isBusy = bool(won);
    if (!won) return;
    cover->setActive(true);
    board->Spin(won, [this, won] { ReceiveReward(won); });
}

void MysteryEvent::ReceiveReward(const Shared<ConfigMysteryRewardRecord>& row) {
    constexpr float kUntilMessage = 1.5f;
    LiveReward::Settle(board->showPos[row->slotId]->position());
    QSystem::instance()->SaveGame();
    // Buy has already raised the rank, but the label follows only now, so the next price doesn't
    // appear while the light still runs.
    UpdatePrice();
    // The cover and the flag stay up until the message appears. The lambda holds its own share of
    // the row, which thus lives through the wait.
    after(this, seconds(kUntilMessage), [this, row] {
        MysteryPrize::Show(*row);
        cover->setActive(false);
        isBusy = false;
    });
}

// --- The other buttons ------------------------------------------------------------------------------------

/// Only the first two boards have a text.
void MysteryEvent::ShowInfo() {
    constexpr int kTextTitle = 5743, kTextRules = 5744, kFirstLine = 8252, kLastLine = 8257;
    const int spin = MysteryEventController::CurSpinId();
    // The text holds a backslash and an n as two characters, which become real line breaks here.
    std::string text = spin == 0 ? replaceAll(QUtil::GetString(kTextRules), "\\n", "\n") : "";
    // The second board's text is put together from the six strings 8252 to 8257 with a blank line
    // between them. On other boards the loop doesn't start.
    for (int line = kFirstLine; spin == 1 && line <= kLastLine; ++line)
        text += QUtil::GetString(line) + (line < kLastLine ? "\n\n" : "\n");
    if (!text.empty())
        QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), text, QMessageBox::Hide,
                          QMessageBox::Hide);
}

void MysteryEvent::EnterTrialSkinMap() {
    if (!SkinTrialManager::Instance().CanBeActive()) return;
    Hide();
    SkinTrialManager::SpinEventEnterTrialSkin();
}

void MysteryEvent::Reset() {
    if (!QSystem::instance()->state.isUseCheat || isBusy) return;
    // Clears the progress of the current board alone. Save has to follow so that the profile
    // agrees, and ShowEvent then builds the draw and the board anew.
    MysteryEventController::Instance().CurSpinData().Reset();
    MysteryEventController::Instance().Save();
    ShowEvent();
    QSystem::instance()->SaveGameLocal();
}

DESCRIBE(MysteryEvent, Component) {
    FIELDS(root, board, killTrak, LbEventName, LbEventInfo, Lbprice, iconDiamond, PurchaseBtn, TrialBtn,
           CheatBtn, cover, skillsetFeature, btnSpinTemplate);
    OPERATIONS(Hide, DoPurchase, ShowInfo, EnterTrialSkinMap, Reset);
}
DESCRIBE(MysteryEventScreenController, GuiController) {}

}  // namespace QProject
