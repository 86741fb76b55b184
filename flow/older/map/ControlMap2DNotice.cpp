/*
 * Writes the label on a button of the map, choosing the text by the name of the parent object. The
 * table kNotices ties a button name to the events that may change its notice and to the function
 * that makes the text. started subscribes to those events and fills the label once, and destroyed
 * unsubscribes from the same ones. Four boost buttons are not in the table: their label shows what
 * is left of the trial, and the whole button goes away when nothing is left.
 */
#include "flow/older/map/ControlMap2DNotice.h"

#include <array>
#include <optional>
#include <string>

#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "core/definitions/BoostItems.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

namespace {

using Changes = ChangeEvents;

// Zero and negative counts give an empty text. The boost branch of DetectNotificationShow relies
// on that to hide the button.
std::string CountOrNothing(int count) {
    return count > 0 ? std::to_string(count) : "";
}

std::string StoreNotice() {
    // This mark wins over "Sale" when both apply. A curPromo of 0 counts as present; only negative
    // values mean none.
    if (User().curPromo() >= 0 && QSystem::instance()->features.showNotiForPromoPack) return "!";
    const bool isSale =
        Tables().configSkinForSale()->HasSaleOff() || ServerConfigManager::isSaleOffEventEnable();
    return isSale ? "Sale" : "";
}

/// What the notice of a button says, and what changes it.
const struct ButtonNotice {
    std::string_view button;
    // Rows with fewer than four events leave the rest as null member pointers, so every loop over
    // them has to test before use.
    std::array<Event<> Changes::*, 4> events;
    std::string (*text)();  ///< none: it stays as it is
} kNotices[] = {
    {"BtnNotification",
     {&Changes::ActivityNotifications, &Changes::DoneToLoadGameData},
     [] { return std::string(); }},
    {"5btnAddFriend",
     {&Changes::NewFriendNotifications, &Changes::DoneToLoadGameData},
     [] { return std::string(); }},
    {"2.btnAchievement",
     {&Changes::AchievementComplete, &Changes::DoneToLoadGameData},
     [] { return CountOrNothing(User().GetClaimableAchievements()); }},
    {"Quest",
     {&Changes::QuestComplete, &Changes::UnlockDailyQuest, &Changes::ResetDailyQuest,
      &Changes::DoneToLoadGameData},
     [] { return User().GetQuestNoticeString(); }},
    {"Weapon",
     {&Changes::idGunSaleChange, &Changes::DoneToLoadGameData, &Changes::CheckPromoNotification},
     [] { return User().GetWeaponNoticeText(); }},
    {"Store",
     {&Changes::CheckPromoNotification, &Changes::DoneToLoadGameData, &Changes::SkinSaleOffChange,
      &Changes::CheckSaleOffEventNotification},
     StoreNotice},
    {"newhero", {&Changes::MissionChange}, [] { return std::string(); }},
    {"Halloween", {&Changes::LazyEventTokensChange, &Changes::DoneToLoadGameData}, nullptr},
};

const ButtonNotice* NoticeOf(const SceneObject& notice) {
    // Without a parent the search runs on an empty name, which no row has, and the result is null.
    const SceneObject* button = notice.parentPointer();
    const auto* found = std::ranges::find(kNotices, button ? button->name() : "", &ButtonNotice::button);
    return found == std::end(kNotices) ? nullptr : found;
}

/// These buttons are there while their boost may still be tried.
std::optional<BoostItems> TrialOf(std::string_view button) {
    if (button == "InfiniteBullets") return BoostItems::NoLimitBullet;
    if (button == "NoReload") return BoostItems::NeverReload;
    if (button == "Unbreakable") return BoostItems::NeverRepair;
    if (button == "DoubleCash") return BoostItems::DoubleGold;
    return {};
}

}  // namespace

void ControlMap2DNotice::started() {
    if (const ButtonNotice* notice = NoticeOf(object())) {
        // The row is picked by name, so the button must have its final name before this runs.
        for (Event<> Changes::*event : notice->events)
            if (event)
                (QSystem::instance()->changes.*event).add(this, &ControlMap2DNotice::DetectNotificationShow);
    }
    // Fills the label at once, because the events tell only of later changes.
    DetectNotificationShow();
}

void ControlMap2DNotice::destroyed() {
    // The system may already be gone at teardown, and then there is nothing to unsubscribe from.
    // The button must still bear the name it had in started, or the events of another row would be
    // taken.
    const ButtonNotice* notice = QSystem::instance() ? NoticeOf(object()) : nullptr;
    if (!notice) return;
    for (Event<> Changes::*event : notice->events)
        if (event)
            (QSystem::instance()->changes.*event).remove(this, &ControlMap2DNotice::DetectNotificationShow);
}

void ControlMap2DNotice::DetectNotificationShow() {
    const Handle<Label> label = object().component<Label>();
    const Handle<SceneObject> button = object().parent();
    if (!label || !button) return;
    if (const std::optional<BoostItems> trial = TrialOf(button->name())) {
        // A count of 2 shows "2" and keeps the button; a count of 0 gives an empty label, which
        // switches the button off.
        label->setText(CountOrNothing(QSystem::GetTimeOfTrialBoost(int(*trial))));
        return button->setActive(!label->text().empty());
    }
    const ButtonNotice* notice = NoticeOf(object());
    // A row without a text function, such as "Halloween", keeps the label it has.
    if (notice && notice->text) label->setText(notice->text());
}

DESCRIBE(ControlMap2DNotice, Component) {}

}  // namespace QProject
