#pragma once

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "ui/navigation/View.h"

namespace QProject {

/// Base of the screens that count as a panel of the map while they are open, unless another one does.
class MapPanelView : public View {
public:
    void Show() override {
        View::Show();
        if (QSystem::instance()->subMapState() != SubMapState::MAP_STATE_NONE) return;
        QSystem::instance()->SetSubMapState(_mapState);
        OnEntered();
    }
    void Hide() override {
        View::Hide();
        if (QSystem::instance()->subMapState() == _mapState)
            QSystem::instance()->SetSubMapState(SubMapState::MAP_STATE_NONE);
    }

protected:
    explicit MapPanelView(SubMapState mapState) : _mapState(mapState) {}
    virtual void OnEntered() {}

private:
    const SubMapState _mapState;
};

}  // namespace QProject
