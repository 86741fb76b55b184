#pragma once

#include <array>

#include "config/boxes/ConfigBoxDetail.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Image.h"
#include "meta/boxes/BoxContents.h"

namespace QProject {

/// One kind of box at two levels, side by side.
class PopUpBoxGacha_InfoItem : public Component {
public:
    /// The kinds that the shop has.
    static constexpr std::array lst_BoxType = {BoxType::LOOT, BoxType::UPPER, BoxType::PREMIUM,
                                               BoxType::ULTRA};

    // Set in the template.
    Handle<Image> imgBox;
    Handle<BoxContents> lower, higher;

    bool SetInfo(BoxType boxType, int lowerLevel, int higherLevel);  ///< answers whether the two differ
    void ShowChangeBox(bool isBoxChange);  ///< a box that has stayed the same leaves no gap
};

}  // namespace QProject
