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
# Places in a race are pictures up to the twelfth.
for place in 10 11 12; do letters "$hud/digits/golden_$place.png" $place 64 '#FFF3B0' '#FFA92E' 60; done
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

# Signs of buffs: those of the row of buffs, smaller, and the arrows alone.
for buff in burning protected; do convert "assets/ui/buffs/$buff.png" -resize 48x48 -strip "$hud/sprites/skill_$buff.png"; done
convert $hud/sprites/skill_attack_up.png -crop 19x48+28+0 +repage -trim +repage -resize x42 -background none -gravity center -extent 48x48 -strip $hud/sprites/skill_swift.png
convert -size 48x48 xc:none -fill none -stroke white -strokewidth 4 -draw "path 'M 4,24 Q 24,2 44,24 Q 24,46 4,24 Z'" -fill white -stroke none -draw 'circle 24,24 24,17' -strip $hud/sprites/skill_insight.png

# FILE FILL RIM WIDTH TOP: a disc or a ring, for the marker over the dead.
disc() { convert -size 64x64 xc:none -fill "$2" -stroke "$3" -strokewidth "$4" -draw "circle 31.5,31.5 31.5,$5" -strip "$hud/sprites/$1.png"; }
disc mark_ground '#141018C0' none 0 1
disc mark_red '#8E2A2A' none 0 11
disc mark_green '#2F7A48' none 0 11
disc ring_red none '#FF8A6E' 5 5
disc ring_green none '#B6F5B0' 5 5
disc ring_blue none '#9AD4FF' 5 5

# FILE SHAPES: a sign over a field, with room for a ring around the shapes.
field() {
    name=$1; shift
    convert -size 66x74 xc:none -fill '#141018C0' -draw "path 'M 33,7 A 30,30 0 0 1 42,65.6 L 33,73 L 24,65.6 A 30,30 0 0 1 33,7 Z'" "$@" -strip "$hud/sprites/field_$name.png"
}
field empty -fill none -stroke '#C79A6A' -strokewidth 3 -draw 'line 24,31 42,31' -draw 'line 22,37 44,37' -draw 'line 24,43 42,43'
field sprout -fill none -stroke '#8CE07A' -strokewidth 2.5 -draw 'line 33,48 33,36' -fill '#8CE07A' -stroke none \
    -draw "path 'M 33,40 C 25,40 22,34 22,28 C 29,28 33,33 33,40 Z'" -draw "path 'M 33,37 C 41,37 44,31 44,25 C 37,25 33,30 33,37 Z'"
field bud -fill none -stroke '#8CE07A' -strokewidth 2.5 -draw 'line 33,49 33,42' -fill '#F4A6C8' -stroke none \
    -draw "path 'M 33,44 C 24,44 23,35 25,27 L 30,32 L 33,25 L 36,32 L 41,27 C 43,35 42,44 33,44 Z'"
field flower -fill '#FFE9A0' -draw 'circle 33,30 33,25' -draw 'circle 39.7,34.8 39.7,29.8' -draw 'circle 37.1,42.7 37.1,37.7' -draw 'circle 28.9,42.7 28.9,37.7' \
    -draw 'circle 26.3,34.8 26.3,29.8' -fill '#E08A2E' -draw 'circle 33,37 33,33'
field dry -fill '#9AD4FF' -draw "path 'M 33,24 C 38,32 42,36 42,41 A 9,9 0 0 1 24,41 C 24,36 28,32 33,24 Z'"

# FILE COLOR BARS: how dangerous a monster is.
danger() {
    name=$1; color=$2; shift 2
    convert -size 48x48 xc:none -fill "$color" -stroke '#1A1420D8' -strokewidth 3 -draw "path 'M 24,2 L 46,24 L 24,46 L 2,24 Z'" \
        -stroke white -strokewidth 4 "$@" -strip "$hud/sprites/danger_$name.png"
}
danger low '#C9A227' -draw 'line 24,16 24,32'
danger mid '#E07B2E' -draw 'line 20,16 20,32' -draw 'line 28,16 28,32'
danger high '#C73A34' -draw 'line 16,17 16,31' -draw 'line 24,14 24,34' -draw 'line 32,17 32,31'
