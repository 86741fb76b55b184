#pragma once

#include <span>
#include <string_view>

namespace QProject {

/// What a name means to the code that holds it.
enum class Named {
    Text,       ///< a number of the texts
    EffectRow,  ///< a row of the effect table; played as either
    Effect,     ///< the same, spawned as an effect
    Sound,      ///< the same, played as a sound
    Path,       ///< an asset or a folder
    PathStart,  ///< the rest is added at run time
    Clip,       ///< the path of a sound
    ClipStart,
    Picture,  ///< a sprite of any atlas
    PictureStart,
    Component,  ///< a class that only content can make
    Button,     ///< handled by its name
    Table,      ///< content that nobody reads; never in the code
};

struct NameInCode {
    Named kind;
    std::string_view name;
    std::string_view place;  ///< "source:line"
};

/// All that the code names in the content, as scripts/names_in_code.py finds it in the sources.
std::span<const NameInCode> NamesInCode();

}  // namespace QProject
