#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigELOLuckyWheelDetailRecord;

/// Hands over what a lucky wheel has given, unless it is a skin. It can't be left in another way.
class ELO_LuckyWheelRewardView : public View {
public:
    // Set in the template.
    Handle<Image> Icon;
    Handle<Label> Des;

    void Init(const Shared<ConfigELOLuckyWheelDetailRecord>& slot);
    void OnBtnSkipClick();
    void CloseView();

    void PreRender() override;
    void destroyed() override;
};

}  // namespace QProject
