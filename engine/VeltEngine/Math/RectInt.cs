/*
 * Holds a whole-number rectangle with record equality over its four values.
 */
namespace VeltEngine;

public record struct RectInt(int X, int Y, int Width, int Height);
