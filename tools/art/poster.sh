#!/usr/bin/env bash
# Draws content/scenes/poster.xml into the boot's picture. Needs ImageMagick.
set -eu
cd "$(dirname "$0")/../.."
./play --quick --offscreen --journey tools/art/poster.journey
convert artifacts/pictures/poster/poster.png -resize 50% -strip -quality 90 content/scenes/boot/splash.jpg
