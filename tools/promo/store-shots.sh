#!/usr/bin/env bash
# The store page's three screenshots of each game are stills of its film. Run it after make.mjs.
# A film has two captions, so the first still is cut from above them: no two say the same.
set -eu
cd "$(dirname "$0")/../../content/server/promo"
for film in */film.mp4; do
  number=0
  for still in 1.2:crop=368:654:86:0, 2.6: 4.85:; do
    number=$((number + 1))
    ffmpeg -v error -y -ss "${still%%:*}" -i "$film" -frames:v 1 -vf "${still#*:}scale=324:576" -q:v 6 "$(dirname "$film")/shot-$number.jpg"
  done
done
