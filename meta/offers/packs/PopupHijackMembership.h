#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigPromotionPacksRecord;

/// Sells the farm's membership, and shows how long it lasts or still runs.
class PopupHijackMembership : public View {
public:
    static constexpr std::string_view SKU_MEMBERSHIP_HIJACK = "com.tessaline.promo.hijack.membership";

    // Set in the template.
    Handle<Label> txtExpire, txtPrice;
    Handle<engine::Button> btnPurchase;

    static Shared<ConfigPromotionPacksRecord> ConfigHijackMembership();
    void SetStatusMembership();
    void OnEnrollMembershipClick();  ///< the grant starts the membership
    void OnExitClick();

    void PreRender() override { SetStatusMembership(); }
    void frame() override;
};

}  // namespace QProject
