/*
 * Shows one day of the login bonus and pays its gift. Init ties the cell to a table row and must
 * come first, since Refresh and the giving methods read that row. Money is booked and reported
 * through DailyGift, and then the game is saved. Reclaim pays nothing itself: it hands the cell to
 * DailyBonusGui for an ad, and a single slot in the session state, shared by all cells, is there
 * for the one that waits.
 */
#include "meta/daily/ItemDailyBonus.h"

#include "config/ConfigManager.h"
#include "config/quests/ConfigQuest.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/daily/DailyBonusGui.h"
#include "meta/daily/DailyGift.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

Handle<ItemDailyBonus>& ItemDailyBonus::CurrentProcess() {
    struct Waiting {
        Handle<ItemDailyBonus> cell;
    };
    return sessionState<Waiting>().cell;
}

void ItemDailyBonus::Init(Shared<DailyBonusConfig> row, int currentDay, int totalDay, bool isQuestTab) {
    constexpr int kTextDay = 5174;
    config = row;
    downloadingStatus = DYNAMICLOADING_STATUS::NONE;
    const bool isCurrent = currentDay == config->day;
    const bool wasEverClaimed = User().countLastDayGift != 0;
    // The second helping is offered only among the quests, on the current day's cell, once a gift
    // has been claimed and while the day's ad is unused.
    reclaim->setActive(isQuestTab && isCurrent && wasEverClaimed && !DailyBonusGui::IsClaimDoubleReward);
    if (!isQuestTab && isCurrent) DailyGift::NoteOffered(currentDay);
    ShowIcon();
    num->setText(QUtil::GetStringFormatNum(config->num));
    const int cycle = Tables().configDailyBonus()->GetTotalGift();
    // The label counts on past the cycle: with a cycle of 28, a streak of 30 and the row of day 3
    // it shows 28 * 1 + 3 = 31.
    if (day) day->setText(QUtil::ParseString(kTextDay, cycle * divide(totalDay, cycle) + config->day));
}

/// The last days of the weeks stand out.
void ItemDailyBonus::ShowIcon() {
    // The scale is set in each case, so a cell that is initialised again for an ordinary day loses
    // an earlier enlargement.
    float scale = 1;
    if (config->day == 7 || config->day == 21) {
        icon->setSprite(GUIManager::GetSpriteBase("Icon_Gold3"));
        scale = 1.2f;
    } else if (config->day == 14 || config->day == 28) {
        icon->setSprite(GUIManager::GetSpriteRGBA("Icon_Gold5"));
        scale = 1.5f;
    } else {
        icon->setSprite(GUIManager::GetSpriteBase(config->icon));
    }
    icon->object().setLocalScale(Vector3::one() * scale);
}

void ItemDailyBonus::Refresh(int indexDay, bool isQuestTab) {
    bgDay7->setActive(config->day % 7 == 0);
    bgDay14->setActive(config->day % 14 == 0);
    // Follows the flag set for bgDay7 above, so it has to come after it. Day 14 shows both
    // backgrounds and the effect.
    specialEffect->setActive(bgDay7->isActiveSelf());
    // With index 3 the quests tick days 1 to 3, while the dialog ticks 1 and 2 and marks day 3 as
    // the one to take.
    recievedIcon->setActive(isQuestTab ? config->day <= indexDay : config->day < indexDay);
    goGot->setActive(!isQuestTab && config->day == indexDay);
}

void ItemDailyBonus::RefreshDownloadStatus() {
    waitingObj->setActive(downloadingStatus == DYNAMICLOADING_STATUS::WAITING);
    errorObj->setActive(downloadingStatus == DYNAMICLOADING_STATUS::COMPLETE_ERROR);
}

void ItemDailyBonus::frame() {
    icAds->setEnabled(!DailyBonusGui::ReclaimAds());
}

bool ItemDailyBonus::GiveGiftAtDay(int indexDay, bool x2) {
    if (indexDay != config->day) return false;
    GiveGift(x2);
    return true;
}

void ItemDailyBonus::GiveGift(bool x2) {
    if (config->type == DailyGift::kCash || config->type == DailyGift::kGold) {
        const int amount = x2 ? 2 * config->num : config->num;
        // The label follows what is paid: a row of 500 claimed double shows 1000.
        num->setText(QUtil::GetStringFormatNum(amount));
        DailyGift::Report(DailyGift::GiveMoney(config->type, amount, config->day), config->num);
        const auto fly = config->type == DailyGift::kCash ? RewardReceivedManager::AddCash
                                                          : RewardReceivedManager::AddGold;
        fly(amount, icon->object().position(), true);
    } else if (config->type >= DailyGift::kReplaced && customConsumableItemValue > 0) {
        // From type 10000 on, kind and amount come from the template. Its default of -1 fails the
        // test above, so nothing is paid unless a value is set.
        DailyGift::Report(
            DailyGift::GiveMoney(customConsumableItemType, customConsumableItemValue, config->day),
            customConsumableItemValue);
    }
    QSystem::instance()->SaveGameLocal();
}

void ItemDailyBonus::Reclaim() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    DailyBonusGui::WatchAd(this);
}

DESCRIBE(ItemDailyBonus, Component) {
    FIELDS(icon, icAds, day, num, goGot, recievedIcon, waitingObj, errorObj, bgDay7, bgDay14, specialEffect,
           reclaim);
    FIELDS(customConsumableItemType, customConsumableItemValue);
    OPERATIONS(Reclaim);
}

}  // namespace QProject
