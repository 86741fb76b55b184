/*
 * Leads the player from a list of weapon skins to a difficulty and into a battle for pieces of the
 * chosen skin. SetIndex stores the cell and Choose the difficulty in session state, so both
 * outlive the screen; SetDifficulty also copies the difficulty into the shared features, where
 * CheckRequired reads it. Fight leaves the skin record in those features, and ShowLastBattle finds
 * it there at the next opening to tell of the win or the loss. RestoreIndexInShop belongs after
 * Fight, as it puts back the skin index that Fight saved.
 */
#include "meta/older/events/challenge/GuiChallengeEvent.h"

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigChallengeMode.h"
#include "config/missions/ConfigPosition.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/QDefine.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "flow/battle/ControlResult.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/NarrowScreen.h"
#include "meta/older/events/challenge/GuiChallengePopupEvent.h"
#include "meta/older/events/challenge/GuiChallengeSkinItem.h"
#include "services/social/GetSocialManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/widgets/QImage.h"

namespace QProject {

namespace {

void WarnOfChallenge(int text, const std::string& yes) {
    QMessageBox::ShowCustom(QMessageType::Question, "Warning!", QUtil::GetString(text), QMessageBox::Hide,
                            QMessageBox::Hide, yes, "CANCEL");
}

}  // namespace

// --- Opening and closing ----------------------------------------------------------------------------------

void GuiChallengeEvent::ShowMe(const Parameters&) {
    cover.Take();
    // While the mode is inactive the notice takes the place of both other screens, but the last
    // battle is still reported on top of it.
    if (!QSystem::CM_IsActive()) Init_Screen_Unlock();
    ShowLastBattle();
}

// Knows that a battle was fought by currentSkinRecord still being set. After a win the popup opens
// and clears the record when it is closed; after a loss the record is cleared here, so the warning
// comes once for that battle.
void GuiChallengeEvent::ShowLastBattle() {
    constexpr int kTextLost = 5347;
    // A reference, not a copy, so that setting it to null below clears the shared record itself.
    Shared<WeaponSkinRecord>& skin = QSystem::instance()->features.currentSkinRecord;
    if (skin && QSystem::instance()->state.isWin) return GetPiecePopup->ShowPopup();
    GetPiecePopup->object().setActive(false);
    if (!skin) return;
    skin = nullptr;
    WarnOfChallenge(kTextLost, "WEAPON SHOP");
}

void GuiChallengeEvent::HideMe() {
    cover.GiveBack();
}

void GuiChallengeEvent::Hide() {
    GuiManager::Hide(OlderController<GuiChallengeEventController>());
}

// Closes whatever lies on top: first the popup with the pieces, then the skin detail, then the
// difficulty, which leads back to the skins. The notice and the list of skins have no step before
// them, so from there the whole screen hides.
void GuiChallengeEvent::OnBtnExitClick() {
    if (GetPiecePopup->object().isActive()) return GetPiecePopup->Hide();
    if (SelectDifficulty_SkinDetail->isActive()) return OnBtnCloseSkinDetailClick();
    if (Screen_UnlockInfo->isActive() || Screen_SelectSkin->isActive()) return Hide();
    Screen_SelectSkin->setActive(true);
    Screen_SelectDifficulty->setActive(false);
}

void GuiChallengeEvent::Init_Screen_Unlock() {
    constexpr int kTextLevel = 5248, kTextMode = 5249, kTextAbout = 5348;
    UnlockInfo1->setText(format(QUtil::GetString(kTextLevel), QDefine::LEVEL_UNLOCK_CHALLENGE_MODE));
    UnlockInfo2->setText(QUtil::GetString(kTextMode));
    ChallengeDescUnlock->setText(QUtil::GetString(kTextAbout));
    Screen_UnlockInfo->setActive(true);
    Screen_SelectSkin->setActive(false);
    Screen_SelectDifficulty->setActive(false);
}

// --- The skins --------------------------------------------------------------------------------------------

void GuiChallengeEvent::SetIndex(int index) {
    // The index is a cell's place among its siblings, and the same number later picks from
    // SkinRecordList and Difficulty. Cells that stand in another order than the records would
    // start the battle for the wrong skin.
    CurrentIndex() = index;
    for (const auto& cell : SkinItemList->componentsBelow<GuiChallengeSkinItem>()) {
        const bool isSelected = cell->object().siblingIndex() == index;
        cell->SetIndex(isSelected);
        // A skin can be accepted once its picture is there and as long as the player doesn't own
        // it yet.
        if (isSelected) BtnAccept->interactable = cell->IsDataDownloaded() && !cell->IsOwner();
    }
}

// Starts at Easy on each visit, whatever was chosen for this skin before. Choose also fills
// curChallengeDiffSelect, which CheckRequired needs before a fight can begin.
void GuiChallengeEvent::OnBtnAcceptClick() {
    Screen_SelectSkin->setActive(false);
    Screen_SelectDifficulty->setActive(true);
    RefreshDiffScreen();
    Choose(ChallengeDif::Easy);
}

Routine GuiChallengeEvent::ResetListGunPos() {
    co_await endOfFrame();
    // The list goes to its start first, because FocusSelectMission leaves the position alone for
    // the first few cells. The other way round, this line would undo the focus.
    SelectSkin_ScrollView->setPosition({0, 1});
    FocusSelectMission();
}

// Moves the list so that the chosen cell comes into view. The first three cells, or two on a
// narrow screen, need no move. On a wide screen cell 3 gives 3 * 285 - 311 = 544, so the list goes
// to x = -544; on a narrow one cell 2 gives 570 - 311 + 58 = 317.
void GuiChallengeEvent::FocusSelectMission() {
    constexpr float kNarrow = 128.f / 81, kCellWidth = 285, kRoomBefore = 311, kMoreOnNarrow = 58;
    const Vector2 screen = input().screenSize();
    const bool isNarrow = screen.x / screen.y < kNarrow;
    const int cellsInView = isNarrow ? 2 : 3;
    if (CurrentIndex() < cellsInView) return;
    const float offset = float(CurrentIndex()) * kCellWidth - kRoomBefore + (isNarrow ? kMoreOnNarrow : 0);
    SkinItemList->box()->setAnchoredX(-offset);
}

// Counterpart of Fight, which put the gun's skin index to 0. It finds the gun through
// CurrentIndex, so that must still be the index the battle was started with.
void GuiChallengeEvent::RestoreIndexInShop() {
    const auto& skins = choice().SkinRecordList;
    if (CurrentIndex() >= skins.size()) return;
    if (SkinData* skin = User().GunSkinData().find(skins[CurrentIndex()]->picName))
        skin->CurrentIndex = choice().CurSkinIndex;
}

int GuiChallengeEvent::GetGunID(std::string_view picName) {
    const auto gun = Tables().configItem()->GetConfigByName(picName);
    return gun ? gun->idItem : -1;
}

// --- The difficulty ---------------------------------------------------------------------------------------

void GuiChallengeEvent::RefreshDiffScreen() {
    if (!challenge) return;
    const auto battle =
        Tables().configBattleChallengeMode()->GetConfigByID(challenge->battleid, MissionType::Normal);
    // Without a battle or a place the map keeps the picture it had.
    const auto place = battle ? Tables().configPosition()->GetConfigByID(battle->idPosition) : nullptr;
    if (place) PicMap->SetSpriteName(place->picAtPos + "0");
    std::string task = QSystem::GetChallengeMissionDes(challenge->gunid);
    if (QSystem::instance()->state.isUseCheat) task += format(" (Challenge {0})", challenge->ID);
    if (!task.empty()) SelectDifficulty_Description->setText(task);
}

void GuiChallengeEvent::Choose(ChallengeDif difficulty) {
    // The list may be shorter than the number of skins, so it grows with Easy up to the chosen
    // cell. With 4 entries and cell 5, two are added, and index 5 is then valid here and in
    // SetDifficulty.
    List<ChallengeDif>& chosen = choice().Difficulty;
    while (chosen.size() <= CurrentIndex()) chosen.add(ChallengeDif::Easy);
    chosen[CurrentIndex()] = difficulty;
    SetDifficulty();
}

// Needs an entry for the current cell, which Choose provides. Difficulties count from 1 and
// buttons from 0: for Hard, which is 3, the button at index 2 is disabled and the others can be
// pressed.
void GuiChallengeEvent::SetDifficulty() {
    const int difficulty = int(choice().Difficulty[CurrentIndex()]);
    for (int i = 0; i < BtnDifficulties.size(); ++i) BtnDifficulties[i]->interactable = i + 1 != difficulty;
    ShowStars(QSystem::GetDiffStar(difficulty));
    PieceReward->setText(std::to_string(QSystem::GetCurPieceNum(difficulty)) + " x");
    QSystem::instance()->features.curChallengeDiffSelect = difficulty;
}

// Up to three stars are shown one by one, and 0 shows none. A greater or negative count gives a
// number and a single star: 5 becomes "5 x" with otherStar behind it.
void GuiChallengeEvent::ShowStars(int count) {
    constexpr int kMostShown = 3;
    constexpr float kGap = 5;
    const bool isCounted = count < 0 || count > kMostShown;
    firstStar->setActive(!isCounted && count >= 1);
    secondStar->setActive(!isCounted && count >= 2);
    thirdStar->setActive(!isCounted && count >= 3);
    otherStar->setActive(isCounted);
    lbnumofstars->object().setActive(isCounted);
    if (!isCounted) return;
    lbnumofstars->setText(std::to_string(count) + " x");
    // Measured after the new text is set, since the star's place depends on its width. With the
    // label at x = 10, a width of 30 and a star 45 wide, the star goes to 10 + 30 + 5 + 22 = 67;
    // the half is rounded down.
    const float width = lbnumofstars->preferredWidth();
    lbnumofstars->box().setWidth(width);
    otherStar->setLocalPosition(
        {lbnumofstars->object().localPosition().x + width + kGap + float(int(otherStar->box()->width()) / 2),
         otherStar->localPosition().y, 0});
}

void GuiChallengeEvent::OnBtnCloseSkinDetailClick() {
    SelectDifficulty_SkinDetail->setActive(false);
}

// Must not be called without a challenge, which OnBtnFightClick makes sure of. A missing gun is
// reported before a weak one, as its level matters only once it is owned.
ChallengeRequired GuiChallengeEvent::CheckRequired() const {
    const std::array<int, 4> stars = {challenge->star_easy, challenge->star_normal, challenge->star_hard,
                                      challenge->star_nightmare};
    const int difficulty = QSystem::instance()->features.curChallengeDiffSelect;
    if (!User().Inventory().contains(challenge->gunid)) return ChallengeRequired::OwnedGun;
    // Easy is 1 and stands at index 0, so Hard reads star_hard at index 2. A difficulty outside 1
    // to 4 makes at() throw.
    const int needed = stars.at(std::size_t(difficulty - 1));
    return QUtil::GetGunLevel(challenge->gunid) < needed ? ChallengeRequired::UpgradeGun
                                                         : ChallengeRequired::Ok;
}

void GuiChallengeEvent::OnBtnFightClick() {
    constexpr int kTextNoGun = 5332, kTextWeakGun = 5333;
    const auto& skins = choice().SkinRecordList;
    if (!challenge || CurrentIndex() >= skins.size()) return;
    switch (CheckRequired()) {
        case ChallengeRequired::OwnedGun:
            return WarnOfChallenge(kTextNoGun, "WEAPON SHOP");
        case ChallengeRequired::UpgradeGun:
            return WarnOfChallenge(kTextWeakGun, "UPGRADE");
        case ChallengeRequired::Ok:
            return Fight(*skins[CurrentIndex()]);
    }
}

/// With the plain gun.
void GuiChallengeEvent::Fight(const WeaponSkinRecord& skin) {
    SkinData* worn = User().GunSkinData().find(skin.picName);
    // The worn index is saved before the next line overwrites it; in the other order
    // RestoreIndexInShop would bring back 0. A gun without skin data counts as 0.
    choice().CurSkinIndex = worn ? worn->CurrentIndex : 0;
    if (worn) worn->CurrentIndex = 0;
    ControlResult::ResetScore();
    // The popup shows this number after a win, so pieces from an earlier battle must not remain in
    // it.
    GuiChallengePopupEvent::gunpiece() = 0;
    QSystem& system = *QSystem::instance();
    system.features.currentSkinRecord = choice().SkinRecordList[CurrentIndex()];
    system.SetMissiontype(MissionType::Challenge);
    Hide();
    ControlMapHelper::ShowBattleNotification();
    GetSocialManager::ReInit();
}

void GuiChallengeEvent::AutoScale34() {
    if (!IsNarrowScreen()) return;
    constexpr float kNarrower = 0.82f;
    BtnExit->setLocalScale({0.8f, 0.8f, 1});
    BtnExit->setLocalPosition({29, 281, BtnExit->localPosition().z});
    Screen_UnlockInfo->setLocalScale({0.87f, 0.87f, 1});
    for (const Handle<SceneObject>& part : {Screen_SelectSkin, Screen_SelectDifficulty}) {
        part->setLocalPosition({0, 15, 0});
        part->setLocalScale({0.87f, 0.95f, 1});
    }
    // The width is multiplied by itself, so this may run only once for each screen, as it does
    // from started(). A second run would leave 0.82 * 0.82, about 0.67 of the width.
    Box& window = *SelectSkin_ScrollView->object().box();
    window.setWidth(window.width() * kNarrower);
}

DESCRIBE(GuiChallengeEvent, Component) {
    FIELDS(Screen_UnlockInfo, Screen_SelectSkin, Screen_SelectDifficulty, UnlockInfo1, UnlockInfo2,
           ChallengeDescUnlock, SkinItemList, SelectSkin_ScrollView, BtnAccept, PicMap,
           SelectDifficulty_Description, SelectDifficulty_SkinDetail, BtnDifficulties, firstStar, secondStar,
           thirdStar, otherStar, lbnumofstars, PieceReward, GetPiecePopup, BtnExit);
    OPERATIONS(OnBtnExitClick, OnBtnAcceptClick, OnBtnEasyClick, OnBtnNormalClick, OnBtnHardClick,
               OnBtnCloseSkinDetailClick, OnBtnFightClick);
}
DESCRIBE(GuiChallengeEventController, GuiController) {}

}  // namespace QProject
