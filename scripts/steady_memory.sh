#!/usr/bin/env bash
# steady_memory.sh LOG: the memory in use after the 35th day is within 10% of that after the 7th. LOG is what
# "--days 35 --profile" has printed.
awk '/ MB in use$/ { used[++day] = $1 }
     END { if (day < 35) { print "only " day " days tell their memory"; exit 1 }
           if (used[35] > used[7] * 1.1) { print used[7] " MB after a week, " used[35] " after five"; exit 1 } }' "$1"
