#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Box.h"

namespace QProject {

/// Keeps widgets in a centred row whenever one of them changes its width.
class AlignMultiItems : public Component {
public:
    List<Handle<Box>> items;  ///< missing ones don't count
    int space = 10;           ///< between neighbours

    void OnChangeSize();

    void started() override { NoteWidths(); }
    void late() override;

private:
    bool NoteWidths();  ///< answers whether one has changed

    std::vector<int> widths;  ///< of the items, as last seen
};

}  // namespace QProject
