namespace VeltEngine.Sdft;

/// <summary>What stands in a text for the tag of a style and for its end.</summary>
[Serializable]
public sealed class TextStyle
{
    public string Name = "", Opening = "", Closing = "";
}
