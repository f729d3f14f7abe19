using VeltEngine;

/// <summary>Draws its line from one object to another, as often as it is told to.</summary>
public sealed class ZUnrealModelLinkLine : VeltBehaviour
{
    public Scenode? StartObj, EndObj;

    public void LinkLineGo()
    {
        if (!StartObj || !EndObj || GetComponent<LineRenderer>() is not { } line)
            return;
        line.SetPosition(0, StartObj!.Transform.Position);
        line.SetPosition(1, EndObj!.Transform.Position);
    }
}
