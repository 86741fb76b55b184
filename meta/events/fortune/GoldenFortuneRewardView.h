#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// Hands over a prize of the golden fortune that the player shall take: cards, a box or tickets. It can't be
/// left in another way.
class GoldenFortuneRewardView : public View {
public:
    // Set in the template.
    Handle<Image> Icon;
    Handle<Label> Des;

    void PreRender() override;
    void OnBtnSkipClick();
    void CloseView();
};

}  // namespace QProject
