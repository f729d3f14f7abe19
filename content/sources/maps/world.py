#!/usr/bin/env python3
"""Writes assets/bin/areamap/scenemaps_0.bytes: which land lies where on assets/ui/background/map/world_map.png, as AreaId of MapInfoTable."""
import pathlib, struct

CELL = 16
WIDTH, HEIGHT = 1344 // CELL, 416 // CELL
# Left, top, right and bottom on the picture.
LANDS = {1: (32, 32, 544, 384), 2: (576, 32, 928, 384), 3: (960, 32, 1312, 384)}


def land_at(x, y):
    return next((land for land, (left, top, right, bottom) in LANDS.items() if left <= x < right and top <= y < bottom), 0)


# Rows count from the south.
cells = bytes(land_at(x * CELL, (HEIGHT - 1 - y) * CELL) for y in range(HEIGHT) for x in range(WIDTH))
target = pathlib.Path(__file__).parents[2] / "assets/bin/areamap/scenemaps_0.bytes"
target.write_bytes(cells + struct.pack("<HH", WIDTH, HEIGHT))
