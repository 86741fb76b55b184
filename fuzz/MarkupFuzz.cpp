// Texts with marks come from tables, servers and other players: whatever they hold, reading and measuring
// them ends, and nothing but marks is lost.

#include <cstdlib>

#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "engine/ui/TextLayout.h"

namespace {

using namespace engine;

void require(bool holds) {
    if (!holds) std::abort();
}

std::u32string allText(const std::vector<TextRun>& runs) {
    std::u32string all;
    for (const TextRun& run : runs) {
        require(!run.text.empty() && run.size >= 0 && run.size <= 1000);
        all += run.text;
    }
    return all;
}

void checkLayout(const std::vector<TextRun>& runs, float width) {
    TextLayout layout;
    layout.build(runs, defaultFont(), 30, width);
    std::size_t shown = 0, breaks = 0;
    for (const TextLayout::Piece& piece : layout.pieces()) {
        require(piece.count > 0 &&
                piece.first + piece.count <= int(runs[std::size_t(piece.run)].text.size()));
        shown += std::size_t(piece.count);
    }
    for (const char32_t sign : allText(runs)) breaks += sign == '\n' || sign == '\r';
    require(shown + breaks == allText(runs).size());
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    static Session session;
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    std::vector<TextRun> runs;

    readMarkup(text, FontStyle::Bold, runs);
    require(allText(runs).size() <= toCharacters(text).size());
    checkLayout(runs, 200);
    checkLayout(runs, 0);

    // A name that is escaped comes out as it went in, inside marks too.
    const std::string name = replaceAll(repaired(text), "\xE2\x81\xA0", "");
    readMarkup("<b>" + escapedMarkup(name) + "</b>", FontStyle::Normal, runs);
    require(fromCharacters(allText(runs)) == name);
    return 0;
}
