#!/usr/bin/env bash
# The store page's three screenshots of each game are stills of its film. Run it after make.mjs.
set -eu
cd "$(dirname "$0")/../../content/server/promo"
for film in */film.mp4; do
  number=0
  for second in 1.2 3.1 5.0; do
    number=$((number + 1))
    ffmpeg -v error -y -ss "$second" -i "$film" -frames:v 1 -vf scale=324:576 -q:v 6 "$(dirname "$film")/shot-$number.jpg"
  done
done
