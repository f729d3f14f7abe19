namespace Orvex.ZGame;

/// <summary>The object storage answered, and refused.</summary>
public sealed class StovrServerException(string message) : Exception(message);
