namespace Orvex.ZUi;

/// <summary>All emoji by the names that texts call them by.</summary>
public sealed class EmojiAssets : DataAsset
{
    public EmojiInfoDictionary EmojiCollection = new();
}
