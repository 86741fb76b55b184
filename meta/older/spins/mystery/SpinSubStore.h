#pragma once

#include <functional>

#include "core/Game.h"
#include "meta/older/spins/mystery/SpinView.h"

namespace QProject {

struct SpinActionEvent;

/// The rules behind SpinView: takes its actions off the bus of GameDirector, and hands back its new state. It
/// lives as long as the screen.
class SpinSubStore {
public:
    explicit SpinSubStore(SpinView& screen);
    SpinSubStore(const SpinSubStore&) = delete;
    ~SpinSubStore();

    static bool IsBigReward(const Shared<ConfigMysteryRewardRecord>& row);

    const SpinView::Data& State() const { return _spinData; }
    void Init();
    void Dispatch(const SpinActionEvent& event);

private:
    Shared<ConfigMysteryRewardRecord> FindHighestNotReceivedReward() const;
    void InitPrices();
    void UpdateData() const;

    void Purchase();
    void DoPurchase();
    void ReceiveReward();
    static void ShowInfo();
    void HideView();
    void Reset();

    Handle<SpinView> _spinView;
    SpinView::Data _spinData;
};

}  // namespace QProject
