#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/weapons/collection/CountTo.h"
#include "meta/weapons/collection/SkinCollectionController.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

/// Leads to the collections, and shows what they add to the player's power.
class BtnSkinCollection : public Component {
public:
    void created() override {
        SkinCollectionController::ListSkinActivatedChange().add(this, &BtnSkinCollection::Redraw);
        curTotalVal = SkinCollectionController::TotalBonus() * 100;
        notificationDot->SetNotiContext<SkinCollectionNotifier>();
    }
    void enabled() override { Redraw(); }

    // Set in the template.
    Handle<Label> TotalVal;
    Handle<NotificationDot> notificationDot;

private:
    void Redraw() { CountTo(TotalVal, curTotalVal, SkinCollectionController::TotalBonus() * 100, "%"); }

    float curTotalVal = 0;  ///< percent, as shown last
};

DESCRIBE(BtnSkinCollection, Component) {
    FIELDS(TotalVal, notificationDot);
}

}  // namespace QProject
