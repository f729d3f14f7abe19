"""Rod, line and reel, and what the float tells of the fish."""
import numpy as np

from steps import cloth
from synth import RATE, band, bubbles, clock, curve, dice, drift, fall, hiss, put, ring, save, thump, whoosh


def ratchet(seconds, *speeds):
    """The pawl of a reel clicks over its teeth, so many times a second; points are (part of the length, clicks)."""
    sound = np.zeros(round(seconds * RATE))
    turns = np.floor(np.cumsum(curve(seconds, *speeds)) / RATE)
    for at in np.nonzero(np.diff(turns))[0]:
        put(sound, ring(0.03, (2150, 0.004, 1), (3480, 0.003, 0.7), (5900, 0.002, 0.4)), at / RATE)
    return sound


def plop(r, size):
    """Something light falls into the water; larger things sound lower."""
    sound = np.zeros(round(0.7 * RATE))
    put(sound, thump(0.2, 420 / size, 190 / size, 0.035), 0, 1)
    put(sound, bubbles(0.5, r, round(14 * size), 500 / size, 2400, ((0, 1), (0.3, 0.5), (1, 0.02))), 0.02, 0.7)
    put(sound, hiss(0.3, r, (300, -16), (1200, 0), (5000, -6), (12000, -20)) * fall(0.3, 0.04, 0.003), 0, 0.25 * size)
    return sound


def cast(r):
    sound = np.zeros(round(1.4 * RATE))
    put(sound, whoosh(0.4, r, [(0, 500), (0.5, 2600), (1, 700)], 0.5, 1.6), 0, 1)
    put(sound, cloth(r, 0.3), 0, 0.15)
    put(sound, ratchet(1.0, (0, 85), (0.5, 60), (1, 18)) * curve(1.0, (0, 0.4), (0.2, 1), (1, 0.3)), 0.22, 0.25)
    return sound


def bite(r):
    """The float goes under, and the fish takes line."""
    sound = np.zeros(round(1.5 * RATE))
    put(sound, plop(r, 2.2), 0, 1.3)
    put(sound, ratchet(1.2, (0, 30), (0.25, 75), (0.7, 60), (1, 25)) * curve(1.2, (0, 0.6), (0.2, 1), (1, 0.5)), 0.1, 0.6)
    return sound


def strike(r):
    """The rod bends, and the line is taut."""
    sound = np.zeros(RATE)
    put(sound, whoosh(0.3, r, [(0, 400), (0.5, 1900), (1, 600)], 0.6, 1.5), 0, 0.9)
    t = clock(0.6)
    put(sound, sum(np.sin(2 * np.pi * 310 * k * t) / k * np.exp(-t * k / 0.12) for k in range(1, 9)) * fall(0.6, 9), 0.16, 0.35)
    return sound


def reel(r):
    """Goes round: a heavy turn, and water that the line cuts."""
    sound = np.zeros(2 * RATE)
    put(sound, ratchet(2, (0, 14), (0.5, 19), (1, 14)), 0, 0.5)
    put(sound, hiss(2, r, *band(700, 3800, 12)) * drift(2, r, 4, 1.5), 0, 0.2)
    put(sound, bubbles(2, r, 60, 500, 2600, ((0, 1), (1, 1))), 0, 0.3)
    return sound


def make():
    r = dice("fishing")
    for name, level, sound in (("cast", -22, cast(r)), ("float", -25, plop(r, 1)), ("bite", -15, bite(r)), ("strike", -20, strike(r))):
        save("fishing/" + name, sound, level)
    save("fishing/reel", reel(r), -27, long=True)
