// The part of the content check that follows names from the code into the content, and back.

#include <algorithm>
#include <cctype>
#include <cstring>
#include <map>
#include <set>
#include <string>
#include <unordered_set>

#include "config/TablesCheck.h"
#include "core/Game.h"
#include "core/util/QUtil.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Assets.h"
#include "engine/assets/BundleCache.h"
#include "engine/assets/ContentCheck.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "tools/links/NamesInCode.h"

namespace QProject {

namespace {

// Tables are named by their path in the content folder without the ending; CheckLinks adds ".txt"
// to look for the file.
constexpr const char* kEffects = "Config/Effect/ConfigEff";
constexpr const char* kTexts = "Shipped/ResourceString.qvobj/ConfigResourceString_EN";

/// One name of tools/links/Asleep.inc.
struct Sleeper {
    Named kind;
    std::string name;
    // Set once the entry covers a dead end. Those still false at the end are reported as
    // superfluous.
    bool isNeeded = false;

    bool Covers(const NameInCode& one) const {
        if (kind != one.kind) return false;
        // Without a star the whole name must match. With one at the end, the part before it may
        // begin the name or the place: "Foo*" covers the name "FooBar", and also any name of that
        // kind used in a place that begins with "Foo".
        if (!name.ends_with('*')) return name == one.name;
        const std::string_view start = std::string_view(name).substr(0, name.size() - 1);
        return one.name.starts_with(start) || one.place.starts_with(start);
    }
};

List<Sleeper> Sleepers() {
    // The macro takes only the kind and the names out of each line. The reason is for those who
    // read the list.
    constexpr std::pair<Named, const char*> kLines[] = {
#define ASLEEP(kind, names, reason) {Named::kind, names},
#include "tools/links/Asleep.inc"
#undef ASLEEP
    };
    List<Sleeper> sleepers;
    for (const auto& [kind, names] : kLines) {
        // A line may hold several names with spaces between them. Each becomes an entry of its
        // own, so each is reported by itself when it is no longer needed.
        for (const std::string& name : split(names, ' ')) sleepers.add({kind, name});
    }
    return sleepers;
}

/// Columns that are called so name pictures, in whatever table.
constexpr std::string_view kPictureColumns[] = {
    "Image",        "PicName",     "boxImage",    "chestImageName", "featIcon", "icon",
    "iconName",     "iconPiggy",   "imageReward", "itemImage",      "picAtPos", "picName",
    "labelPicName", "mainPicName", "skillSprite", "smallPicName"};

/// All that the content folder and its bundles offer by name.
class Offers {
public:
    Offers();
    bool Has(const NameInCode& one) const;
    bool HasAsset(const std::string& path) const { return paths_.contains(path); }
    const std::set<std::string>& Tables() const { return tables_; }
    /// Those that tables name, each with a table that does.
    const std::map<std::string, std::string>& TablePictures() const { return tablePictures_; }

private:
    void AddFile(const std::string& path);
    void AddPath(const std::string& path, std::string_view ending);
    void AddTable(const std::string& table, const std::string& text);

    std::set<std::string> texts_;
    std::set<std::string> rows_, effects_, sounds_;  ///< numbers of the effect table
    std::set<std::string, std::less<>> paths_;       ///< without endings, with all folders above
    std::set<std::string, std::less<>> clips_;
    std::set<std::string, std::less<>> pictures_;
    std::unordered_set<std::string> words_;  ///< all texts in the files of objects
    std::set<std::string> tables_;           ///< those that hold a row
    std::map<std::string, std::string> tablePictures_;
};

/// Everything between quotation marks. No name that is looked for contains an escaped one.
template <class Words>
void AddQuoted(const std::string& text, Words& words) {
    // Each round takes an opening mark and its closing one, then goes on behind the latter. From
    // "a": "b" it takes a and b, but not the colon between them. A mark without a partner ends the
    // search.
    for (const char* at = std::strchr(text.c_str(), '"'); at; at = std::strchr(at + 1, '"')) {
        const char* const end = std::strchr(at + 1, '"');
        if (!end) return;
        words.emplace(at + 1, end);
        at = end;
    }
}

Offers::Offers() {
    // The files come first, because the loop below needs all sounds in clips_ to sort the rows of
    // the effect table.
    for (const std::string& path : listFiles(contentFolder(), true)) AddFile(path);
    texts_ = Cells(kTexts, "id");
    const List<std::string> numbers = Column(kEffects, "id"), files = Column(kEffects, "path");
    for (int row = 0; row < numbers.size(); ++row) {
        // A row whose path is a known .wav counts as a sound, any other as an effect; rows_ holds
        // both kinds.
        rows_.insert(numbers[row]);
        (clips_.contains(files[row]) ? sounds_ : effects_).insert(numbers[row]);
    }
}

void Offers::AddFile(const std::string& path) {
    const std::string_view ending = AssetFormat::endingOf(path);
    AddPath(path, ending);
    // The assets of a bundle are also known by their paths inside it.
    if (const std::size_t bundle = path.find(kBundleEnding); bundle != path.npos)
        AddPath(path.substr(bundle + kBundleEnding.size() + 1), ending);

    const std::string file = contentFolder() + "/" + path;
    // Has to be asked before the general ".json", or the pictures of an atlas would end up among
    // the words of objects.
    if (ending == ".atlas.json") {
        AddQuoted(readText(file), pictures_);
    } else if (ending.ends_with(".json")) {
        AddQuoted(readText(file), words_);
    } else if (ending == ".txt" && path.starts_with("Config/")) {
        AddTable(path.substr(0, path.size() - ending.size()), readText(file));
    }
}

void Offers::AddTable(const std::string& table, const std::string& text) {
    const List<std::string> lines = split(text, '\n', EmptyPieces::Drop);
    // The first line holds the names of the columns, so a table with fewer than two lines has no
    // row that somebody could read.
    if (lines.size() < 2) return;
    tables_.insert(table);
    for (const std::string& column : split(lines.first(), '\t')) {
        if (std::ranges::find(kPictureColumns, column) == std::end(kPictureColumns)) continue;
        for (const std::string& cell : Cells(table.c_str(), column.c_str())) {
            // Empty cells and bare numbers name no picture.
            const bool isName = std::ranges::any_of(cell, [](char sign) { return std::isalpha(sign); });
            // The first table that names a picture is kept, so a missing one is reported once and
            // not for each table.
            if (isName) tablePictures_.emplace(cell, table);
        }
    }
}

void Offers::AddPath(const std::string& path, std::string_view ending) {
    const std::string name = path.substr(0, path.size() - ending.size());
    paths_.insert(name);
    // Folders count as paths too: "a/b/c" also adds "a/b" and "a". The test for 0 keeps end - 1
    // from wrapping around when the name begins with a slash.
    for (std::size_t end = name.rfind('/'); end != name.npos && end > 0; end = name.rfind('/', end - 1))
        paths_.insert(name.substr(0, end));
    if (ending == ".wav") clips_.insert(name);
    // Pictures are known by the last part of their path. Without a slash, npos + 1 wraps to 0 and
    // the whole name is taken.
    if (ending == ".png" || ending == ".sprite.json") pictures_.insert(name.substr(name.rfind('/') + 1));
}

bool AnyStartsWith(const std::set<std::string, std::less<>>& names, std::string_view start) {
    // In a sorted set, the names with this start follow each other from lower_bound on, so one
    // look is enough: for "ab" among "aa", "abc" and "b" it finds "abc".
    const auto first = names.lower_bound(start);
    return first != names.end() && first->starts_with(start);
}

bool Offers::Has(const NameInCode& one) const {
    const std::string name(one.name);
    switch (one.kind) {
        case Named::Text:
            return texts_.contains(name);
        case Named::EffectRow:
            return rows_.contains(name);
        case Named::Effect:
            return effects_.contains(name);
        case Named::Sound:
            return sounds_.contains(name);
        case Named::Path:
            // Code may name a folder with a slash at its end, but paths_ holds folders without
            // one.
            return paths_.contains(name.ends_with('/') ? name.substr(0, name.size() - 1) : name);
        case Named::PathStart:
            return AnyStartsWith(paths_, name);
        case Named::Clip:
            return clips_.contains(name);
        case Named::ClipStart:
            return AnyStartsWith(clips_, name);
        case Named::Picture:
            return pictures_.contains(name);
        case Named::PictureStart:
            return AnyStartsWith(pictures_, name);
        case Named::Component:
        case Named::Button:
            // The files of objects aren't parsed: a text in quotation marks that equals the name
            // is enough, whatever it stands for there.
            return words_.contains(name);
        case Named::Table:
            // Whether a table is read is settled in DeadEnds.
            return false;
    }
    return false;
}

std::string Complaint(const NameInCode& one) {
    // The number of the kind is the index, so these lines must keep the order of Named, and a new
    // kind needs its line at the same place.
    constexpr std::string_view kComplaints[] = {
        "there is no text {0}",
        "the effect table has no row {0}",
        "row {0} of the effect table is missing or no effect",
        "row {0} of the effect table is missing or no sound",
        "there is no asset \"{0}\"",
        "no asset begins with \"{0}\"",
        "there is no sound \"{0}\"",
        "no sound begins with \"{0}\"",
        "no atlas has a picture \"{0}\"",
        "no picture begins with \"{0}\"",
        "the component {0} stands in no template or scene, and no code makes it",
        "no template has a button \"{0}\"",
        "nobody reads the rows of {0}",
    };
    // The inner call fills the name into the complaint, the outer one puts the place in front.
    return format("{0}: {1}", one.place, format(kComplaints[int(one.kind)], one.name));
}

/// Those that the code names, and tables that it doesn't.
List<NameInCode> DeadEnds(const Offers& offers) {
    List<NameInCode> ends;
    std::set<std::string_view> read;
    List<std::string_view> readStarts;
    for (const NameInCode& one : NamesInCode()) {
        // Reads are gathered along the way for the last loop. A start such as "Config/Effect/Con"
        // has two slashes and counts as a read; "Config/" has one and doesn't.
        if (one.kind == Named::Path) read.insert(one.name);
        // One whole top folder says nothing about a table.
        if (one.kind == Named::PathStart && std::ranges::count(one.name, '/') > 1) readStarts.add(one.name);
        if (!offers.Has(one)) ends.add(one);
    }
    for (const auto& [picture, table] : offers.TablePictures()) {
        // The table takes the part of the place, so the complaint says where the picture is named.
        const NameInCode named{Named::Picture, picture, table};
        if (!offers.Has(named)) ends.add(named);
    }
    for (const std::string& table : offers.Tables()) {
        // A table counts as read if the code names its full path or a start that fits it.
        const bool isRead =
            read.contains(table) ||
            std::ranges::any_of(readStarts, [&](std::string_view start) { return table.starts_with(start); });
        if (!isRead) ends.add({Named::Table, table, "content"});
    }
    return ends;
}

/// They are found by their names alone.
void CheckSkills(const Offers& offers) {
    for (const auto& [name, skill] : QUtil::GetNewSkillNames()) {
        // Either form of the name will do. These errors don't pass through the sleepers, so a line
        // in Asleep.inc can't silence them.
        if (!offers.HasAsset("Skills/" + name) && !offers.HasAsset("Skills/Skill_" + name))
            log::error(format("The skill {0} has no template \"Skills/{0}\"", name));
    }
}

void CheckLinks() {
    if (!fileExists(contentFolder() + "/" + kEffects + ".txt")) return;  // a test's own few files
    const Offers offers;
    CheckSkills(offers);
    List<Sleeper> sleepers = Sleepers();
    bool hasNewEnds = false;
    for (const NameInCode& end : DeadEnds(offers)) {
        bool sleeps = false;
        for (Sleeper& sleeper : sleepers) {
            // The loop goes on after a match, so that each entry that covers this end is marked.
            // Otherwise an overlapping one would be reported below as no longer needed.
            if (sleeper.Covers(end)) sleeps = sleeper.isNeeded = true;
        }
        if (!sleeps) log::error(Complaint(end));
        hasNewEnds |= !sleeps;
    }
    if (hasNewEnds)
        log::info("What may lead nowhere gets a line in tools/links/Asleep.inc, with its reason.");
    // Only now have all dead ends been compared, so an entry that is still unmarked covers none of
    // them.
    for (const Sleeper& sleeper : sleepers) {
        if (!sleeper.isNeeded)
            log::error(format("tools/links/Asleep.inc: {0} needs no line any more. Delete the name there.",
                              sleeper.name));
    }
}

// Nothing else here calls CheckLinks; it is handed to the content check when this constant is
// constructed.
const ContentCheck kLinks(CheckLinks);

}  // namespace

}  // namespace QProject
