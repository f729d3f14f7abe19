namespace Halvor.Plugins.Notices;

/// <param name="Image">A picture's address.</param>
public readonly record struct Notice(int ID, string? Title, string? Content, string? Image, string? ExtraJSON, Orvex.NoticeType Type)
{
    /// <summary>For scripts, which compare numbers.</summary>
    public int NoticeType => (int)Type;
}
