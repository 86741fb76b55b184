#pragma once

#include "battle/scene/markers/BatAreaManager.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

class BatAttackArea;

/// The bat.
class RovivuBatNew : public RovivuNormalNew {
public:
    Handle<BatAttackArea> BatAttackAreaRef;  ///< it attacks from there

    /// The second number of its script names the area.
    void ChooseAttackArea(const std::string& script) override {
        const List<std::string> numbers = split(script, '|');
        const auto areas = BatAreaManager::Instance();
        if (!areas || numbers.size() < 2) return;
        BatAttackAreaRef = areas->GetBatAttackAreaPosWithIndex(parseOr(numbers[1], 1));
    }
};

}  // namespace QProject
