#!/usr/bin/env bash
# played.sh: what of the game its players reach. The bot lives five weeks with it, fights 120 battles with all that
# one can carry and 60 as a clumsy beginner, and touches anything at random, in a build that counts the lines that
# run. Prints their share in each folder, and the operations that never ran. PLAYED_JOBS: as many compilers at once; all processors by default.
. "$(dirname "$0")/prepare.sh"

runs=build/played/runs
[ -f build/played/build.ninja ] || cmake --preset played >/dev/null
say "Building"
cmake --build build/played --target quorvel -- -j "${PLAYED_JOBS:-$(nproc)}" >build/played/build.log ||
    { tail -20 build/played/build.log; exit 1; }

rm -rf "$runs"
mkdir -p "$runs"

# play NAME OPTIONS...: what went wrong is told, and what ran until then counts all the same, even of a run that is
# killed: by "%c" the counts are in the file at any time.
play() {
    local name=$1
    shift
    LLVM_PROFILE_FILE=$runs/$name%c.profraw build/played/quorvel --headless --seed 7 "$@" >"$runs/$name.log" 2>&1 ||
        { echo "$name:"; grep -v ^warning "$runs/$name.log" | tail -3; }
}

say "Playing"
play days --auto --days 35 &
for seed in 7 8; do  # a skin's skill may not go off in one battle
    play "battles$seed" --auto --battles 1-120 --arsenal --seed "$seed" &
    play "beginner$seed" --auto --battles 1-60 --beginner --seed "$seed" &
done
play room --auto --battles 1-1 --in-room &
for seed in 7 14 21 28; do  # each on another day, with other events
    play "touches$seed" --touches 6000 --seed "$seed" &
done
wait

llvm-profdata merge -sparse -o "$runs/all.profdata" "$runs"/*.profraw
llvm-cov export -format=lcov -instr-profile="$runs/all.profdata" build/played/quorvel >"$runs/lines.txt"
python3 scripts/reached.py "$runs/lines.txt"
