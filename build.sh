#!/usr/bin/env bash
# ./build.sh check|play [target...]: builds what is out of date into build/check or build/play.
set -euo pipefail
cd "$(dirname "$0")"
kind=${1:?check or play}
shift
folder=build/$kind
if [ ! -f "$folder/build.ninja" ]; then
    launcher=()
    if command -v ccache >/dev/null; then
        launcher=(-DCMAKE_CXX_COMPILER_LAUNCHER="env;CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime;CCACHE_BASEDIR=$PWD;CCACHE_NOHASHDIR=1;ccache")
    fi
    cmake -S . -B "$folder" -G Ninja -DKIND="$kind" "${launcher[@]}" >&2
    ln -sf "$folder/compile_commands.json" compile_commands.json
fi
exec cmake --build "$folder" ${JOBS:+-j "$JOBS"} ${*:+--target "$@"}
