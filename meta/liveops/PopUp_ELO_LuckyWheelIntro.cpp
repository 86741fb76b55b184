/*
 * Fills and closes the popup that introduces a lucky wheel. PreRender takes the event's name,
 * colours and places from the controller's intro, reads the skins from that event's config, and
 * then passes the fitting group of cells to ShowSkins. Colours and skins need both the config and
 * the look; the places are optional and leave the authored layout when absent. Both buttons close
 * the popup in the same way, and one of them goes on to the event screen.
 */
#include "meta/liveops/PopUp_ELO_LuckyWheelIntro.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/LiveOps.h"
#include "meta/liveops/PopUp_ELO_LuckyWheelIntroObject.h"
#include "meta/liveops/panels/LiveReward.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

DESCRIBE(GunInfo) {
    FIELDS(Icon, Name);
}
DESCRIBE(PopUp_ELO_LuckyWheelIntro, View) {
    FIELDS(BG, Title, Des, Group2, Group3, ListGunInfoGroup2, ListGunInfoGroup3, BGs, Texts, ButtonGO);
    OPERATIONS(OnCloseClick, OnGoClick);
}

namespace {

void CloseIntro() {
    PopupController::Instance()->Pop(0);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

}  // namespace

void PopUp_ELO_LuckyWheelIntro::PreRender() {
    // Set before the early returns, so the introduction counts as shown in this run even if its
    // config or look is missing.
    IntroShowed() = true;
    const EventLiveOpsController::Intro& intro = EventLiveOpsController::LuckyWheelIntro();
    // Looked up by the intro's own event name, which need not be the current event. A config of
    // another kind gives none here.
    const auto wheel = EventLiveOpsController::GetELOConfig(intro.EventName).as<ELOConfigLuckyWheel>();
    if (!wheel || !intro.Look) return;
    BG->setSprite(EventLiveOpsController::GetSpriteRGB(intro.Look->BGSprite));
    Title->color = intro.Look->TitleColorUp;
    Des->color = intro.Look->DesColor;
    for (const auto& image : BGs) image->color = intro.Look->BGGunNameColor;
    for (const auto& text : Texts) text->color = intro.Look->TextGunNameColor;

    const List<std::string> skins = wheel->ConfigELOLuckyWheelDetail->GetListSkins();
    if (intro.Places) {
        const PopUp_ELO_LuckyWheelIntroObjectPosition& places = *intro.Places;
        BG->box().setExtraSize(places.BGSize);
        BG->box().setAnchoredPosition(places.BGPosition);
        Title->box().setAnchoredPosition(places.TitlePosition);
        Des->box().setAnchoredPosition(places.DesPosition);
        ButtonGO->setExtraSize(places.ButtonMainSize);
        ButtonGO->setAnchoredPosition(places.ButtonMainPosition);
        Place(ListGunInfoGroup2, places.TwoItemPositions);
        Place(ListGunInfoGroup3, places.ThreeItemPositions);
    }
    // The number of skins has to match one group exactly, otherwise both groups stay as they were.
    // With cells for two and three, three skins make areTwo false and fill Group3.
    if (skins.size() != ListGunInfoGroup2.size() && skins.size() != ListGunInfoGroup3.size()) return;
    const bool areTwo = skins.size() == ListGunInfoGroup2.size();
    Group2->setActive(areTwo);
    Group3->setActive(!areTwo);
    ShowSkins(skins, areTwo ? ListGunInfoGroup2 : ListGunInfoGroup3);
}

void PopUp_ELO_LuckyWheelIntro::ShowSkins(const List<std::string>& skins, List<GunInfo>& cells) {
    // Indexes cells by the skins' count without a check of its own; PreRender has compared the two
    // sizes before.
    for (int i = 0; i < skins.size(); ++i) {
        GUIManager::LoadSpriteGunOrSkin(cells[i].Icon, skins[i]);
        cells[i].Name->setText(LiveReward{.Type = ItemType::WEAPON_SKIN, .Val = skins[i]}.Name());
    }
}

void PopUp_ELO_LuckyWheelIntro::Place(const List<GunInfo>& cells,
                                      const List<ItemPositionData>& places) const {
    // Stops at the shorter list, so cells without a stored place keep their authored one.
    for (int i = 0; i < std::min(cells.size(), places.size()); ++i) {
        const ItemPositionData& place = places[i];
        // Moves the parent of the label, so that whatever else hangs under that parent goes along
        // with the name.
        cells[i].Name->object().parent()->setLocalPosition({place.BGPosition.x, place.BGPosition.y, 0});
        SceneObject& icon = cells[i].Icon->object();
        icon.box()->setAnchoredPosition(place.SkinPosition);
        icon.setLocalEulerAngles(place.SkinEulerRotation);
        // An unset scale is 0 and would shrink the picture to nothing, so it leaves the authored
        // scale alone.
        if (place.SkinScale > 0) icon.setLocalScale(Vector3::one() * place.SkinScale);
    }
}

void PopUp_ELO_LuckyWheelIntro::OnCloseClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    CloseIntro();
}

void PopUp_ELO_LuckyWheelIntro::OnGoClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    CloseIntro();
    GUIManager::ShowView("Screen_EventLiveOpsView");
}

}  // namespace QProject
