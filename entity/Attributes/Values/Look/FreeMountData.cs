using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Something that a model carries at one of its points.</summary>
public struct FreeMountData(
    EShowFreeModelType modelType, string? mountPointName, string? modelPath, Vector3 mountPosition, Vector3 mountRotation, float mountScale,
    EActionMountType actionMountType) : IEquatable<FreeMountData>
{
    public EShowFreeModelType ModelType = modelType;
    public EActionMountType ActionMountType = actionMountType;
    public string? MountPointName = mountPointName;
    public string? ModelPath = modelPath;
    public Vector3 MountPosition = mountPosition;
    public Vector3 MountRotation = mountRotation;
    public float MountScale = mountScale;

    /// <summary>What an action mounts is replaced by the action alone, so all of these are equal.</summary>
    public readonly bool Equals(FreeMountData other) =>
        ModelType == other.ModelType
        && (ModelType == EShowFreeModelType.EAction
            || MountPointName == other.MountPointName && MountPosition == other.MountPosition && MountRotation == other.MountRotation
            && ModelPath == other.ModelPath && ZMathExtension.FloatEquals(MountScale, other.MountScale) && ActionMountType == other.ActionMountType);

    public override readonly bool Equals(object? obj) => obj is FreeMountData other && Equals(other);

    public override readonly int GetHashCode() => ModelType.GetHashCode();
}
