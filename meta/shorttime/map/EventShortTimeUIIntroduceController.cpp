/*
 * Fills the introduction screen and passes its buttons on to the event controller. Init() brings
 * it up to date: it compares the event's form with the one the cards were made for, has
 * MakeCards() replace them if it differs, and gives them the last two milestones. The cards are
 * previews, so the player's progress is left out.
 */
#include "meta/shorttime/map/EventShortTimeUIIntroduceController.h"

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "meta/lobby/PopupWhatsNew.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeRewardItem.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void EventShortTimeUIIntroduceController::Init() {
    constexpr int kTextIntroduction = 101812;
    const int form = EventShortTimeController::Instance()->EventForm();
    if (!Item0 || form != lastShowEventForm) MakeCards(form);
    txt_Introduce->setText(format(QUtil::GetString(kTextIntroduction), "\n"));
    const auto milestones = Tables().ConfigEventShortTimeMilestone();
    const int count = milestones ? milestones->count() : 0;
    // With five milestones Item0 takes the one before the last and Item1 the last. With a single
    // one Item0 is hidden, and with none both are, so a missing table is not read.
    for (const auto& [card, offset] : {std::pair{Item0, 1}, {Item1, 0}}) {
        card->object().setActive(offset < count);
        if (offset >= count) continue;
        const auto milestone = milestones->GetLastConfig(offset);
        // The index is the place in the whole table, so the last of five reads #5.
        card->Init(milestones->GetIndexOf(milestone), milestone, false, 0);
    }
}

void EventShortTimeUIIntroduceController::MakeCards(int eventForm) {
    // Both handles are still empty the first time.
    for (const auto& old : {Item0, Item1}) {
        if (old) destroy(old->object());
    }
    lastShowEventForm = eventForm;
    const auto* ref = PrefabRefs.find([=](const auto& each) { return each.EventForm == eventForm; });
    // A form without an entry gets the cards of the first one, so PrefabRefs must not be empty.
    if (!ref) ref = &PrefabRefs.first();
    Item0 = world().copy(ref->RewardItemPrefab, Item0Container)->component<EventShortTimeRewardItem>();
    Item1 = world().copy(ref->RewardItemPrefab, Item1Container)->component<EventShortTimeRewardItem>();
}

void EventShortTimeUIIntroduceController::OnBtnExploreClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    EventShortTimeController::Instance()->OnBtnExploreClick();
}
void EventShortTimeUIIntroduceController::OnBtnCloseClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    EventShortTimeController::Instance()->OnBtnCloseIntroduceClick();
}
void EventShortTimeUIIntroduceController::OnBtnShowRuleClick() {
    PopupWhatsNew::Zoom() = false;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_WhatsNewView");
}

DESCRIBE(EventShortTimeRewardItemRef) {
    FIELDS(EventForm, RewardItemPrefab);
}
DESCRIBE(EventShortTimeUIIntroduceController, Component) {
    FIELDS(Panel, Item0Container, Item1Container, txt_Introduce, PrefabRefs);
    OPERATIONS(OnBtnExploreClick, OnBtnCloseClick, OnBtnShowRuleClick);
}

}  // namespace QProject
