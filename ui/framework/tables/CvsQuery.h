#pragma once

#include <cstdint>
#include <string>

#include "engine/base/List.h"
#include "ui/framework/tables/AnyRecord.h"

namespace Wrenkit {

/// One file of the framework's own table format: comments ("//"), a line with the table's name and its
/// version or parent, the names and the types of the columns, then one row on each line. Cells lie between
/// tabs.
///
///     Weapons  2.10.7
///     id       name    damage
///     int|key  string  float
///     1        Pistol  12.5
class CvsQuery {
public:
    struct Header {
        std::string Name;
        std::string Type;   ///< for the authoring tools; what reads a cell is the type of the field
        std::string Extra;  ///< what follows a "|" behind the type
    };
    using Cells = engine::List<std::string>;

    /// Reads what stands before the rows. Throws FileError without a file, and FormatError for a version that
    /// isn't one; any other fault leaves the table invalid, with a line in the log.
    explicit CvsQuery(std::string path);

    const std::string& Asset() const { return asset_; }  ///< path of the file
    const std::string& Name() const { return name_; }
    std::int64_t Version() const { return version_; }  ///< encoded
    bool IsValid() const { return isValid_; }
    bool IsChild() const { return isChild_; }
    const std::string& Parent() const { return parent_; }    ///< of a child; else the table's own name
    const std::string& Variant() const { return variant_; }  ///< B for "Items__B.txt"
    const engine::List<Header>& Headers() const { return headers_; }
    int StartLine() const { return startLine_; }  ///< number of lines before the rows
    /// Empty until the first records are asked for.
    const engine::List<Cells>& Rows() const { return rows_; }

    /// A record for each row. Columns go to the fields of their name; what fits no field is left out. Of
    /// several rows with the same first cell only the first one counts.
    template <class Row>
    engine::List<Row> DeserializeRows() {
        LoadRows();
        engine::List<Row> records;
        for (const Cells& cells : rows_) records.add(DeserializeRow<Row>(cells));
        return records;
    }
    template <class Row>
    Row DeserializeRow(const Cells& cells) const {
        Row record{};
        Fill(&record, engine::classOf<Row>(), cells);
        return record;
    }
    engine::List<AnyRecord> DeserializeRows(const engine::ClassInfo& type);
    AnyRecord DeserializeRow(const Cells& cells, const engine::ClassInfo& type) const;

    static bool Assert(bool condition, std::string_view text);  ///< logs the text when the condition holds

private:
    bool ReadHeader();
    void ReadIdentity(const Cells& cells);
    void LoadRows();
    void Fill(void* record, const engine::ClassInfo& type, const Cells& cells) const;

    std::string asset_;
    std::string name_;
    std::int64_t version_ = 1000000;
    bool isValid_ = false;
    bool isChild_ = false;
    std::string parent_;
    std::string variant_;
    engine::List<Header> headers_;
    int startLine_ = 0;
    engine::List<Cells> rows_;
    bool hasRows_ = false;
};

}  // namespace Wrenkit
