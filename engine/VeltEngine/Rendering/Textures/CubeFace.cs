/*
 * Numbers the six faces in the order of Cubemap's slices.
 */
namespace VeltEngine;

public enum CubeFace { PositiveX, NegativeX, PositiveY, NegativeY, PositiveZ, NegativeZ }
