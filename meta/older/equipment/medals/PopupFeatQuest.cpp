/*
 * Shows a bubble with one feat's task and reward, and pays the reward. Render reads the feat id
 * and position from the state, picks the left or right item and has it show the quest. The item's
 * buttons follow the feat's status in MedalSystemHelper; a claim changes that status, pays, closes
 * the bubble and tells the medal screen to redraw.
 */
#include "meta/older/equipment/medals/PopupFeatQuest.h"

#include <string>

#include "config/ConfigManager.h"
#include "config/progression/ConfigMedal.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/skins/MedalSystemHelper.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupFeatQuestData.h"

namespace QProject {

void FeatQuestItem::started() {
    _btnClaim->clicked.add(this, &FeatQuestItem::Claim);
    _btnGo->clicked.add(this, &FeatQuestItem::Go);
}

void FeatQuestItem::ShowQuest(int featId) {
    constexpr Color kPale = {0.5f, 0.5f, 0.5f};
    // The lookup takes a 16-bit id, so feat ids must fit in that range.
    _featRecord = Tables().configFeats()->GetFeat(std::int16_t(featId));
    const MedalSystemHelper& medals = MedalSystemHelper::Instance();
    const int status = medals.GetFeatStatus(featId);
    // Progress 3 of 10 becomes 3/10 in two colours. A feat with a counter of 1 has no count, as
    // 0/1 would tell nothing more than the buttons do.
    const std::string count = _featRecord->counter > 1
                                  ? format("<color=#FFCF40FF>{0}</color><color=#FFEFBFFF>/{1}</color>",
                                           medals.GetFeatProgress(featId), _featRecord->counter)
                                  : "";
    const std::string thing =
        format("\n<color=#80D4FFFF>{0}</color>", QUtil::GetString(_featRecord->objectNameId));
    // The translated description takes the count as its first argument and the object's name as
    // its second. The name brings its own line break, so it starts a new line wherever the text
    // puts it.
    _lbQuest->setText(format(QUtil::GetString(_featRecord->descriptionId), count, thing));
    _lbRewardAmount->setText(std::to_string(_featRecord->goldReward));

    const std::string go = MedalSystemHelper::GetFeatGoText(_featRecord->questType, _featRecord->objectId);
    _lbGo->setText(go);
    // In progress shows the go button and a grey reward, done shows the claim button and a white
    // reward, and claimed shows the completed mark with the reward hidden.
    _goCompleted->setActive(status == FeatSaveData::Claimed);
    _btnClaim->object().setActive(status == FeatSaveData::Done);
    // An empty text means the feat has nowhere to go, so no blank button is left.
    _btnGo->object().setActive(status == FeatSaveData::InProgress && !go.empty());
    _iconGold->object().setActive(status != FeatSaveData::Claimed);
    _lbRewardAmount->object().setActive(status != FeatSaveData::Claimed);
    _iconGold->color = _lbRewardAmount->color = status == FeatSaveData::InProgress ? kPale : Color::white();
}

void FeatQuestItem::Claim() {
    MedalSystemHelper& medals = MedalSystemHelper::Instance();
    // The status is read again at the click, since the button may still be touched after a first
    // claim.
    if (medals.GetFeatStatus(_featRecord->id) != FeatSaveData::Done) return;
    // Set before the payment, so a second call stops at the check above and the gold is added
    // once.
    medals.SetFeatStatus(_featRecord->id, FeatSaveData::Claimed);
    QSystem::instance()->money.AddPayMoney(_featRecord->goldReward, TradeFeature::MedalSystem);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    // Raised after the status has changed, because the medal screen redraws at once from the
    // helper and must find the feat claimed.
    GameDirector::Events().HandleEvent(MedalSystemUIActionEvent(Query::Create("RefreshCurrentMedal")));
    SoundManager::PlayAudio2D(EffectID::FeatClaim);
}

void FeatQuestItem::Go() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
    SoundManager::PlayAudio2D(EffectID::FeatGO);
}

void PopupFeatQuest::Render(const Shared<UIState>& state) {
    const QProject::PopupFeatQuestData data = *state->PopupFeatQuestData;
    // An anchor at x 120 uses the left item; one at -40, or exactly 0, uses the right one, which
    // keeps the bubble towards the middle.
    const bool isLeft = data.popupPosition.x > 0;
    _questItemLeft->object().setActive(isLeft);
    _questItemRight->object().setActive(!isLeft);
    // Just the visible item is placed and filled; the hidden one keeps its old contents.
    FeatQuestItem& shown = isLeft ? *_questItemLeft : *_questItemRight;
    shown.object().setPosition(data.popupPosition);
    shown.ShowQuest(data.featId);
}

void PopupFeatQuest::Close() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(FeatQuestItem, Component) {
    FIELDS(_lbQuest, _lbRewardAmount, _lbGo, _iconGold, _btnClaim, _btnGo, _goCompleted);
}
DESCRIBE(PopupFeatQuest, View) {
    FIELDS(_questItemRight, _questItemLeft);
    OPERATIONS(Close);
}

}  // namespace QProject
