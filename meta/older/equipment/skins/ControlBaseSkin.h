#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Pointer.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class IItemConfig;
class ISkinRecord;
class ItemSkin;
class QImage;
class QMiniLoading;
struct SkinData;

/// Shows the looks of one gun or drone, one after the other: first its own, then those of its skins. One
/// button does what can be done about the shown one.
///
/// It is told what to show with `SetItemConfig`, and then switched on.
class ControlBaseSkin : public Component, public EndDragHandler {
public:
    // Set in the template.
    Handle<SceneObject> Container;  ///< of the small looks
    Handle<ItemSkin> OriginalSkin;  ///< the first of them
    Handle<Label> Name, Hint, Detail, lbSkinIndex;
    Handle<QImage> Pic, Pic_Effect;
    Handle<SceneObject> goldIcon;  ///< belongs to the price
    Handle<Button> Btn_Use, Btn_Get, Btn_Buy, Btn_Unlock, Btn_NextEvent, Btn_ComingSoon;
    Handle<Button> Btn_Del_Cheat, Btn_Get_Cheat, Btn_Del_Item_Cheat;  ///< for developers
    Handle<QMiniLoading> DownloadingStatus;
    Handle<SceneObject> ErrorObj;  ///< the picture can't be had

    Shared<IItemConfig> iItemConfig;
    int CurrentShopIndex = 0;            ///< the look on display
    List<Shared<ISkinRecord>> SkinList;  ///< the first, the own look, has none

    void SetItemConfig(Shared<IItemConfig> item) { iItemConfig = std::move(item); }
    // Where it opens; else at the look that is worn.
    void SetTargetShopIndex(int position) { TargetShopIndex = position; }
    void SetForceDisplaySkinIndex(int skin) { ForceDisplaySkinIndex = skin; }

    void DoEnable();
    void SetSkinInfo(int position);  ///< shows that look

    // The buttons.
    void Close() { object().setActive(false); }
    void BtnNext_OnClick() { Turn(1); }
    void BtnPrev_OnClick() { Turn(-1); }
    void OnDrag(float dx, float dy);
    void BtnUse_OnClick();
    void BtnBuy_OnClick();
    virtual void BtnUnlock_OnClick();
    virtual void BtnGet_OnClick() {}
    void BtnGet_Cheat_OnClick();
    void BtnDel_Cheat_OnClick();
    virtual void Btn_Del_Item_Cheat_OnClick() {}

    void enabled() override { DoEnable(); }
    void disabled() override { TargetShopIndex = ForceDisplaySkinIndex = kNone; }
    void frame() override;
    void endDrag(const PointerEvent& event) override {
        OnDrag(event.position.x - event.pressedAt.x, event.position.y - event.pressedAt.y);
    }

protected:
    static constexpr int kNone = -1;

    virtual SkinData& Record() = 0;  ///< what the player has of these skins
    virtual List<Shared<ISkinRecord>> SkinsOfItem() const = 0;
    virtual bool IsComplete(int skin) = 0;
    /// The button for a skin that the player hasn't.
    virtual Handle<Button> ButtonToGet(const ISkinRecord& /*skin*/) { return Btn_ComingSoon; }
    virtual void ShowEffects() {}
    virtual void BtnBuy_OnClick_Yes() {}

    Shared<ISkinRecord> Shown() const { return SkinList.empty() ? nullptr : SkinList[CurrentShopIndex]; }
    int ShownIndex() const;
    void ShowAgain() { SetSkinInfo(CurrentShopIndex); }

private:
    void Turn(int step);
    void ShowTexts();
    void ShowPicture();
    void ShowDownload(bool isDownloading, bool hasFailed);
    void ShowButtons();
    void ShowCells();
    void FillCell(const Handle<SceneObject>& cell, int position);
    bool IsPictureMissing();  ///< tells the player so

    int TargetShopIndex = kNone;         ///< a position
    int ForceDisplaySkinIndex = kNone;   ///< a skin
    std::string currentSkindownloading;  ///< the file; empty for none
};

}  // namespace QProject
