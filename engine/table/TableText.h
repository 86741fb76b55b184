#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "engine/object/ClassInfo.h"

namespace engine {

/// Reads a tab-separated table into described rows. Columns are the fields of the row's description, in
/// order; how many header lines there are and whether lines that begin with "//" are comments stands there
/// too.
///
/// All or nothing: text that breaks the rules throws FormatError naming line and column, and no row is kept.
///
/// `begin` is told an upper bound of the number of rows and answers the first row's address, the others
/// follow at `rowSize`. Answers the number of rows read.
int readTable(std::string_view text, const ClassInfo& row, std::size_t rowSize,
              void* (*begin)(void* with, int count), void* with);

/// Rows are shared and stay valid for whoever holds one, also after their table was loaded again.
template <class Row>
List<Shared<Row>> readTable(std::string_view text) {
    // One block for all rows of a text: tables have up to tens of thousands.
    std::shared_ptr<Row[]> block;
    const int count = readTable(
        text, classOf<Row>(), sizeof(Row),
        [](void* with, int count) -> void* {
            auto& block = *static_cast<std::shared_ptr<Row[]>*>(with);
            block = std::shared_ptr<Row[]>(new Row[std::size_t(count)]());
            return block.get();
        },
        &block);
    List<Shared<Row>> rows;
    rows.reserve(count);
    for (int i = 0; i < count; ++i) rows.add(std::shared_ptr<Row>(block, &block[i]));
    return rows;
}

/// The other way: a text that `readTable` reads back, for rows of numbers, flags, names and texts. A text
/// that would break its line or cell throws FormatError.
std::string writeTable(const ClassInfo& row, const std::vector<const void*>& rows);

template <class Row>
std::string writeTable(const List<Shared<Row>>& rows) {
    std::vector<const void*> places;
    for (const Shared<Row>& row : rows) places.push_back(&*row);
    return writeTable(classOf<Row>(), places);
}

}  // namespace engine
