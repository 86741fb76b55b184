/*
 * Shows a panel with three entries and a notice text that follows the game's change events.
 * PreRender wires the buttons anew each time it runs, but subscribes to the change events only
 * once per view object. Each of those events leads to DetectWeaponNotice, which reads the text
 * afresh from the user data. Hide takes the button handlers off again and leaves the event
 * subscriptions in place.
 */
#include <utility>
#include "data/economy/Properties.h"
#include "ui/navigation/View.h"

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/inventory/UIActionEvents.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIActionEvent.h"

namespace QProject {

/// A small panel with three entries: guns, gloves and drones.
class SelectUIWeaponView : public View {
public:
    void PreRender() override {
        Unwire();
        btnGun->clicked.add(this, &SelectUIWeaponView::OnGunClick);
        btnGlove->clicked.add(this, &SelectUIWeaponView::OnHandClick);
        btnDrone->clicked.add(this, &SelectUIWeaponView::OnDroneClick);
        QSystem& system = *QSystem::instance();
        // The exchange returns the old value, so the block runs on the first PreRender only.
        // Without it each further one would add the same three subscriptions again, and one event
        // would set the notice several times.
        if (!std::exchange(isListening, true)) {
            for (Event<>* change : {&system.changes.idGunSaleChange, &system.changes.DoneToLoadGameData,
                                    &system.changes.CheckPromoNotification}) {
                change->add(this, &SelectUIWeaponView::DetectWeaponNotice);
            }
        }
        DetectWeaponNotice();
        // Works on the text already in the label; a repeated PreRender changes nothing more, since
        // capitals stay capitals.
        for (const Handle<Label>& title : {weaponTitleLbl, gloveTitleLbl, droneTitleLbl})
            title->setText(toUpper(title->text()));
        system.properties.CallCheckWorldMapEquipmentNotification();
    }

    void Hide() override {
        Unwire();
        View::Hide();
    }

    void DetectWeaponNotice() { weaponNoticeLb->setText(User().GetWeaponNoticeText()); }

    void OnGunClick() {
        PlayBtnSound();
        // 0 means that no gun is on sale, and the shop then opens without a chosen gun.
        const int onSale = User().idGunSale;
        onSale != 0 ? GuiManager::ShowWeaponShop(onSale) : GuiManager::ShowWeaponShop();
    }

    void OnHandClick() {
        PlayBtnSound();
        // The reset is sent ahead of the event that opens the glove view, so it is handled first
        // if events are dispatched at once.
        GameDirector::Events().HandleEvent(GlovesUIActionEvent(Query::Create("ResetGloveIndex")));
        GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("OpenGloveView")));
    }

    void OnDroneClick() {
        PlayBtnSound();
        QSystem::instance()->properties.CallCheckWorldMapEquipmentNotification();
    }

    // Set in the template.
    Handle<Button> btnGun, btnGlove, btnDrone;
    Handle<Label> weaponNoticeLb, weaponTitleLbl, gloveTitleLbl, droneTitleLbl;

private:
    // Removes all click listeners of the three buttons, also those that other code may have added.
    void Unwire() {
        for (const Handle<Button>& button : {btnGun, btnGlove, btnDrone}) button->clicked.removeAll();
    }

    // Set by the first PreRender and not cleared by Hide, in step with the subscriptions, which
    // Hide keeps too.
    bool isListening = false;
};

DESCRIBE(SelectUIWeaponView, View) {
    FIELDS(btnGun, btnGlove, btnDrone, weaponNoticeLb, weaponTitleLbl, gloveTitleLbl, droneTitleLbl);
}

}  // namespace QProject
