#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class QLabel;

// For whoever lays out scenes.

/// Names all children alike. Its object is hidden in the game.
class QTransformChildUtil : public Component {
public:
    void SetChildren(const std::string& n);
    void started() override;
};

/// Lists the labels below its object, hidden ones too.
class FindComponent : public Component {
public:
    List<Handle<QLabel>> target;
    void Find();
};

}  // namespace QProject
