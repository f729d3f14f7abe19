namespace VeltContent;

/// <summary>Something in a content file that its author has to mend.</summary>
public sealed class ContentException(string file, string message) : Exception($"{file}: {message}")
{
    public string ToBuildMessage() => $"{file}: error CONTENT: {message}";
}
