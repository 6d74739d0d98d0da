#!/usr/bin/env bash
# ./build.sh check|play|editor [target...]: builds what is out of date into build/check, build/play or build/editor, and
# the games' content into build/assets. That is the target "assets", which is part of a whole build.
# ONLY=fennoway,yabbel in the environment leaves the other games out; JOBS=3 limits the compilers.
# The exit code is 3 when somebody else has built there.
set -euo pipefail
cd "$(dirname "$0")"
kind=${1:-}
if [[ ! $kind =~ ^(check|play|editor)$ ]]; then
    echo "build.sh $kind: the first word is check, play or editor" >&2
    exit 2
fi
shift
only=${ONLY:-}
only=${only//,/;}
for name in ${only//;/ }; do
    grep -q "^game($name[ )]" CMakeLists.txt && continue
    echo "ONLY=$name: there is no such game, only" $(sed -nE 's/^game\((\w+).*/\1/p' CMakeLists.txt) >&2
    exit 2
done

# Folders, and the few files that are never replaced, may be somebody else's, or root's by `sudo ./play`. Another build
# may be drawing meanwhile: what it has aside comes and goes.
mkdir -p build
foreign=$(find build -ignore_readdir_race -path 'build/*' ! -path "build/$kind*" ! -path 'build/assets*' -prune -o \
    \( -type d -o -name '.ninja*' -o -name .content-lock \) ! -writable -print -quit)
if [ -n "$foreign" ]; then
    echo "$foreign belongs to $(stat -c %U "$foreign") and can't be written to;" \
        'after `sudo rm -r build` all is built anew' >&2
    exit 3
fi

configure() { # KIND LAUNCHER...
    local launcher
    launcher=$(IFS=';' && echo "${*:2}")
    echo "Preparing build/$1" >&2
    cmake -S . -B "build/$1" -G Ninja -DKIND="$1" -DONLY="$only" -DCMAKE_CXX_COMPILER_LAUNCHER="$launcher" >/dev/null
}

if [ ! -f "build/$kind/build.ninja" ] || [ ! -f "build/$kind/content-rooms" ] ||
    ! grep -qx "ONLY:STRING=$only" "build/$kind/CMakeCache.txt"; then
    # The compiler cache pays only for those who build more than once: they make its folder.
    launcher=()
    if [ "$kind" = editor ]; then
        launcher=("$PWD/cmake/read-source")
    elif command -v ccache >/dev/null && [ -n "$(find "$(ccache -k cache_dir)" -maxdepth 0 -type d 2>/dev/null)" ]; then
        launcher=(env CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
            CCACHE_BASEDIR="$PWD" CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 ccache)
    fi
    configure "$kind" "${launcher[@]}"
fi
# Editors look for this file, which says how each source is compiled.
if [ ! -f build/editor/compile_commands.json ]; then only='' configure editor "$PWD/cmake/read-source"; fi
ln -sf build/editor/compile_commands.json .

# Pictures are drawn while the compilers run.
content=
if [ $# = 0 ] && [ "$kind" != editor ] || [[ " $* " = *" assets "* ]]; then
    rooms=$(cat "build/$kind/content-rooms")
    tools/content/build-content build/assets ${rooms:+--rooms "$rooms"} &
    content=$!
fi
targets=()
for target; do [ "$target" = assets ] || targets+=("$target"); done
code=0
if [ $# = 0 ] || [ ${#targets[@]} -gt 0 ]; then
    cmake --build "build/$kind" ${JOBS:+-j "$JOBS"} ${targets:+--target "${targets[@]}"} || code=$?
fi
[ -z "$content" ] || wait "$content" || code=$?
exit "$code"
