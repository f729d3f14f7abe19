namespace Magic;

/// <summary>What an event is told.</summary>
public sealed class EventDataParamInfo
{
    public int type;
    public string name = "", value = "";
}
