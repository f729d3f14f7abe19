namespace Orvex.ZUi;

/// <summary>Something that a great enemy will do, and when.</summary>
public record struct DBMDataInfo
{
    /// <summary>Of the server, in milliseconds.</summary>
    public long BeginTime;

    /// <summary>In seconds.</summary>
    public int Duration;
    public int DbmId;
    public string Name;

    public readonly long EndTime => BeginTime + Duration * 1000L;
}
