namespace Orvex.ZUi;

/// <summary>Where an emoji lies in the texture of all, from 0 to 1.</summary>
[Serializable]
public struct EmojiInfo
{
    public float x, y, size;
    public int len;
}
