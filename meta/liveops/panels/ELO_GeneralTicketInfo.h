#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

enum class ItemType : std::int32_t;

/// Tells of a reward of tickets, and what they are good for.
class ELO_GeneralTicketInfo : public Component {
public:
    // Set in the template.
    Handle<Image> Icon;
    Handle<Label> Number, Des;

    void Init(const std::string& sprite, int amount, ItemType ticket);
};

}  // namespace QProject
