#!/usr/bin/env python3
"""Writes data/bay/lod_groups.bytes: between which distances a boat of the bay stays, where its levels of detail end sooner than they were made for."""
import pathlib, struct

# How far it is kept, where its last level ends by itself, the level that is kept, and its place.
GROUPS = [(320, 270, 2, (210.2, 20, 253.4)), (320, 270, 2, (203.2, 20, 254.7))]
target = pathlib.Path(__file__).parents[1] / "data/bay/lod_groups.bytes"
# The whole scene has one layer.
target.write_bytes(struct.pack("<i", len(GROUPS)) + b"".join(struct.pack("<2fi3f", to, end, level, *place) for to, end, level, place in GROUPS) + struct.pack("<3i", len(GROUPS), 1, 0))
