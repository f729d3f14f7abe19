namespace Halvor.Rendering;

/// <summary>An effect cannot be drawn, since its shader was not compiled.</summary>
sealed class BrokenShaderException(string message) : Exception(message);
