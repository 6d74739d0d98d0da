#!/usr/bin/env bash
# ./build.sh check|play [target...]: builds what is out of date into build/check or build/play.
# ONLY=fennoway,yabbel in the environment leaves the other games out; JOBS=3 limits the compilers.
set -euo pipefail
cd "$(dirname "$0")"
kind=${1:?check or play}
shift
folder=build/$kind
only=${ONLY:-}
only=${only//,/;}
if [ ! -f "$folder/build.ninja" ] || ! grep -qx "ONLY:STRING=$only" "$folder/CMakeCache.txt"; then
    # The compiler cache pays only for those who build more than once: they make its folder.
    launcher=()
    if command -v ccache >/dev/null && [ -n "$(find "$(ccache -k cache_dir)" -maxdepth 0 -type d 2>/dev/null)" ]; then
        launcher=(-DCMAKE_CXX_COMPILER_LAUNCHER="env;CCACHE_SLOPPINESS=pch_defines,time_macros;CCACHE_BASEDIR=$PWD;CCACHE_NOHASHDIR=1;CCACHE_PCH_EXTSUM=1;ccache")
    fi
    cmake -S . -B "$folder" -G Ninja -DKIND="$kind" -DONLY="$only" "${launcher[@]}" >/dev/null
    ln -sf "$folder/compile_commands.json" compile_commands.json
fi
exec cmake --build "$folder" ${JOBS:+-j "$JOBS"} ${*:+--target "$@"}
