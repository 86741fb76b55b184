#!/usr/bin/env bash
# steady_memory.sh LOG: on an average evening of the fifth week at most 15% more memory is in use than in the first.
# LOG is what "--days 35 --profile" has printed. Single evenings differ by more, with the screen they end on.
awk '/ MB in use$/ { day++; sum[int((day - 1) / 7)] += $1 }
     END { if (day < 35) { print "only " day " days tell their memory"; exit 1 }
           if (sum[4] > sum[0] * 1.15) {
               printf "%.0f MB on average in the first week, %.0f in the fifth\n", sum[0] / 7, sum[4] / 7; exit 1 } }' "$1"
