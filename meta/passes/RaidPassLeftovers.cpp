/*
 * Grants rewards at once and keeps them listed in the raid pass record until the player has
 * confirmed a message about them. Give hands out each one, adds it to untoldRewards, saves, and
 * calls Tell, which queues a popup request unless one is waiting already. When the request is
 * called, it shows the list as it stands then, and the OK button empties it and saves again. The
 * list is in the saved record and the queued flag in session state, so Tell can be called any
 * number of times and asks again while something is untold.
 */
#include "meta/passes/RaidPassLeftovers.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "flow/map/MapGreetings.h"
#include "meta/cards/CardSystemController.h"
#include "meta/offers/PackGun.h"
#include "meta/passes/PassGrants.h"
#include "meta/passes/PassSystem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

struct LeftoversMessage {
    // True from the push until the request is called or dropped.
    bool isQueued = false;
};
bool& IsQueued() {
    return sessionState<LeftoversMessage>().isQueued;
}

std::string NameOf(const RaidPassReward& reward) {
    constexpr int kTextCash = 5172, kTextGold = 5081, kTextCards = 102233;
    const std::string kind = toLower(reward.reward);
    const int item = parseOr(reward.itemid, 0);
    if (kind == "cash") return QUtil::GetString(kTextCash);
    if (kind == "gold") return QUtil::GetString(kTextGold);
    if (kind == "card")
        return format("{0} ({1})", QUtil::GetString(kTextCards),
                      CardSystemController::GetCardRarity_Localized(CardRarity(item)));
    if (kind == "box") {
        const std::string name = Tables().configBoxDetail()->GetRecordById(item)->boxName;
        return ResourceStringController::GetLocalizedString(name, name);
    }
    // What is left counts as a skin: the kind "skin" names it in itemid, any other kind is itself
    // the name. Without a skin number, both halves of the text use skin 0.
    const PackGun skin(kind == "skin" ? reward.itemid : reward.reward);
    return format("{0}: {1}", NameOfSkin(skin.picName, 0), NameOfSkin(skin.picName, skin.skin.value_or(0)));
}

/// A line for each kind.
std::string ListOf(const List<RaidPassReward>& rewards) {
    // Summed by the shown name, so cash of 100 and of 50 make one line with 150, while cards of
    // two rarities with different names keep a line each.
    OrderedMap<std::string, int> amounts;
    for (const RaidPassReward& reward : rewards) {
        const std::string name = NameOf(reward);
        amounts.set(name, amounts.get(name, 0) + reward.value);
    }
    List<std::string> lines;
    for (const auto& [name, amount] : amounts)
        lines.add(amount == 1 ? name : format("{0}: {1}", name, QUtil::GetStringFormatNum(amount)));
    return join(lines, "\n");
}

void ShowMessage() {
    constexpr int kTextTitle = 936000, kTextMessage = 935121;
    // The list is emptied here and not when the message appears, so a game closed before the
    // button is pressed still has it in the record.
    const auto read = [] {
        PassSystem::RaidPassData().untoldRewards.clear();
        PassSystem::RaidPassData().SaveDataPass();
        QMessageBox::Hide();
    };
    BlockRayCast::BlockUntilRead();
    QMessageBox::Show(
        QMessageType::OKBtnOnlyNoExit, QUtil::GetString(kTextTitle),
        format(QUtil::GetString(kTextMessage), ListOf(PassSystem::RaidPassData().untoldRewards)), read);
}

}  // namespace

void RaidPassLeftovers::Give(const List<RaidPassReward>& rewards) {
    for (const RaidPassReward& listed : rewards) {
        // The same converted reward is granted and listed, so the message names what the player
        // got and not what the table said.
        const RaidPassReward reward = PassGrants::AsGiven(listed);
        PassGrants::GiveUnasked(reward);
        PassSystem::RaidPassData().untoldRewards.add(reward);
    }
    PassSystem::RaidPassData().SaveDataPass();
    QSystem::instance()->SaveGameLocal();
    Tell();
}

void RaidPassLeftovers::Tell() {
    // Leaves before the flag is set, so a call made in special space doesn't keep a later one from
    // queueing.
    if (PassSystem::RaidPassData().untoldRewards.empty() || EventShortTimeController::IsInSpecialSpace())
        return;
    MapGreetings::TakeForPrize();
    // Tests and sets the flag in one step. Rewards added while a request waits need no second one,
    // as ShowMessage reads the list when it runs.
    if (std::exchange(IsQueued(), true)) return;
    PopupController::PopupObject request;
    request.PopupName = POPUP_NAME::BATTLEPASSBANNER;
    request.PopupType = PopupController::POPUP_TYPE::MESSAGEBOX;
    request.CallPopup = [](const PopupController::Values&) {
        // Lowered first, so that rewards given from here on can queue a message of their own. With
        // an empty list no message box opens, and the request has to be popped here.
        IsQueued() = false;
        // A backup may have taken the record's place.
        PassSystem::RaidPassData().untoldRewards.empty() ? PopupController::Instance()->Pop() : ShowMessage();
    };
    request.Dropped = [] { IsQueued() = false; };  // another visit brings it
    PopupController::Instance()->Push(std::move(request));
}

bool RaidPassLeftovers::IsMessageDue() {
    return IsQueued() && GUIManager::IsLastestView("Screen_WorldMapView");
}

}  // namespace QProject
