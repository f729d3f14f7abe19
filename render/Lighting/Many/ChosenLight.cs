namespace Halvor.Rendering;

/// <summary>A lamp that shines into the view.</summary>
readonly record struct ChosenLight(Light Light, Vector3 Position, bool IsFar, bool CastsShadow, float Distance) : IComparable<ChosenLight>
{
    public int CompareTo(ChosenLight other) => IsFar == other.IsFar ? Distance.CompareTo(other.Distance) : IsFar ? -1 : 1;
}
