#pragma once

#include "core/Game.h"
#include "core/definitions/BoostItems.h"
#include "engine/object/Component.h"
#include "engine/ui/Label.h"

namespace QProject {

/// Puts a boost's name in capitals, and its hint in small letters after the first.
class BoostHint : public Component {
public:
    Handle<Label> Name, Hint;

    void started() override;
};

/// Marks a widget as that of a boost.
class BoostItemID : public Component {
public:
    BoostItems ItemID = BoostItems::None;
};

/// Marks the text that a character speaks.
class NPCTextController : public Component {};

}  // namespace QProject
