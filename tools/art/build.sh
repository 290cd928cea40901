#!/bin/sh
# Rebuilds the models in content/art, and docs/art.md.
set -e
cd "$(dirname "$0")"
export PYTHONDONTWRITEBYTECODE=1
N=$(nproc 2>/dev/null || echo 4)
LOG=$(mktemp -d)
trap 'rm -rf "$LOG"' EXIT
# run name script args...: one Blender process; shows its last lines when it fails
run() {
  name=$1
  shift
  blender -b --python-exit-code 1 -P "$@" >"$LOG/$name" 2>&1 || { tail -n 12 "$LOG/$name"; touch "$LOG/failed"; }
}
check() { if [ -e "$LOG/failed" ]; then exit 1; fi; }
run clips build.py -- clips &
run companion build.py -- companion &
i=0
while [ $i -lt "$N" ]; do
  PART=$i/$N run "part$i" build.py -- people outfits props places &
  i=$((i + 1))
done
wait
check
cat "$LOG"/* | grep "TOO MANY" || true
run catalogue catalogue.py
check
