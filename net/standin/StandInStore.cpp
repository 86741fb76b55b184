/*
 * Reads the file on first access and answers from memory afterwards; each change writes the whole
 * file anew.
 */
#include "net/standin/StandInStore.h"

#include <optional>

namespace QProject {

const Json& StandInStore::All() {
    if (all.isAbsent()) {
        const std::optional<std::string> text = file.read();
        all = Json::tryParse(text.value_or(""));
        if (!all.isObject()) {
            if (text) file.putAside();  // only an earlier version's: a newer file tells its damage itself
            all = Json::object();
        }
    }
    return all;
}

void StandInStore::Set(const std::string& shelf, const std::string& key, Json value) {
    // Copied without the key, so that an absent value leaves it out.
    Json values = Json::object();
    for (const auto& [other, kept] : Shelf(shelf).members()) {
        if (other != key) values.set(other, kept);
    }
    if (!value.isAbsent()) values.set(key, std::move(value));

    Json changed = All();
    changed.set(shelf, std::move(values));
    // Written before memory changes: if this throws, the old values still stand.
    file.write(changed.write());
    all = std::move(changed);
}

}  // namespace QProject
