namespace VeltEngine;

/// <param name="Texels">Four bytes each, bottom row first.</param>
public sealed record CameraPicture(int Width, int Height, byte[] Texels);
