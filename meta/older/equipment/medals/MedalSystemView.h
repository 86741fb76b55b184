#pragma once

#include "meta/inventory/UIActionEvents.h"
#include "meta/older/equipment/MapPanelView.h"

namespace QProject {

class MedalDetailCrtl;
class MedalItemCtrl;

/// The player's medals, and the feats that lead to the chosen one.
class MedalSystemView : public MapPanelView {
public:
    static constexpr SubMapState MAP_STATE_MEDAL_SYSTEM{27};

    // Set in the template.
    List<Handle<MedalItemCtrl>> _medalItems;  ///< copied from the first
    Handle<MedalDetailCrtl> _medalDetails;

    int _curIndex = 0;

    MedalSystemView() : MapPanelView(MAP_STATE_MEDAL_SYSTEM) {}

    void PreRender() override;
    void Hide() override;
    std::string GetBackWarning() const override;

    void started() override;
    void destroyed() override;

protected:
    void OnEntered() override;

private:
    void Dispatch(const MedalSystemUIActionEvent& event);
    void Select(int index);
    void RefreshMedalItems();
    void RefreshMedalItem(int index);
    void ShowDetails();
};

}  // namespace QProject
