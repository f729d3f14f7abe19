namespace VeltEngine;

public struct SortingSettings(Camera c)
{
    /// <summary>Distances are taken from it.</summary>
    public Camera Camera = c;
    public SortFlags Flags = SortFlags.CommonOpaque;
}
