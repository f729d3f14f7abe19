namespace VeltEngine.Sdft;

/// <summary>Names for groups of tags, used as &lt;style=name&gt;.</summary>
public sealed class StyleSheet : DataAsset
{
    [SerializeField] List<TextStyle> styles_ = [];

    /// <summary>The one that texts look into.</summary>
    public static StyleSheet? Default { get; set; }

    internal TextStyle? Find(string name) => styles_.Find(style => style.Name == name);
}
