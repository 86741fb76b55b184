/*
 * Measures how long 50,000 rows of forty columns take to parse, once by a loop written for this
 * one row type and once by readTable, which works from the description of the row. Both read the
 * same generated text, so the difference is the price of the general reader. The text is made
 * before either timed loop starts.
 */
#include <benchmark/benchmark.h>

#include <charconv>

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/table/TableText.h"

namespace {

using namespace engine;

// Forty columns: texts, whole numbers and reals in the mixture that the game's tables have.
struct WideRow {
    // The hand-written loop fills the fields by position, so texts, whole numbers and reals must
    // keep this order, and their counts must agree with kTexts, kWholes and kReals: 10 + 18 + 12 =
    // 40.
    std::string t0, t1, t2, t3, t4, t5, t6, t7, t8, t9;
    int i0, i1, i2, i3, i4, i5, i6, i7, i8, i9, i10, i11, i12, i13, i14, i15, i16, i17;
    float f0, f1, f2, f3, f4, f5, f6, f7, f8, f9, f10, f11;
};
DESCRIBE(WideRow) {
    FIELDS(t0, t1, t2, t3, t4, t5, t6, t7, t8, t9, i0, i1, i2, i3, i4, i5, i6, i7, i8, i9, i10, i11, i12, i13,
           i14, i15, i16, i17, f0, f1, f2, f3, f4, f5, f6, f7, f8, f9, f10, f11);
}

constexpr int kTexts = 10, kWholes = 18, kReals = 12, kRows = 50'000;

const std::string& tableText() {
    // Built at the first call and then shared; the fixed seed gives the same table in every run.
    static const std::string text = [] {
        Random random(5);
        std::string text = "header\n";
        for (int row = 0; row < kRows; ++row) {
            for (int i = 0; i < kTexts; ++i) text += "name" + std::to_string(random.below(100000)) + "\t";
            for (int i = 0; i < kWholes; ++i) text += std::to_string(random.below(100000)) + "\t";
            for (int i = 0; i < kReals; ++i) {
                // The two numbers are joined as they are: 7 and 42 give "7.42", 7 and 5 give
                // "7.5".
                text += std::to_string(random.below(100)) + "." + std::to_string(random.below(100));
                text += i + 1 < kReals ? "\t" : "\n";
            }
        }
        return text;
    }();
    return text;
}

/// The same work written out by hand: split the text, read the numbers, fill typed rows.
void handWrittenLoop(benchmark::State& state) {
    const std::string& text = tableText();
    for (auto _ : state) {
        std::vector<WideRow> rows;
        rows.reserve(kRows);
        const char* at = text.data() + text.find('\n') + 1;
        const char* end = text.data() + text.size();
        const auto cell = [&] {
            // Has no check for the end of the text: it relies on each cell being closed by a tab
            // or a line break, the last one too.
            const char* start = at;
            while (*at != '\t' && *at != '\n') ++at;
            // The length is taken before the step over the separator, so the next call starts at
            // the next cell.
            return std::string_view(start, std::size_t(at++ - start));
        };
        while (at < end) {
            WideRow& row = rows.emplace_back();
            std::string* texts = &row.t0;
            int* wholes = &row.i0;
            float* reals = &row.f0;
            for (int i = 0; i < kTexts; ++i) texts[i] = cell();
            for (int i = 0; i < kWholes; ++i) {
                const std::string_view text = cell();
                std::from_chars(text.data(), text.data() + text.size(), wholes[i]);
            }
            for (int i = 0; i < kReals; ++i) {
                const std::string_view text = cell();
                std::from_chars(text.data(), text.data() + text.size(), reals[i]);
            }
        }
        benchmark::DoNotOptimize(rows.data());
    }
}
BENCHMARK(handWrittenLoop)->Unit(benchmark::kMillisecond);

void tableOfDescribedRows(benchmark::State& state) {
    const std::string& text = tableText();
    for (auto _ : state) benchmark::DoNotOptimize(readTable<WideRow>(text).size());
}
BENCHMARK(tableOfDescribedRows)->Unit(benchmark::kMillisecond);

}  // namespace
