#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// Tells what is in a box of cards: first the cards, and on the question button their chances.
class ELO_GeneralBoxInfo : public Component {
public:
    // Set in the template.
    Handle<Image> Icon;
    Handle<Label> Name, Number;
    Handle<CanvasGroup> Detal;
    Handle<Label> TotalCard, UncommonGuaranteeCard, RareGuaranteeCard, LegendaryGuaranteeCard;
    Handle<CanvasGroup> Rate;
    Handle<Label> CommonRateCard, UnCommonRateCard, RareRateCard, LegendaryRateCard;

    void Init(const std::string& boxType, int amount);
    void OnQuestionClick();
    void OnCollapseClick();

private:
    void ShowChances(bool areShown);
};

}  // namespace QProject
