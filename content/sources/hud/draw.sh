#!/bin/sh
# Digits with a dark rim in the colours of their kinds, words of each language, and bars in other colours.
set -e
cd "$(dirname "$0")/../.."
font="builtin/Fonts & Materials/wqy-microhei.ttc"
hud=assets/ui/hud

# FILE TEXT SIZE TOP BOTTOM HEIGHT: a rim, the letters a little bolder than the font has them, a gradient from top to bottom.
letters() {
    convert -size "$3x$6" xc:none -font "$font" -pointsize 54 -gravity center \
        -fill '#1A1420D8' -stroke '#1A1420D8' -strokewidth 9 -annotate +0+0 "$2" -blur 0x0.7 \
        \( -size "$3x$6" gradient:"$4"-"$5" \( -size "$3x$6" xc:black -font "$font" -pointsize 54 -gravity center -fill white -stroke white -strokewidth 2 -annotate +0+0 "$2" \) \
           -alpha off -compose CopyOpacity -composite \) -compose over -composite -strip "$1"
}

for kind in white:#FFFFFF:#DDE6F2 golden:#FFF3B0:#FFA92E green:#E4FFC8:#6CD65A red:#FFD0C0:#F2503C pale:#D8DCE4:#A9B0BF; do
    name=${kind%%:*}; colors=${kind#*:}
    for digit in 0 1 2 3 4 5 6 7 8 9; do
        letters "$hud/digits/${name}_$digit.png" "$digit" 42 "${colors%%:*}" "${colors#*:}" 60
    done
done
letters $hud/words_en/immune.png Immune 210 '#FFFFFF' '#C4CEDF' 60
letters $hud/words_en/blocked.png Blocked 210 '#FFFFFF' '#C4CEDF' 60
letters $hud/words_ja/immune.png 無効 210 '#FFFFFF' '#C4CEDF' 60
letters $hud/words_ja/blocked.png 防御 210 '#FFFFFF' '#C4CEDF' 60

# FILE COLOR: the fill of a bar keeps its light and gets another colour.
tint() { convert "$hud/sprites/bar_health.png" -colorspace Gray -normalize +level-colors "$2" -strip "$hud/sprites/$1.png"; }
tint bar_foe '#8E2A2A,#FF8A6E'
tint bar_friend '#2F7A48,#B6F5B0'
tint bar_shield '#5C7F9E,#DDF1FF'
tint bar_gray '#5A5E68,#C6CAD4'
tint bar_break '#9A7A2C,#FFE9A0'

# FILE FILL RIM WIDTH TOP: a disc or a ring, for the marker over the dead.
disc() { convert -size 64x64 xc:none -fill "$2" -stroke "$3" -strokewidth "$4" -draw "circle 31.5,31.5 31.5,$5" -strip "$hud/sprites/$1.png"; }
disc mark_ground '#141018C0' none 0 1
disc mark_red '#8E2A2A' none 0 11
disc mark_green '#2F7A48' none 0 11
disc ring_red none '#FF8A6E' 5 5
disc ring_green none '#B6F5B0' 5 5
