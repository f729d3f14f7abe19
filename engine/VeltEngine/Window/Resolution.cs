/*
 * Holds a size and a refresh rate as one immutable value, compared by content.
 */
namespace VeltEngine;

public readonly record struct Resolution(int Width, int Height, int RefreshRate);
