#!/bin/sh
# Rebuilds every sound, then README.md. Parts can be named: ./build.sh music sfx voices report
# "record" (not part of everything) makes only the spoken lines that staged days still lack.
# "replies" (not part of everything) does the same for the companion's replies.
# "listen" (not part of everything) lets pocketsphinx with pocketsphinx-en-us check the spoken lines.
# Needs Debian's packages: ffmpeg sox flite festival festvox-us-slt-hts python3-numpy python3-scipy
set -eu
cd "$(dirname "$0")"
export OMP_NUM_THREADS=1 OPENBLAS_NUM_THREADS=1 PYTHONDONTWRITEBYTECODE=1
for PY in ${PYTHON:-} $(which -a python3); do            # the first Python that has the libraries
    "$PY" -c 'import numpy, scipy' 2>/dev/null && break
done
CONTENT=../../content
for part in ${*:-music sfx voices report}; do
    case $part in
        music) "$PY" src/make_music.py $CONTENT/sound/music ;;
        sfx) "$PY" src/make_sfx.py $CONTENT/sound/sfx ;;
        voices) "$PY" src/make_voices.py $CONTENT src/lines.tsv ;;
        record) # The build fails on the very recordings that are missing; its day files are whole all the same.
            bash -c 'source ../prepare.sh; prepare_machine; build_content' >/dev/null 2>&1 || true
            "$PY" src/record.py $CONTENT ../../artifacts/content/server/story ;;
        replies)
            bash -c 'source ../prepare.sh; prepare_machine; build_content'
            "$PY" src/record_replies.py $CONTENT ../../artifacts/content/server/aumi/replies.json ;;
        report) "$PY" src/report.py $CONTENT ;;
        listen) "$PY" src/listen.py $CONTENT ;;
        *) echo "unknown part: $part" >&2; exit 2 ;;
    esac
done
