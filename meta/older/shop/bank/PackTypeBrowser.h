#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class RecommendedPacks;

/// For developers: has the bank list all packs of one kind after the other, whoever they are for.
class PackTypeBrowser : public Component {
public:
    // Set in the template.
    Handle<Label> lbShowPacksCheat;
    Handle<RecommendedPacks> bank;

    void CheatShowPacksNext() { Go(1); }
    void CheatShowPacksPre() { Go(-1); }

    void created() override;

private:
    void Go(int step);

    int curpacktypeindex = 0;
};

}  // namespace QProject
