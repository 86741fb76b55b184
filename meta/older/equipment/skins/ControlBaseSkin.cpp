/*
 * Runs the screen on which a player looks through an item's skins, puts one on or gets one.
 * DoEnable builds the list and picks the entry to open with; SetSkinInfo then redraws texts,
 * picture, buttons and cells for that position. Turning, dragging and touching a cell come back to
 * SetSkinInfo as well. Two numbers must be kept apart: the position in the list, and the skin's
 * own index, which the player's record stores. The picture may still have to be downloaded, so its
 * callbacks and frame() update the download display later.
 */
#include "meta/older/equipment/skins/ControlBaseSkin.h"

#include <algorithm>
#include <tuple>

#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/IItemConfig.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/Capitals.h"
#include "data/UserRecords.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/older/equipment/skins/ItemSkin.h"
#include "meta/older/equipment/skins/SkinImage.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/QMiniLoading.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void ControlBaseSkin::DoEnable() {
    if (!iItemConfig) return object().setActive(false);
    List<Shared<ISkinRecord>> skins = SkinsOfItem();
    // Sorted by place in the shop, with the skin's index deciding between equals. This must come
    // before the empty entry is added, as the sort key dereferences each skin.
    std::ranges::sort(skins, {}, [](const Shared<ISkinRecord>& skin) {
        return std::tuple(skin->IndexInShop(), skin->Index());
    });
    // The empty entry at the front stands for the item without a skin, so the list has at least
    // one entry and real skins start at position 1.
    skins.insert(0, nullptr);
    SkinList = std::move(skins);
    const int wanted = ForceDisplaySkinIndex == kNone ? Record().CurrentIndex : ForceDisplaySkinIndex;
    // Looks for the skin's index, not its position. Index 0 means no skin; the empty entry is
    // passed over in the search, so a failed search, raised to 0, lands on it.
    const int position =
        SkinList.findIndex([=](const Shared<ISkinRecord>& skin) { return skin && skin->Index() == wanted; });
    // A target position overrules the worn or forced skin. SetSkinInfo ignores one outside the
    // list, which leaves the display as it was.
    SetSkinInfo(TargetShopIndex == kNone ? std::max(position, 0) : TargetShopIndex);
}

int ControlBaseSkin::ShownIndex() const {
    const Shared<ISkinRecord> skin = Shown();
    return skin ? skin->Index() : 0;
}

void ControlBaseSkin::SetSkinInfo(int position) {
    if (position < 0 || position >= SkinList.size()) return;
    // Stored before the Show calls, which get the current entry through Shown().
    CurrentShopIndex = position;
    lbSkinIndex->setText(format("{0}/{1}", position + 1, SkinList.size()));
    ShowTexts();
    ShowPicture();
    ShowEffects();
    ShowButtons();
    ShowCells();
}

void ControlBaseSkin::ShowTexts() {
    const Shared<ISkinRecord> skin = Shown();
    Name->setText(Capitals(skin ? skin->NameID() : iItemConfig->IdName()));
    const SkinTexts texts = skin ? TextsOfSkin(*skin) : SkinTexts();
    Hint->setText(texts.hint);
    Detail->setText(texts.detail);
}

void ControlBaseSkin::ShowPicture() {
    const std::string picture = PictureOfSkin(iItemConfig->PicName(), ShownIndex());
    currentSkindownloading = QUtil::AntiSpace(picture) + ".qvobj";
    // Shown as loading before the request, so a callback that runs at once is not overwritten by
    // this state.
    ShowDownload(true, false);
    // The callbacks hold a handle and test it, since the screen may be gone by the time the
    // picture arrives.
    const Handle<ControlBaseSkin> screen = this;
    ShowSkinImage(
        Pic, picture,
        [screen] {
            if (screen) screen->ShowDownload(false, false);
        },
        [screen] {
            if (screen) screen->ShowDownload(false, true);
        });
}

void ControlBaseSkin::ShowDownload(bool isDownloading, bool hasFailed) {
    DownloadingStatus->object().setActive(isDownloading);
    // Reset whenever loading ends, so the next download does not start from the old progress.
    if (!isDownloading) DownloadingStatus->ResetCurrent();
    ErrorObj->setActive(hasFailed);
}

void ControlBaseSkin::ShowButtons() {
    const Shared<ISkinRecord> skin = Shown();
    const bool isComplete = IsComplete(ShownIndex()), isWorn = Record().CurrentIndex == ShownIndex();
    // The item without a skin needs no getting, so it has the use button like a complete skin; for
    // the rest ButtonToGet decides.
    const Handle<Button> shown = isComplete || !skin ? Btn_Use : ButtonToGet(*skin);
    for (const Handle<Button>& button :
         {Btn_Use, Btn_Get, Btn_Buy, Btn_Unlock, Btn_NextEvent, Btn_ComingSoon})
        button->object().setActive(button == shown);
    goldIcon->setActive(shown == Btn_Buy);
    // What is already worn cannot be chosen again, and the label says so.
    Btn_Use->interactable = !isWorn;
    Btn_Use->object().find("Label")->component<Label>()->setText(isWorn ? "IN USE" : "USE");

    const bool isDeveloper = QSystem::instance()->state.isUseCheat;
    // The two cheat buttons exclude each other: removing needs a complete skin, getting an
    // incomplete one. Neither appears for the item without a skin.
    Btn_Del_Cheat->object().setActive(isDeveloper && skin && isComplete);
    Btn_Get_Cheat->object().setActive(isDeveloper && skin && !isComplete);
    Btn_Del_Item_Cheat->object().setActive(isDeveloper);
}

/// The first one is the template's own.
void ControlBaseSkin::ShowCells() {
    while (Container->childCount() > SkinList.size()) destroy(Container->children().last());
    while (Container->childCount() < SkinList.size()) world().copy(OriginalSkin->object(), Container);
    // By now there are as many cells as entries, so each position has its child. As the list is
    // never empty here, the template's own cell survives to be copied.
    for (int i = 0; i < SkinList.size(); ++i) FillCell(Container->child(i), i);
}

void ControlBaseSkin::FillCell(const Handle<SceneObject>& cell, int position) {
    const int skin = SkinList[position] ? SkinList[position]->Index() : 0;
    const Handle<ItemSkin> look = cell->component<ItemSkin>();
    look->SetData(iItemConfig, SkinList[position], IsComplete(skin), Record().CurrentIndex == skin);
    // Cells are reused each time a skin is shown; without removing the old handler, one touch
    // would run several.
    look->button->clicked.removeAll();
    look->button->clicked.add(Handle<Object>(this), [this, position] { SetSkinInfo(position); });
}

void ControlBaseSkin::frame() {
    // ShowDownload switches this object on and off, so progress is asked for only while a picture
    // loads.
    if (!DownloadingStatus->object().isActive()) return;
    DownloadingStatus->SetFValueOnly(DownloadManager::ProgressOfBundles({currentSkindownloading}));
    DownloadingStatus->SetDes(DownloadManager::bundleDownloadDetail());
}

// --- Buttons ----------------------------------------------------------------------------------------------

void ControlBaseSkin::Turn(int step) {
    // Adding the size keeps a step back from going negative: with 5 entries, position 0 and step
    // -1 give (0 - 1 + 5) % 5 = 4. A step must not go back further than the list is long.
    if (!SkinList.empty()) SetSkinInfo((CurrentShopIndex + step + SkinList.size()) % SkinList.size());
}

void ControlBaseSkin::OnDrag(float dx, float /*dy*/) {
    // Dragging left goes forward by one entry however large the distance; anything between -1 and
    // 1 does nothing.
    if (dx <= -1) BtnNext_OnClick();
    if (dx >= 1) BtnPrev_OnClick();
}

void ControlBaseSkin::BtnUse_OnClick() {
    // Stores the skin's index and not its position, because positions shift when the list or its
    // order changes.
    Record().CurrentIndex = ShownIndex();
    ShowAgain();
}

bool ControlBaseSkin::IsPictureMissing() {
    // A picture counts as missing both while it loads and after it has failed.
    if (!DownloadingStatus->object().isActive() && !ErrorObj->isActive()) return false;
    QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", "You have to download this skin", QMessageBox::Hide);
    return true;
}

void ControlBaseSkin::BtnBuy_OnClick() {
    if (IsPictureMissing()) return;
    QMessageBox::Show(
        QMessageType::Question, "Notice", "Do you want to buy this skin?",
        [screen = Handle<ControlBaseSkin>(this)] {
            // Hidden before the purchase, so that a message shown by the purchase stays open.
            QMessageBox::Hide();
            if (screen) screen->BtnBuy_OnClick_Yes();
        },
        QMessageBox::Hide);
}

void ControlBaseSkin::BtnUnlock_OnClick() {
    IsPictureMissing();
}

void ControlBaseSkin::BtnGet_Cheat_OnClick() {
    // Adds the full number of parts at once, whatever the player already has; the item without a
    // skin gets nothing.
    if (const Shared<ISkinRecord> skin = Shown()) Record().AddPart(skin->Index(), skin->NumOfPart());
    ShowAgain();
}

void ControlBaseSkin::BtnDel_Cheat_OnClick() {
    const Shared<ISkinRecord> skin = Shown();
    if (!skin) return;
    Record().AddPart(skin->Index(), -skin->NumOfPart());
    // A skin taken away cannot stay on, so the item falls back to index 0, its look without a
    // skin.
    if (Record().CurrentIndex == skin->Index()) Record().CurrentIndex = 0;
    ShowAgain();
}

DESCRIBE(ControlBaseSkin, Component) {
    FIELDS(Container, OriginalSkin, Name, Hint, Detail, lbSkinIndex, Pic, Pic_Effect, goldIcon);
    FIELDS(Btn_Use, Btn_Get, Btn_Buy, Btn_Unlock, Btn_NextEvent, Btn_ComingSoon);
    FIELDS(Btn_Del_Cheat, Btn_Get_Cheat, Btn_Del_Item_Cheat, DownloadingStatus, ErrorObj);
    OPERATIONS(Close, BtnNext_OnClick, BtnPrev_OnClick, BtnUse_OnClick, BtnBuy_OnClick, BtnUnlock_OnClick,
               BtnGet_OnClick, BtnGet_Cheat_OnClick, BtnDel_Cheat_OnClick, Btn_Del_Item_Cheat_OnClick);
}

}  // namespace QProject
