/*
 * Shows the gloves in shop order with their texts, picture and effect. PreRender loads and sorts
 * the list and settles the current glove, and Render draws whatever is current. The buttons and
 * drags both go through Show, which turns the carousel and then renders again.
 */
#include "meta/older/equipment/skins/GlovesView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "core/GameDirector.h"
#include "core/texts/Capitals.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattlePreparationUIActionEvent.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/equipment/skins/SkinImage.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void GlovesView::PreRender() {
    lsGloveSkinRecord = Tables().configHandSkin()->GetAllGloves();
    std::ranges::sort(lsGloveSkinRecord,
                      [](const Shared<HandSkinRecord>& a, const Shared<HandSkinRecord>& b) {
                          return CompareIndexInShop(*a, *b) < 0;
                      });
    // A step of 0 picks the record after sorting and brings an old position back into range: 4 in
    // a list of 3 becomes 1.
    Turn(0);
}

void GlovesView::Render(const Shared<UIState>&) {
    const Shared<HandSkinRecord>& glove = curHandSkinRecord;
    lbSkinIndex->setText(glove ? format("{0}/{1}", curGloveIndex + 1, lsGloveSkinRecord.size()) : "");
    Name->setText(glove ? Capitals(glove->nameID) : "");
    Hint->setText(glove ? QUtil::GetString(glove->hintID) : "");
    Detail->setText(glove ? glove->GetDetailString() : "");
    // Without a glove the texts are emptied, but the picture isn't touched.
    if (glove) ShowSkinImage(Pic, glove->picName);
    CreateParticle(glove, Pic->object());
}

void GlovesView::Show(int step) {
    Turn(step);
    View::Render();
}

void GlovesView::OnDrag(Vector2 delta) {
    // Dragging to the left brings the next glove and to the right the previous one. A sideways
    // move of less than 1 does nothing.
    if (delta.x <= -1) BtnNext_OnClick();
    if (delta.x >= 1) BtnPrev_OnClick();
}

void GlovesView::BtnGet_OnClick() {
    GameDirector::Events().HandleEvent(BattlePreparationUIActionEvent(BattlePreparationUIAction::Close));
    ControlMapHelper::OpenSale();
}

DESCRIBE(GlovesView, View) {
    FIELDS(Name, lbSkinIndex, Hint, Detail, Pic, Btn_Get);
    OPERATIONS(BtnPrev_OnClick, BtnNext_OnClick, BtnGet_OnClick);
}

}  // namespace QProject
