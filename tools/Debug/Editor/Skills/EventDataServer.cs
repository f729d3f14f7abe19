namespace Magic;

/// <summary>What happens at a moment of an action.</summary>
public sealed class EventDataServer : IComparable<EventDataServer>
{
    public double time;
    public int type;
    public string name = "";
    public List<EventDataParamInfo>? parameters;

    public int CompareTo(EventDataServer? other) => time.CompareTo(EditorOrder.Existing(other).time);
}
