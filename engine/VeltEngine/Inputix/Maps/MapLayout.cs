namespace Inputix;

/// <summary>One of several ways to lay actions on controllers of a kind.</summary>
[Serializable]
public sealed class MapLayout
{
    public int Id;
    public ControllerKind Kind;
}
