namespace Inputix;

/// <summary>An element of the gamepad that an action listens to.</summary>
[Serializable]
public sealed class ActionElement
{
    public int Action, Element;

    /// <summary>It counts the other way.</summary>
    public bool Negative;
}
