namespace Magic;

/// <summary>An action as the server has to know it. Times are in seconds.</summary>
public sealed class ActionDataServer
{
    public float start, duration, end;
    public string name = "";
    public int type, state;
    public bool loop;

    /// <summary>Null for an action in which nothing happens.</summary>
    public List<EventDataServer>? events;

    /// <summary>Null for one that leads nowhere.</summary>
    public List<MotionDataServer>? motion;
}
