/*
 * Shows one quest row and pays out its tickets. Stand works out progress, claims and the present
 * target from the event's saved data, and the other methods rely on it instead of keeping copies.
 * SetQuestInfo has to come first, as it stores the config that Stand and the buttons read. After a
 * claim or a forced completion it is called again to redraw the row from the changed data.
 */
#include "meta/liveops/wheels/ELO_WheelOfFortuneQuestComponent.h"

#include <algorithm>

#include "config/events/ConfigELOQuest.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/quests/QuestTypes.h"
#include "engine/base/Format.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/CollectionExtensions.h"

namespace QProject {

using Live = EventLiveOpsController;

namespace {

// The config holds the type as a plain int, hence the cast. A new quest type needs a case of its
// own here, or it falls to the default and names no picture.
const char* QuestPicture(int questType) {
    switch (DailyQuestType(questType)) {
        case DailyQuestType::PlayVideo:
            return "img_icon_quest_watch_ads";
        case DailyQuestType::KillBoss:
            return "img_icon_quest_kill_boss";
        case DailyQuestType::KillRovivus:
            return "img_icon_quest_kill_zombies";
        case DailyQuestType::Headshot:
            return "img_icon_quest_head_shot";
        case DailyQuestType::Login:
            return "img_icon_quest_login";
        default:
            return "";
    }
}

}  // namespace

// Progress is not set back by a claim; the target moves up instead. With initObjective 5,
// stepObjective 3 and limit 2 the targets are 5, 8 and 11, so the quest can be claimed limit + 1
// times. The third claim makes claims 3, which is over the limit, and min keeps the target at 11.
// Both numbers are returned as references into the saved data, so writing to them changes the
// save.
ELO_WheelOfFortuneQuestComponent::Standing ELO_WheelOfFortuneQuestComponent::Stand(
    EventLiveOpsWheelOfFortuneData& data) const {
    // Who sees the quest has logged in.
    const int begun = DailyQuestType(config->questType) == DailyQuestType::Login ? 1 : 0;
    // The starting value is for a quest without an entry yet; a login quest begins at 1 and needs
    // no further event to count the first login.
    int& progress = CollectionExtensions::GetDefault(data.QuestProgress, config->questType, begun);
    int& claims = CollectionExtensions::GetDefault(data.QuestMilestone, config->questType, 0);
    const int step = std::min(claims, config->limit);
    return {progress, claims, config->initObjective + step * config->stepObjective, claims > config->limit};
}

void ELO_WheelOfFortuneQuestComponent::SetQuestInfo(const Shared<ConfigELOQuestRecord>& quest) {
    constexpr int kTextOver = 102386;
    // Stored before Stand is called, which reads config.
    config = quest;
    const auto data = Live::CurData<EventLiveOpsWheelOfFortuneData>();
    if (!data) return;
    const Standing now = Stand(*data);
    txtTicket->setText(IntExtensions::ConvertNumericOutBattle(quest->ticketReward));
    iconQuest->setSprite(Live::GetSpriteRGBA(QuestPicture(quest->questType)));
    // The description is a pattern that takes the target, so its text changes as the target rises.
    txtDesc->setText(format(QUtil::GetString(quest->descriptionID), now.target));
    txtProgress->setText(now.isOver ? QUtil::GetString(kTextOver)
                                    : format("{0}/<color=#7ACCE6>{1}</color>", now.progress, now.target));
    btnClaim->setEnabled(now.IsDone());
    btnClaim->object().component<Image>()->setSprite(
        GUIManager::GetSpriteBase(now.IsDone() ? "btn_green" : "btn_gray"));
    redNoti->setActive(now.IsDone());
    btnComplete->setActive(QSystem::instance()->state.isUseCheat);
}

void ELO_WheelOfFortuneQuestComponent::OnButtonClaimReward() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const auto data = Live::CurData<EventLiveOpsWheelOfFortuneData>();
    if (!data || !Stand(*data).IsDone()) return;
    // The target is read before the claim is counted, because counting raises it. With 5 and steps
    // of 3, the first claim is tracked as claim 1 with target 5, while the row then shows 8.
    const int target = Stand(*data).target, claims = ++Stand(*data).claims;
    ELOWheelOfFortuneController::AddTicket(data, config->ticketReward);
    // The tickets and the counted claim are both in the data by now, so they are saved together.
    Live::Save();
    SetQuestInfo(config);
    AppsflyerEventTracking::TrackSpinF2Quest(config->questType, claims, target);
}

void ELO_WheelOfFortuneQuestComponent::OnButtonCompleteQuest() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const auto data = Live::CurData<EventLiveOpsWheelOfFortuneData>();
    if (!data || !QSystem::instance()->state.isUseCheat) return;
    const Standing now = Stand(*data);
    if (now.isOver || now.IsDone()) return;
    // The Standing is const, but its progress is a reference, so this writes through to the saved
    // data. The claim itself is left to the claim button.
    now.progress = now.target;
    SetQuestInfo(config);
    Live::Save();
}

DESCRIBE(ELO_WheelOfFortuneQuestComponent, Component) {
    FIELDS(iconQuest, txtDesc, txtTicket, txtProgress, btnClaim, redNoti, btnComplete);
    OPERATIONS(OnButtonClaimReward, OnButtonCompleteQuest);
}

}  // namespace QProject
