/*
 * Fills one slot of the wheel from its config row and the saved wheel data, and passes clicks on
 * to ELO_LuckyWheelView. Init can run again on the same slot, for instance after a win, so it sets
 * everything that depends on winning both ways.
 */
#include "meta/liveops/wheels/ELO_LuckyWheelContent.h"

#include "battle/effects/ambient/ScreenEffects.h"
#include "config/events/LiveOpsTables.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"

namespace QProject {

bool ELO_LuckyWheelContent::Init(const Shared<ConfigELOLuckyWheelDetailRecord>& row,
                                 const EventLiveOpsLuckyWheelData& wheel) {
    const bool isWon = wheel.ListIDCollected.contains(row->ID);
    const LiveReward listed = LiveReward::Of(wheel, row->Type, row->Val, row->Amount);
    // An open slot is worked out anew at each Init, so it follows what the player would get at
    // that moment.
    if (!isWon) prize = listed.AsGiven();
    // A won slot that already showed this row keeps its prize, since AsGiven might answer
    // differently after the win. Only a row new to this slot falls back to the listed reward. The
    // comparison has to come before the row is stored below.
    if (isWon && configELOLuckyWheelDetailRecord != row) prize = listed;
    ID = row->ID;
    configELOLuckyWheelDetailRecord = row;
    ShowBackground(isWon);
    LiveReward::ShowIcon(Icon, prize.Type, prize.Val);
    Icon->object().setLocalScale(Vector3::one() * row->IconScale);
    Icon->color = isWon ? Color::gray() : Color::white();
    Des->setText(prize.Caption());
    Obtained->setActive(isWon);
    const Handle<ELO_LuckyWheelView> view = ELO_LuckyWheelView::Instance();
    // The first weapon skin to be initialised becomes the selection, unless the view already has
    // one.
    if (!view->Selected && row->Type == ItemType::WEAPON_SKIN) view->Selected = this;
    return !isWon;
}

void ELO_LuckyWheelContent::ShowBackground(bool isWon) {
    // The sprite names don't match the rarities word for word: Rare takes lw_slotuncommon and
    // Legendary takes lw_slotrare. For a rarity not listed the result is null and the background
    // keeps its sprite.
    const auto look = [&]() -> const char* {
        if (isWon) return "lw_slotinactive";
        switch (configELOLuckyWheelDetailRecord->Rarity) {
            case Rarity::Common:
                return "lw_slotcommon";
            case Rarity::Rare:
                return "lw_slotuncommon";
            case Rarity::Legendary:
                return "lw_slotrare";
            case Rarity::Mythical:
                return "lw_slotlegend";
            default:
                return nullptr;
        }
    };
    const bool isMythical = configELOLuckyWheelDetailRecord->Rarity == Rarity::Mythical;
    // A won mythical slot loses its effect but keeps its material.
    MythicalEffect->setActive(isMythical && !isWon);
    BG->material = isMythical ? MythicalMat : nullptr;
    setUIEffectUV->setEnabled(isMythical);
    if (const char* sprite = look()) BG->setSprite(EventLiveOpsController::GetSpriteRGBA(sprite));
}

void ELO_LuckyWheelContent::OnClickMe() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (configELOLuckyWheelDetailRecord) ELO_LuckyWheelView::Instance()->OnContainClick(this);
}

DESCRIBE(ELO_LuckyWheelContent, Component) {
    FIELDS(BG, Icon, Des, MythicalEffect, Obtained, setUIEffectUV, MythicalMat);
    OPERATIONS(OnClickMe);
}

}  // namespace QProject
