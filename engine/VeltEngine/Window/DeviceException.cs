namespace VeltEngine;

/// <summary>This machine cannot show the program: no display, or graphics too old. The message is meant for the player.</summary>
public sealed class DeviceException(string message) : Exception(message);
