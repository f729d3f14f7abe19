namespace VeltEngine.Platform;

/// <summary>The platform lacks a class or member.</summary>
public sealed class PlatformException(string message) : Exception(message);
