namespace VeltEngine;

/// <summary>One event of the window or of a test; <see cref="InputKind"/> says what the numbers mean.</summary>
public readonly record struct InputEvent(InputKind Kind, int Device, int Code, float X, float Y, string? Text = null);
