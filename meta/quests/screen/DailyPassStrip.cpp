/*
 * Draws the daily pass inside the quest tab and pays experience into it. AskForPass asks whether
 * the pass event runs; the answer goes through SetActiveQuestPass, which shows or hides the strip,
 * and RefreshDailyPass, which fills its texts. Claims end in GivePassExp: it starts the flying
 * pictures, adds and saves the experience, then redraws the texts. The pictures come from the pool
 * that created() fills, so that must have run first.
 */
#include "config/ConfigManager.h"
#include "config/passes/ConfigQuestPassEXP.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"
#include "flow/unlock/QuestPassFlow.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/quests/screen/DailyQuestUI.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// What the daily quests show of the daily pass, and give to it.

void DailyQuestPanel::AskForPass(bool needsTimeLeft) {
    // The answers work through this handle and test it first, because the panel may be gone by the
    // time one of them runs.
    const Handle<DailyQuestPanel> panel = this;
    const auto runs = [panel, needsTimeLeft] {
        // With needsTimeLeft and less than 1 left, the strip is left as it stands; frame() hides
        // it on its own.
        if (!panel || (needsTimeLeft && PassSystem::RemainTime_DailyPass() < 1)) return;
        if (EventShortTimeController::IsInSpecialSpace()) return panel->SetActiveQuestPass(false);
        panel->SetActiveQuestPass(true, true);
        panel->RefreshDailyPass();
    };
    PassSystem::HasPassEvent(EventID::BATTLEPASS_DAILY, runs, [panel] {
        if (panel) panel->SetActiveQuestPass(false);
    });
}

// frame() calls this with withRows off, so the countdown moves on without the rows being filled
// again. Their experience is written when AskForPass passes true.
void DailyQuestPanel::SetActiveQuestPass(bool isActive, bool withRows) {
    const bool isShown = isActive && !QuestPassFlow::FirstShow();
    const bool hasTime = ServerConfigManager::HaveServerTime();
    groupQuestPass->setActive(isShown);
    txt_PassEXP_Value->object().setActive(isShown);
    go_NoServerTime->setActive(!hasTime);
    if (isShown) {
        txt_PassEndTime->setText(hasTime ? QUtil::TimeToStringFull(PassSystem::RemainTime_DailyPass())
                                         : "-- : -- : --");
    }
    for (const Handle<DailyQuestUI>& row : listDailyQuestItem) {
        if (!isShown) row->HideInfoQuestPass();
        if (isShown && withRows && row->object().isActiveSelf()) row->ShowInfoQuestPass();
    }
}

void DailyQuestPanel::RefreshDailyPass() {
    constexpr int kTextPass = 102266, kTextTier = 102242;
    const UserPassData& pass = PassSystem::DailyPassData();
    txt_PassEXP_Value->setText(
        toText(Tables().configQuestPassEXP()->GetRecordByQuestId("Total")->dailyQuest_EXP));
    txt_QuestPass->setText(format("{0} S{1}", QUtil::GetString(kTextPass), pass.seasonId));
    txt_PassTier->setText(format("{0} {1}", QUtil::GetString(kTextTier), pass.passTier));
}

void DailyQuestPanel::OnClick_OpenQuestPass() {
    PassSystem::HasPassEvent(EventID::BATTLEPASS_DAILY, [] {
        GUIManager::ShowView("Screen_QuestPassView");
        SoundManager::PlayAudio2D(EffectID::ClickNormal);
    });
}

// The value label doubles as a switch: SetActiveQuestPass turns it off with the strip, and then
// the big reward brings no experience.
void DailyQuestPanel::GiveBigRewardExp() {
    if (!txt_PassEXP_Value->object().isActiveSelf()) return;
    GivePassExp(*icExp, Tables().configQuestPassEXP()->GetLastRecord()->dailyQuest_EXP);
}

void DailyQuestPanel::GivePassExp(const Image& from, int exp) {
    ShowExpEffect(from.object().position(), from.sprite());
    PassSystem::DailyPassData().IncreaseEXP(exp);
    PassSystem::SaveData(EventID::BATTLEPASS_DAILY);
    RefreshDailyPass();
}

/// Some pictures burst out, rest for a moment, and fly to the pass.
void DailyQuestPanel::ShowExpEffect(const Vector3& start, const Handle<Sprite>& sprite) {
    constexpr int kPictures = 5, kSpread = 75;
    constexpr float kBurst = 0.25f, kRest = 0.1f, kFlight = 1, kLastSize = 0.75f;
    // During the tutorial just the pictures are left out; GivePassExp still adds the experience.
    if (QV2TutorialController::IsRunning()) return;
    const Vector3 target = icPass->object().position();
    for (int i = 0; i < kPictures; ++i) {
        // Ten pictures at five a call: calls take 0 to 4, 5 to 9, then 0 to 4 again. A third burst
        // within the 1.35 seconds of a flight takes over pictures still under way, so their old
        // flight must stop first or it would go on moving them.
        Spark& spark = _poolEffect[nextSpark++ % _poolEffect.size()];
        const Handle<SceneObject> picture = spark.image->object();
        spark.flight.stop();
        spark.image->setSprite(sprite);
        picture->setActive(true);
        picture->setPosition({start.x, start.y, 0});
        picture->setLocalScale(Vector3::one());
        const float x = start.x + float(sharedRandom().range(-kSpread, kSpread));
        const float y = start.y + float(sharedRandom().range(-kSpread, kSpread));
        spark.flight =
            Sequence(picture)
                .append(tweenPosition(picture, {x, y, 0}, kBurst).ease(Easing::InOutCirc))
                .wait(kRest)
                .append(tweenPosition(picture, {target.x, target.y, 0}, kFlight).ease(Easing::InCubic))
                .join(tweenScale(picture, kLastSize, kFlight).ease(Easing::InCubic))
                .call([picture] { picture->setActive(false); });
    }
}

void DailyQuestPanel::HideEffect() {
    // A flight hides its picture in its last step, so one stopped on the way has to be hidden
    // here.
    for (const Spark& spark : _poolEffect) {
        spark.flight.stop();
        if (spark.image) spark.image->object().setActive(false);
    }
}

}  // namespace QProject
