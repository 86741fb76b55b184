/*
 * Reads a tab-separated table file in two steps and turns its rows into records. The constructor
 * reads only what stands before the rows and, for a valid table, leaves startLine_ at the first
 * row. The first call for all records reads the file again from there and keeps the cells. Fill()
 * then matches columns to fields by name and lets DataUtil convert the cells, for typed and
 * untyped records alike.
 */
#include "ui/framework/tables/CvsQuery.h"

#include <algorithm>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/OrderedSet.h"
#include "engine/base/Text.h"
#include "ui/framework/tables/BaseConfig.h"
#include "ui/framework/tables/DataUtil.h"

namespace Wrenkit {

using namespace engine;

namespace {

List<std::string> LinesOf(const std::string& path) {
    List<std::string> lines = splitLines(readText(path));
    if (lines.last().empty()) lines.removeAt(lines.size() - 1);  // the last line end begins no further line
    return lines;
}

/// The letter between "__" and an ending of three letters.
std::string VariantOf(std::string_view path) {
    constexpr std::size_t kTail = std::string_view("__B.txt").size();
    const std::size_t mark = path.rfind("__");
    // In "Items__B.txt" the mark lies 7 characters before the end, as many as "__B.txt" has, so
    // the variant is B; "Items__Big.txt" has 9 there and gives none.
    if (mark == path.npos || path.size() - mark != kTail) return {};
    const char letter = path[mark + 2];
    const bool isLetter = (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z');
    return isLetter ? std::string(1, letter) : std::string();
}

}  // namespace

CvsQuery::CvsQuery(std::string path) : asset_(std::move(path)) {
    isValid_ = ReadHeader();
    Assert(!isValid_, "Error");
}

bool CvsQuery::Assert(bool condition, std::string_view text) {
    if (condition) log::info("Assert=" + std::string(text));
    return condition;
}

bool CvsQuery::ReadHeader() {
    const List<std::string> lines = LinesOf(asset_);
    // Past the last line this gives an empty text, which ends the loop over the comments and makes
    // a file of nothing else invalid.
    const auto next = [&] { return startLine_ < lines.size() ? lines[startLine_++] : std::string(); };
    std::string identity = next();
    while (identity.starts_with("//")) identity = next();
    if (identity.empty()) return false;
    ReadIdentity(split(identity, '\t'));
    variant_ = VariantOf(asset_);

    const int columns = startLine_;
    if (columns + 1 >= lines.size() || lines[columns].empty() || lines[columns + 1].empty()) return false;
    const Cells names = split(lines[columns], '\t');
    const Cells types = split(lines[columns + 1], '\t');
    if (names.size() != types.size()) return false;
    for (int i = 0; i < names.size(); ++i) {
        const Cells type = split(types[i], '|');
        // "int|key" gives the type int and the extra key; an empty type counts as "string".
        headers_.add({names[i], type[0].empty() ? "string" : type[0], type.size() > 1 ? type[1] : ""});
    }
    startLine_ += 2;
    return true;
}

void CvsQuery::ReadIdentity(const Cells& cells) {
    name_ = parent_ = cells[0];
    if (cells.size() < 2) return;
    // A second cell with two dots must be a version, or EncodedVersion() throws. Other texts than
    // that and "Child" are ignored.
    if (std::ranges::count(cells[1], '.') == 2) {
        version_ = EncodedVersion(cells[1]);
    } else if (cells[1] == "Child") {
        isChild_ = true;
        if (cells.size() > 2 && !isBlank(cells[2])) parent_ = cells[2];
    }
}

void CvsQuery::LoadRows() {
    // A flag instead of a look at rows_, so that a table without rows isn't read again on each
    // call.
    if (hasRows_) return;
    const List<std::string> lines = LinesOf(asset_);
    OrderedSet<std::string> keys;
    for (int i = startLine_; i < lines.size(); ++i) {
        Cells cells = split(lines[i], '\t');
        if (keys.add(cells[0])) rows_.add(std::move(cells));
    }
    hasRows_ = true;
}

void CvsQuery::Fill(void* record, const ClassInfo& type, const Cells& cells) const {
    // A row may be shorter or longer than the header: fields without a cell keep their starting
    // values, and surplus cells are dropped.
    for (int i = 0; i < std::min(cells.size(), headers_.size()); ++i) {
        const auto field = std::ranges::find(type.fields, headers_[i].Name, &Field::name);
        if (field != type.fields.end()) DataUtil::Read(field->in(record), *field->type, cells[i]);
    }
}

AnyRecord CvsQuery::DeserializeRow(const Cells& cells, const ClassInfo& type) const {
    if (!type.makeRecord) throw ArgumentError(type.name + " is no record");
    AnyRecord row{&type, type.makeRecord()};
    Fill(row.record.get(), type, cells);
    return row;
}

List<AnyRecord> CvsQuery::DeserializeRows(const ClassInfo& type) {
    LoadRows();
    List<AnyRecord> records;
    for (const Cells& cells : rows_) records.add(DeserializeRow(cells, type));
    return records;
}

}  // namespace Wrenkit
