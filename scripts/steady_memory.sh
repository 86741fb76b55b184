#!/usr/bin/env bash
# steady_memory.sh LOG: the most memory in use on an evening of the fifth week is within 10% of the first week's
# most. LOG is what "--days 35 --profile" has printed.
awk '/ MB in use$/ { day++; week = int((day - 1) / 7); if ($1 > most[week]) most[week] = $1 }
     END { if (day < 35) { print "only " day " days tell their memory"; exit 1 }
           if (most[4] > most[0] * 1.1) { print most[0] " MB in the first week, " most[4] " in the fifth"; exit 1 } }' "$1"
