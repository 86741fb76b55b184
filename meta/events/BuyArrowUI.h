#pragma once

#include <optional>

#include "engine/object/Component.h"
#include "engine/session/Session.h"
#include "ui/dialogs/GuiController.h"

namespace engine {
class Label;
}

namespace QProject {

/// Offers another arrow to who has shot all at the targets: for a ticket, or for gold. The game stands still
/// meanwhile.
class BuyArrowUI : public Component {
public:
    /// Set while the offer is due; the crossbow isn't reloaded then.
    static bool& isShowing() { return engine::sessionState<Flags>().isShowing; }

    /// What the player had in clip and stock before the event gave its own arrows.
    static void Keep(int clip, int stock) { engine::sessionState<Flags>().kept = {{clip, stock}}; }
    static void GiveBack();  ///< at the end of its battle

    // Set in the template.
    Handle<SceneObject> go_convertTicket, go_buyTicket;  ///< with a ticket, and without
    Handle<Label> lbl_title, lbl_content, lbl_ticketInfo, lbl_price, lbl_amount;
    int ticket = 0;

    void Show();
    void Hide();
    void BtnClick_OK();
    void BtnClick_Cancel();

private:
    bool PayGold();
    static void GiveArrows(int count);

    struct Arrows {
        int tempCurBullet = 0, tempUserBullet = 0;
    };
    struct Flags {
        bool isShowing = false;
        std::optional<Arrows> kept;
    };
};

class BuyArrowUIController : public GuiController {
public:
    Handle<BuyArrowUI> buyArrowUI;

    BuyArrowUIController() { PrefabName = "Older/Shop/BuyArrow"; }
    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
    void Hide(const Parameters& parameters) override;
};

}  // namespace QProject
