#!/usr/bin/env bash
# Prints the notices of what the package carries: the fonts and icons in its content, and the libraries that the compiler
# copies into the game. It depends on the other libraries, which bring their own.
set -euo pipefail
cd "$(dirname "$0")/.."

libraries=(libcli11-dev libglm-dev libprotozero-dev libtsl-ordered-map-dev nlohmann-json3-dev)
fonts=$(grep -rhoE '/usr/share/fonts/[^]"}, ]+' content pipeline | sort -u)
# shellcheck disable=SC2086
font_packages=$(dpkg-query --search $fonts | cut -d: -f1 | sort -u)

echo "Tessaloon contains the works below, which others made. Their notices follow."
for package in $font_packages "${libraries[@]}"; do
    printf '\n\n===== %s =====\n\n' "${package%-dev}"
    cat "/usr/share/doc/$package/copyright"
done
