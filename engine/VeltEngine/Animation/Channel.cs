namespace VeltEngine;

/// <summary>One value that clips move on a skeleton.</summary>
/// <param name="Bone">-1 for numbers, which belong to the whole body</param>
/// <param name="Component">with the member, for those of components</param>
readonly record struct Channel(int Bone, TrackKind Kind, string Component = "", string Member = "")
{
    public bool IsRotation => Kind == TrackKind.Rotation;
    public bool IsNumber => Kind == TrackKind.Number;
    public bool IsMember => Kind >= TrackKind.Property;
}
