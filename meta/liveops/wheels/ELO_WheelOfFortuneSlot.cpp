/*
 * Draws one sector of the wheel: its prize, its frame by rarity and how many times it can still be
 * won. SetReward stores the config row and then calls the drawing helpers, which read it, so it
 * comes before a useful touch on the icon. The border is left to the owning view, which decides
 * where the wheel has stopped.
 */
#include "meta/liveops/wheels/ELO_WheelOfFortuneSlot.h"

#include <algorithm>

#include "config/events/LiveOpsTables.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneView.h"

namespace QProject {

void ELO_WheelOfFortuneSlot::SetReward(const Shared<ConfigELOWheelOfFortuneDetailRecord>& row,
                                       const EventLiveOpsWheelOfFortuneData& data) {
    config = row;
    const bool isSkin = row->Type == ItemType::WEAPON_SKIN;
    // The amount shown is the one LiveReward works out from the event's data, not the row's raw
    // RewardAmount, so it matches what the reward itself holds.
    const int amount = LiveReward::Of(data, row->Type, row->Val, row->RewardAmount).Amount;
    MarkOwned(isSkin && QSystem::instance()->skins.isOwnedGunSkin(row->Val));
    // Skins and gacha boxes show no number. Gold uses the game's own number format, and the rest
    // get thousands separators.
    txtAmount->setText(isSkin || row->Type == ItemType::GACHABOX ? ""
                       : row->Type == ItemType::GOLD ? IntExtensions::ConvertNumericOutBattle(amount)
                                                     : format("{0:N0}", amount));
    ShowPicture();
    // SpinHistory is indexed by the row's ID and needs an entry for it. Capacity 3 with 1 win
    // leaves 2; a capacity of 1 with 2 wins would give -1 and is shown as 0.
    ShowTurns(std::max(row->Capacity - data.SpinHistory[row->ID], 0));
}

/// A gun lies along the sector.
void ELO_WheelOfFortuneSlot::ShowPicture() {
    constexpr float kGunHeight = 295, kHeight = 320, kGunAngle = -80;
    const bool isSkin = config->Type == ItemType::WEAPON_SKIN;
    LiveReward::ShowIcon(imgReward, config->Type, config->Val);
    SceneObject& picture = imgReward->object();
    // Height, angle and scale are set for guns and other prizes alike, so a sector that is filled
    // again keeps nothing from its former prize. The x position stays as the template has it.
    picture.setLocalPosition({picture.localPosition().x, isSkin ? kGunHeight : kHeight, 0});
    picture.setLocalEulerAngles({0, 0, isSkin ? kGunAngle : 0});
    picture.setLocalScale(Vector3::one() * config->IconScale);

    // The sprite's name is built from the enum's name in lower case: Legendary becomes
    // img_frame_reward_legendary. A new rarity therefore needs a picture named in this way.
    const std::string rarity = toLower(enumName(config->Rarity));
    imgFrame->setSprite(EventLiveOpsController::GetSpriteRGBA("img_frame_reward_" + rarity));
    imgHighlight->object().setActive(config->Rarity >= Rarity::Legendary);
}

void ELO_WheelOfFortuneSlot::ShowTurns(int left) {
    // The last turn used turns the number red and lays the disabled frame over the sector.
    txtRemainTurns->setText(std::to_string(left));
    txtRemainTurns->color = left == 0 ? Color{1, 0, 0, 1} : Color::white();
    imgFrameDisable->setEnabled(left == 0);
}

void ELO_WheelOfFortuneSlot::ShowBorder(bool isShown) {
    // Hidden by alpha, so the object stays active; ownedSkin works in the same way.
    border->alpha = isShown ? 1 : 0;
}
void ELO_WheelOfFortuneSlot::MarkOwned(bool isOwned) {
    ownedSkin->alpha = isOwned ? 1 : 0;
}

void ELO_WheelOfFortuneSlot::OnTouchIconReward() {
    // The sector can be touched before SetReward has given it a row.
    if (config)
        LiveReward::ShowToolTip(ELO_WheelOfFortuneView::Instance()->Content, imgReward->object(),
                                config->Type, config->Val);
}

DESCRIBE(ELO_WheelOfFortuneSlot, Component) {
    FIELDS(imgFrame, imgHighlight, imgFrameDisable, imgReward, txtAmount, txtRemainTurns, border, ownedSkin);
    OPERATIONS(OnTouchIconReward);
}

}  // namespace QProject
