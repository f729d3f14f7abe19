/*
 * Says which faces are dropped; a zeroed RasterState drops none.
 */
namespace VeltEngine;

public enum CullMode { Off = 0, Front = 1, Back = 2 }
