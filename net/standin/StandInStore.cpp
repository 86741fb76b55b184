#include "net/standin/StandInStore.h"

#include "engine/base/Error.h"
#include "engine/base/Files.h"

namespace QProject {

const Json& StandInStore::All() {
    if (all.isAbsent()) {
        Json read = Json::parse(tryReadText(path).value_or("{}"));
        if (!read.isObject()) throw FormatError(path + " is damaged");
        all = std::move(read);
    }
    return all;
}

void StandInStore::Set(const std::string& shelf, const std::string& key, Json value) {
    Json values = Json::object();
    for (const auto& [other, kept] : Shelf(shelf).members()) {
        if (other != key) values.set(other, kept);
    }
    if (!value.isAbsent()) values.set(key, std::move(value));

    Json changed = All();
    changed.set(shelf, std::move(values));
    writeFile(path, changed.write());
    all = std::move(changed);
}

}  // namespace QProject
