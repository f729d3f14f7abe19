namespace Inputix;

/// <summary>Actions that are mapped together.</summary>
[Serializable]
public sealed class MapCategory
{
    public int Id;

    /// <summary>Others never change, and are not stored.</summary>
    public bool UserAssignable = true;
}
