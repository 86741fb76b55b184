/*
 * Converts between tab-separated text and rows in memory whose fields are known only from their
 * description. Reading cuts the text into lines, has the caller make room for an upper bound of
 * rows and fills them in place, cell by cell; writing goes the other way. Both take their columns
 * from columnsOf, so the order agrees. The row memory belongs to the caller, and an error leaves
 * by exception with the rows partly filled.
 */
#include "engine/table/TableText.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/object/ValueTypes.h"

namespace engine {

namespace {

/// A field that is a column. Most columns are whole numbers, reals and texts, and most of their cells are
/// plain: those are read without asking the type.
struct HeadColumn {
    // Points into the fields of the row's ClassInfo, which must stay in place as long as the
    // columns are used.
    const Field* field;
    enum Kind { Whole, Real, Text, Other } kind;
};

std::vector<HeadColumn> columnsOf(const ClassInfo& row) {
    std::vector<HeadColumn> columns;
    for (const Field& field : row.fields) {
        if (!field.inTable) continue;
        const HeadColumn::Kind kind = field.type == &valueTypeOf<std::int32_t>()  ? HeadColumn::Whole
                                      : field.type == &valueTypeOf<float>()       ? HeadColumn::Real
                                      : field.type == &valueTypeOf<std::string>() ? HeadColumn::Text
                                                                                  : HeadColumn::Other;
        columns.push_back({&field, kind});
    }
    return columns;
}

/// Reads a plain number that fills the whole cell, and moves to the cell's end.
template <class Number>
bool readPlain(const char*& at, const char* lineEnd, bool isLast, void* value) {
    // The number is parsed into a local first: on false neither the value nor the position has
    // changed, and the caller can give the same cell to the type's own reader.
    Number number;
    std::from_chars_result result;
    if constexpr (std::is_floating_point_v<Number>) {
        result = std::from_chars(at, lineEnd, number, std::chars_format::fixed);
        if (result.ptr > at && result.ptr[-1] > '9') return false;  // "inf" and "nan" are words, not numbers
    } else {
        result = std::from_chars(at, lineEnd, number);
    }
    // The number must reach the cell's end, so "12a", or "1e5" in a column of reals, is left to
    // the slower way, as is a whole number too large for its type. In the last column a tab
    // doesn't end the cell. The line's end is tested first, because there may be no character to
    // look at there.
    if (result.ec != std::errc() || !(result.ptr == lineEnd || (!isLast && *result.ptr == '\t')))
        return false;
    *static_cast<Number*>(value) = number;
    at = result.ptr;
    return true;
}

void readCell(const HeadColumn& column, void* value, std::string_view cell) {
    // Blank cells of number columns arrive here too, since readPlain finds no number in them. Text
    // columns don't, so their empty cells stay empty whatever emptyCell says.
    if (const char* meaning = column.field->emptyCell; meaning && isBlank(cell)) cell = meaning;
    column.field->type->readCell(value, cell);
}

/// Cuts a text into lines, which end at CR LF, LF or CR.
class Lines {
public:
    explicit Lines(std::string_view text) : rest_(text), hasReturns_(text.find('\r') != text.npos) {}

    bool atEnd() const { return rest_.empty(); }
    std::string_view next() {
        const std::size_t end = hasReturns_ ? rest_.find_first_of("\r\n") : rest_.find('\n');
        const std::string_view line = rest_.substr(0, end);
        // In "a\r\nb" the line ends at 1 and 3 characters are removed, so that the pair doesn't
        // yield an empty line of its own. A line end that closes the text adds no line, but an
        // empty line in the middle is delivered.
        const bool isPair = hasReturns_ && end != rest_.npos && rest_.substr(end, 2) == "\r\n";
        rest_.remove_prefix(end == rest_.npos ? rest_.size() : end + (isPair ? 2 : 1));
        return line;
    }
    /// At least as many as there are left.
    int countLeft() const {
        // Works on a copy, so the position stays. Counting from 1 makes it one more than the lines
        // left: "a\nb" gives 3.
        int count = 1;
        for (Lines lines = *this; !lines.atEnd(); lines.next()) ++count;
        return count;
    }

private:
    std::string_view rest_;
    bool hasReturns_;  ///< most files have none, and are then cut much faster
};

bool isComment(std::string_view line) {
    const std::size_t first = line.find_first_not_of(" \t");
    return first != line.npos && line.substr(first, 2) == "//";
}

[[noreturn]] void fail(int line, std::string_view column, std::string_view problem) {
    std::string text = "line " + std::to_string(line);
    if (!column.empty()) text.append(", column ").append(column);
    throw FormatError(text.append(": ").append(problem));
}

const char* cellEnd(const char* at, const char* lineEnd, bool isLast) {
    // The last column takes the rest of the line, tabs included.
    if (isLast) return lineEnd;
    while (at != lineEnd && *at != '\t') ++at;
    return at;
}

void readLine(std::string_view line, int number, const std::vector<HeadColumn>& columns, void* row) {
    const char* at = line.data();
    const char* const lineEnd = at + line.size();
    // There must be at least one column, or this would wrap around; readTable returns early
    // without any. After a cell has been read, `at` stands on its tab or at the line's end.
    const std::size_t last = columns.size() - 1;
    for (std::size_t i = 0;; ++i) {
        const HeadColumn& column = columns[i];
        void* value = column.field->in(row);
        const bool isLast = i == last;
        if (column.kind == HeadColumn::Text) {
            const char* end = cellEnd(at, lineEnd, isLast);
            static_cast<std::string*>(value)->assign(at, end);
            at = end;
        } else if (!(column.kind == HeadColumn::Whole &&
                     readPlain<std::int32_t>(at, lineEnd, isLast, value)) &&
                   !(column.kind == HeadColumn::Real && readPlain<float>(at, lineEnd, isLast, value))) {
            const char* end = cellEnd(at, lineEnd, isLast);
            try {
                readCell(column, value, std::string_view(at, end));
            } catch (const Error& error) {
                fail(number, column.field->name, error.what());
            }
            at = end;
        }
        if (isLast) return;
        // With 4 columns, "1\t2" ends after the second: unless the third is optional, the error
        // says "has 2 of 4 cells". A tab at the end, as in "1\t2\t", does begin a third cell,
        // which is empty.
        if (at == lineEnd) {
            // Columns that may be missing keep their empty value.
            if (columns[i + 1].field->optionalColumn) return;
            fail(number, {},
                 "has " + std::to_string(i + 1) + " of " + std::to_string(columns.size()) + " cells");
        }
        ++at;
    }
}

}  // namespace

int readTable(std::string_view text, const ClassInfo& row, std::size_t rowSize,
              void* (*begin)(void* with, int count), void* with) {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());

    const std::vector<HeadColumn> columns = columnsOf(row);
    Lines lines(text);
    int number = 0;
    // Header lines are counted as well, so that errors name the line as it stands in the file.
    for (; number < row.headerLines && !lines.atEnd(); ++number) lines.next();
    // Here `begin` isn't called at all, so a caller must be ready to have no memory when the
    // answer is 0.
    if (lines.atEnd() || columns.empty()) return 0;

    char* place = static_cast<char*>(begin(with, lines.countLeft()));
    int count = 0;
    while (!lines.atEnd()) {
        const std::string_view line = lines.next();
        ++number;
        if (row.hasComments && isComment(line)) continue;
        // The rows must already be constructed, because cells are assigned to living fields. A
        // comment line doesn't raise the count, so the next row takes the place it would have had
        // and the rows lie without gaps.
        readLine(line, number, columns, place + std::size_t(count) * rowSize);
        ++count;
    }
    return count;
}

std::string writeTable(const ClassInfo& row, const std::vector<const void*>& rows) {
    const std::vector<HeadColumn> columns = columnsOf(row);
    const auto writeLine = [&](auto cellOf) {
        std::string line;
        for (const HeadColumn& column : columns) {
            const std::string cell = cellOf(*column.field);
            // Cells are written without quoting, so a tab or line end inside one would shift the
            // columns or split the row on reading.
            if (cell.find_first_of("\t\r\n") != cell.npos) throwUnreadable(cell, "table cell");
            if (&column != &columns.front()) line += '\t';
            line += cell;
        }
        return line + "\n";
    };
    std::string text;
    // With 2 header lines the names are written twice; reading skips as many lines without looking
    // at them.
    for (int i = 0; i < row.headerLines; ++i) {
        text += writeLine([](const Field& field) { return std::string(field.name); });
    }
    for (const void* one : rows) {
        text += writeLine([one](const Field& field) { return field.type->text(field.in(one)); });
    }
    return text;
}

}  // namespace engine
