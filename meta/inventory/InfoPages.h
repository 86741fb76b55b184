#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

// Pages of help in PopupInfo. Each fills itself when it is made.

/// What medals give.
class MedalInfoHelpCtrl : public Component {
public:
    Handle<Label> _lbFlame, _lbM4A1, _lbAk, _lbTier;
    void started() override;
};

/// From when on there are medals.
class MedalSystemComingSoonCtrl : public Component {
public:
    Handle<Label> _lbDes;
    void started() override;
};

/// How techs work.
class TechSystemHelpCtrl : public Component {
public:
    Handle<Label> _lbText1, _lbText2;
    void started() override;
};

}  // namespace QProject
