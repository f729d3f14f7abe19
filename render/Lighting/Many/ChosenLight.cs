namespace Halvor.Rendering;

/// <summary>A lamp that shines into the view, by the place of its record.</summary>
readonly record struct ChosenLight(int Info, Light Light, bool IsFar, float Distance) : IComparable<ChosenLight>
{
    public int CompareTo(ChosenLight other) => IsFar == other.IsFar ? Distance.CompareTo(other.Distance) : IsFar ? -1 : 1;
}
