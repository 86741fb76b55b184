/*
 * Splits a text into cells, one for each Next(); the offset is the only state that moves.
 */
#include "ui/framework/tables/TabTokenizer.h"

namespace Wrenkit {

namespace {
bool EndsCell(char c) {
    return c == '\t' || c == '\n' || c == 0;
}
}  // namespace

char TabTokenizer::Read() {
    while (offset < data.size() && data[offset] == '\r') ++offset;
    return offset < data.size() ? data[offset++] : '\0';
}

std::optional<std::string> TabTokenizer::Next() {
    char c = Read();
    if (c == 0) return std::nullopt;
    if (c == '"') return RestOfQuoted();
    std::string token;
    // An empty cell gives an empty text, not the end: a, tab, tab, b are three cells.
    for (; !EndsCell(c); c = Read()) token += c;
    return token;
}

std::string TabTokenizer::RestOfQuoted() {
    std::string token;
    // Of a doubled quote the condition reads the second and the loop adds one, so "a""b" gives
    // a"b. Without a closing quote the cell runs to the end of the text.
    for (char c = Read(); c != 0; c = Read()) {
        // The character behind the closing quote ends the cell, whatever it is.
        if (c == '"' && Read() != '"') break;
        token += c;
    }
    return token;
}

}  // namespace Wrenkit
