/*
 * Describes the rows of the gallery and of the zombie descriptions, registers both tables, and
 * holds the code that splits their packed texts and builds their lookup key.
 */
#include "config/zombies/ConfigRovivuPreview.h"

#include "config/TableClass.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(RovivuPreviewRecord) {
    FIELDS(id, rovivuType, name, species, desciption, notes, rovivuTargetPart);
}
DESCRIBE(InfoZBConfig) {
    FIELDS(TypeRovivu, HaveHat, HaveShield, IdString, des);
    whenEmpty("0", {"HaveHat", "HaveShield"});
}
static const RegisterTable<ConfigRovivuPreview> kConfigRovivuPreview("ConfigRovivuPreview");
static const RegisterTable<ConfigInfoZB> kConfigInfoZB("ConfigInfoZB");

auto RovivuPreviewRecord::ListNotes() const -> List<Note> {
    List<Note> list;
    for (const std::string& note : split(notes, '|')) {
        const List<std::string> parts = split(note, ':');
        // Only a piece with exactly one colon counts: 1:Fast gives the pair 1 and Fast, while Fast
        // or 1:a:b is left out.
        if (parts.size() == 2) list.add({parse<int>(parts[0]), parts[1]});
    }
    return list;
}

List<std::string> RovivuPreviewRecord::ListTargetPart() const {
    return rovivuTargetPart.empty() ? List<std::string>() : split(rovivuTargetPart, '|');
}

std::string InfoZBConfig::keyFind() const {
    // Nothing separates the numbers, so hat and shield must stay one digit each for keys to be
    // unambiguous.
    return std::to_string(TypeRovivu) + std::to_string(HaveHat) + std::to_string(HaveShield);
}

}  // namespace QProject
