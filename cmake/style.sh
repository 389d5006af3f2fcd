#!/usr/bin/env bash
# style.sh JOBS [BRANCH], for ./test style.
set -euo pipefail
jobs=$1

sources() { git ls-files --cached --others --exclude-standard "$@"; }

# Reads the places that break a rule.
status=0
rule() {
    local places
    places=$(cat)
    [ -z "$places" ] || { printf '%s\n%s\n' "$1" "$places" >&2; status=1; }
}

rule "A header includes only from its own group or an earlier one:" < <(
    groups=(core widgets world features)
    for i in 0 1 2; do
        later=$(IFS='|' && echo "${groups[*]:i+1}")
        grep -rnE --include='*.h' "#include \"game/($later)/" "src/game/${groups[i]}" || true
    done)

rule "One name, one class:" < <(sources 'src/*.h' | xargs awk '
    FNR == 1 { space = "" }
    /^namespace [A-Za-z:]+ [{]$/ { space = space $2 "::" }
    /^[}] [/][/] namespace [A-Za-z]/ { space = substr(space, 1, length(space) - length($4) - 2) }
    /^(class|struct) [A-Za-z0-9_]+( final)?( :| [{]|$)/ {
        name = space $2
        if (name in seen) print name ": " seen[name] ", " FILENAME
        seen[name] = FILENAME
    }')

# A call of a member ends with its object, and the launcher keeps the file cache from game to game.
rule "The game's timers end with it (clock/timers.h):" < <(
    grep -rnE '(^|[^A-Za-z.>])(after|delayed)\(|create<Timer>' src/game |
        grep -vE '[{]this, &|/(clock/timers|loader/CacheManager)[.]' || true)

# This ends the script where git can't read the checkout.
if [ $# -gt 1 ]; then
    files=$(git diff --name-only --diff-filter=d --merge-base "$2" -- '*.h' '*.cpp' &&
            git ls-files --others --exclude-standard '*.h' '*.cpp')
else
    files=$(sources '*.h' '*.cpp')
fi
[ -n "$files" ] || exit $status
if [[ "$(clang-format --version) $(clang-tidy --version)" != *"version 14."*"version 14."* ]]; then
    echo "Only version 14 of clang-format and clang-tidy judges the code, for each version formats differently."
    exit $status
fi
xargs -P "$jobs" -n 50 clang-format --dry-run --Werror <<<"$files" || status=1

# Its own build: clang can't read the headers that GCC has precompiled.
cmake --fresh --preset lint >/dev/null
awk '/[.]cpp$/ && !/^tests.fuzz/' <<<"$files" |
    xargs -r -P "$jobs" -n 1 clang-tidy --quiet -p build/lint 2>/dev/null || status=1
exit $status
