#pragma once

#include "core/Game.h"
#include "engine/tween/Tween.h"
#include "meta/inventory/FadingPopup.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace QProject {

class ItemDisplayCtrl;
class UIState;

/// A row of rewards to scroll through. Whoever shows it adds the cells afterwards.
class PopupRewardRecieved : public FadingPopup {
public:
    // Set in the template.
    Handle<Label> _title;
    Handle<SceneObject> _rewardsRoot;
    Handle<ScrollView> _scrollRewards;

    List<Handle<ItemDisplayCtrl>> _itemDisplay;

    void UpdateRewards();  ///< the cells go back to their pools
    void OnNext() { Scroll(kCellsPerStep); }
    void OnPre() { Scroll(-kCellsPerStep); }

    using View::Render;
    void Render(const Shared<UIState>& state) override;
    void Close() override;

private:
    static constexpr float kCellsPerStep = 4;

    void Scroll(float cells);

    Tween scrolling;
};

}  // namespace QProject
